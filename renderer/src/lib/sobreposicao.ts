import type { Participant, Room } from 'livekit-client'
import type { EstadoDaSobreposicao } from '#comum/tipos/sobreposicao.ts'
import { murelApp } from '../ponte.ts'
import { useFala } from './chamada/fala/useFala.ts'
import { useReconectando } from './chamada/palco/useReconectando.ts'
import type { Escopo, Ler } from './estado/escopo.ts'
import { igual } from './estado/igual.ts'
import { useNomesDeVoz } from './nomesDeVoz.ts'
import type { Membro } from './presenca/membros.ts'
import { useMembros } from './presenca/useMembros.ts'
import { nomeDe } from './presenca/usePerfil.ts'
import { useChamada } from './sala/estado.ts'
import { isConversa } from './sala/salas.ts'

/** Meanwhile nobody hears the user, and the others may be missing. */
const SEM_LIGACAO = { titulo: 'Reconectando voz…', falando: new Set<string>() }

interface Fatos {
  titulo: string
  porConta: ReadonlyMap<string, Membro>
  falando: ReadonlySet<string>
}

function tituloDe(ler: Ler, sala: string): string {
  const nome = ler(useNomesDeVoz).nomeComServidor(sala)
  return nome && isConversa(sala) ? `Chamada com ${nome}` : nome
}

const estadoDaSobreposicao = (room: Room, { titulo, porConta, falando }: Fatos): EstadoDaSobreposicao => ({
  titulo,
  pessoas: [room.localParticipant, ...room.remoteParticipants.values()].map((p: Participant) => {
    const membro = porConta.get(p.identity)
    return {
      id: p.identity,
      nome: nomeDe({ exibicao: membro?.exibicao ?? null }, p),
      avatar: membro?.avatar || '',
      cor: membro?.cor || '',
      falando: falando.has(p.identity),
      mudo: !p.isMicrophoneEnabled,
      eu: p.isLocal,
    }
  }),
})

/** Tells the overlay over the game who is in the call, whenever that differs from what it was told last. */
export function Sobreposicao({ observar, aoFim }: Escopo): void {
  let enviado: EstadoDaSobreposicao | null | undefined

  function enviar(estado: EstadoDaSobreposicao | null) {
    // Field by field: the avatars are megabytes of text, and the same text as before.
    if (igual(estado, enviado)) return
    enviado = estado
    murelApp.sobreposicao.estado(estado)
  }

  observar(
    (ler) => {
      const { room, channel, versao } = ler(useChamada)
      if (!room || !channel) return null
      const { porConta } = ler(useMembros)
      const fatos = { room, versao, titulo: tituloDe(ler, channel), porConta, falando: ler(useFala).falando }
      return ler(useReconectando).reconectando ? { ...fatos, ...SEM_LIGACAO } : fatos
    },
    (chamada) => enviar(chamada && estadoDaSobreposicao(chamada.room, chamada)),
  )
  aoFim(() => enviar(null))
}
