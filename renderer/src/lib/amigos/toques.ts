import { aCadaSala, ouvirSala } from '../chamada/sala.ts'
import type { Escopo, Ler } from '../estado/escopo.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { useChamada } from '../sala/estado.ts'
import { MurelSound } from '../som/MurelSound.ts'
import { LIGACAO_VALE_MS } from './recebidas.ts'

const APP_FECHADO = 'Ninguém atendeu: a outra pessoa não está com o Murel aberto agora.'
const SEM_RESPOSTA = 'Ninguém atendeu. Você continua na chamada; desligue quando quiser.'

/** The room that the user is in, or on the way to. */
function minhaSala(ler: Ler): string | null {
  const { channel, connectingTo } = ler(useChamada)
  return channel ?? connectingTo
}

/** The ring of a call that the user makes. It lasts only while the user is alone in that room, and so does the others'. */
export function criarToques(escopo: Escopo) {
  const { api, ler, observar, aoFim } = escopo
  const { setVoiceNotice } = ler(useFaixas)
  const desistir = (conversa: string) => api.recusarLigacao(conversa).catch(() => {})
  /** What rings on the other side. The sound engine forgets it when a call that comes in takes its one ring. */
  let chamando: { conversa: string; ate: number } | undefined

  function esquecerQueNinguemAtendeu() {
    if ([APP_FECHADO, SEM_RESPOSTA].includes(ler(useFaixas).voiceNotice)) setVoiceNotice('')
  }

  /** Ends the ring of a conversation on both sides, if it is the one that rings. */
  async function calar(conversa: string): Promise<void> {
    if (chamando?.conversa !== conversa) return
    const aindaToca = Date.now() < chamando.ate
    chamando = undefined
    MurelSound.stopOutgoingCall(conversa)
    if (aindaToca) await desistir(conversa)
  }

  observar(minhaSala, (sala) => {
    if (chamando && chamando.conversa !== sala) calar(chamando.conversa)
    MurelSound.callRoom(sala)
    esquecerQueNinguemAtendeu()
  })
  aCadaSala(escopo, (room) => {
    function atenderam() {
      chamando = undefined
      MurelSound.callConnected(ler(useChamada).channel)
      esquecerQueNinguemAtendeu()
    }
    if (room.remoteParticipants.size) atenderam()
    return ouvirSala(room, 'participantConnected', atenderam)
  })
  let antes = MurelSound.estadoLigacao().estado
  aoFim(
    MurelSound.assinar(({ estado, motivo }) => {
      // Refused, answered or out of time.
      if (antes === 'outgoing' && (estado === 'idle' || estado === 'connected')) chamando = undefined
      antes = estado
      if (motivo === 'tempo') setVoiceNotice(SEM_RESPOSTA)
    }),
    () => MurelSound.callRoom(null),
  )

  /** What follows the service's answer to a ring, by which time the user may be elsewhere. */
  function aoLigar(conversa: string, tocou: boolean): void {
    if (escopo.fim.aborted) return
    const { room, channel } = ler(useChamada)
    if (!tocou) setVoiceNotice(APP_FECHADO)
    else if (minhaSala(ler) !== conversa) desistir(conversa)
    else if (channel !== conversa || !room?.remoteParticipants.size) {
      chamando = { conversa, ate: Date.now() + LIGACAO_VALE_MS }
      MurelSound.startOutgoingCall(conversa)
    }
  }

  return { aoLigar, calar }
}
