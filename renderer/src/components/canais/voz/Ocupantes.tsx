import { useShallow } from 'zustand/shallow'
import { useMembros } from '../../../lib/presenca/useMembros.ts'
import { useChamada } from '../../../lib/sala/estado.ts'
import { VoiceUser, VoiceUserPresenca } from './VoiceUser.tsx'

function AoVivo({ sala }: { sala: string }) {
  const naCall = useMembros((m) => m.naCall)
  return (
    <ul className="vc-member-lista">
      {[...naCall.values()].map((p) => (
        <li key={p.sid}>
          <VoiceUser p={p} sala={sala} />
        </li>
      ))}
    </ul>
  )
}

function PelaPresenca({ sala }: { sala: string }) {
  const presentes = useMembros(useShallow(({ membros }) => membros.filter((u) => u.online && u.voice === sala)))
  if (!presentes.length) return null
  return (
    <ul className="vc-member-lista">
      {presentes.map((u) => (
        <li key={u.name}>
          <VoiceUserPresenca u={u} sala={sala} />
        </li>
      ))}
    </ul>
  )
}

/** Who is inside a room: the call itself tells of the user's own, presence of any other. */
export function Ocupantes({ sala }: { sala: string }) {
  const ehAMinha = useChamada((c) => c.room !== null && c.channel === sala)
  return ehAMinha ? <AoVivo sala={sala} /> : <PelaPresenca sala={sala} />
}
