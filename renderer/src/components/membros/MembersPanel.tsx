import { type ComponentProps, type ReactElement, type ReactNode, useMemo, useRef } from 'react'
import { OFICIAL } from '#comum/tipos/servidores.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { useFocoRetomado } from '../../lib/pagina/foco.ts'
import { andarPor } from '../../lib/pagina/setas.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { VOLUME_NORMAL, volumes } from '../../lib/preferencias/pessoas.ts'
import { gruposOnline } from '../../lib/presenca/gruposOnline.ts'
import type { Membro } from '../../lib/presenca/membros.ts'
import { useMembros } from '../../lib/presenca/useMembros.ts'
import { useMembrosDoServidor } from '../../lib/presenca/useMembrosDoServidor.ts'
import { Esqueleto } from '../base/estados/Estado.tsx'
import { MascoteRow } from '../mascote/MascoteRow.tsx'
import { HoverFxMembros } from './HoverFxMembros.tsx'
import { Row } from './Row.tsx'
import './MembersPanel.css'

const Titulo = ({ titulo, quantos }: { titulo: string; quantos: number }) => (
  <h3 className="mp-grupo" title={titulo}>
    <span>{titulo}</span> — {quantos}
  </h3>
)

/** Makes a member's row; an unchanged member gets the very same element, which React passes by without a look. */
function useLinha() {
  const naCall = useMembros((m) => m.naCall)
  const volumeDe = useConfig(volumes)
  return useMemo(() => {
    const feitas = new WeakMap<Membro, ReactElement<ComponentProps<typeof Row>>>()
    return (user: Membro, parada: boolean) => {
      const feita = feitas.get(user)
      if (feita?.props.parada === parada) return feita
      const { name } = user
      const volume = volumeDe[name] ?? VOLUME_NORMAL
      const nova = <Row key={name} user={user} live={naCall.has(name)} volume={volume} parada={parada} />
      feitas.set(user, nova)
      return nova
    }
  }, [naCall, volumeDe])
}

function Mascote() {
  const mascote = useMembrosDoServidor((m) => m.mascoteMembro)
  if (!mascote) return null
  return (
    <>
      <Titulo titulo="Mascote" quantos={1} />
      <MascoteRow mascote={mascote} />
    </>
  )
}

function Lista() {
  const membros = useMembrosDoServidor((m) => m.membrosDaTela)
  const doServidor = useMembrosDoServidor((m) => m.membrosDoServidor)
  const noOficial = useNavegacao((n) => n.servidorAtual === OFICIAL)
  const linhaDe = useLinha()
  // Until it is known who belongs to a server, everybody would stand here: only in the official one is that true. And the
  // user is always among them: nobody at all means that presence hasn't answered.
  if (!membros.length || !(doServidor || noOficial)) return <Esqueleto linhas={6} />

  const online = membros.filter(({ online }) => online)
  const offline = membros.filter(({ online }) => !online)
  const grupos = gruposOnline(online, doServidor?.cargos)
  if (offline.length) grupos.push({ id: 'offline', titulo: 'Offline', membros: offline })

  // One flat list: who changes group keeps their row, and the focus if they have it.
  const linhas: ReactNode[] = []
  const primeiro = grupos[0]?.membros[0]
  for (const { id, titulo, membros } of grupos) {
    linhas.push(<Titulo key={`grupo ${id}`} titulo={titulo} quantos={membros.length} />)
    for (const membro of membros) linhas.push(linhaDe(membro, membro === primeiro))
  }
  return (
    <>
      {!online.length && (
        <>
          <Titulo titulo="Online" quantos={0} />
          <p className="mp-ninguem">ninguém online agora</p>
        </>
      )}
      {linhas}
    </>
  )
}

/** Who belongs to the open server: its pet, those online by role, then the others. */
export function MembersPanel() {
  const lista = useRef<HTMLDivElement>(null)
  useFocoRetomado(lista)
  return (
    <aside className="mp" aria-label="Membros" data-deixa-escrever onKeyDown={andarPor('button.mp-row')}>
      <h2>Membros</h2>
      <div ref={lista} className="mp-scroll">
        <HoverFxMembros scrollRef={lista} />
        <Mascote />
        <Lista />
      </div>
    </aside>
  )
}
