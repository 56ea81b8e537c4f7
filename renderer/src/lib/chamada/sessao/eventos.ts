import type { Room } from 'livekit-client'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import type { Escopo } from '../../estado/escopo.ts'
import { juntos } from '../../estado/gatilhos.ts'
import { useFaixas } from '../../navegacao/useFaixas.ts'
import { useChamada } from '../../sala/estado.ts'
import { sfxLeave } from '../../som/tons.ts'
import { type EventoDaSala, naSala, ouvirSala } from '../sala.ts'

const MUDANCAS: readonly EventoDaSala[] = [
  'trackSubscribed',
  'trackUnsubscribed',
  'trackMuted',
  'trackUnmuted',
  'trackPublished',
  'trackUnpublished',
  'localTrackPublished',
  'localTrackUnpublished',
  'participantMetadataChanged',
  'participantConnected',
  'participantDisconnected',
  // The user may come back as another participant.
  'reconnected',
]

/** Tells the screen and the user what happens inside a room; answers what stops it. */
export function ouvirEventos({ store, ler }: Escopo, room: Room): () => void {
  const { setError } = ler(useFaixas)
  return juntos(
    naSala(room, MUDANCAS, () => store(useChamada).setState(({ versao }) => ({ versao: versao + 1 }))),
    // While reconnecting the client drops everybody and finds them again: nobody left.
    ouvirSala(room, 'participantDisconnected', () => queueMicrotask(() => room.state === 'connected' && sfxLeave())),
    ouvirSala(room, 'trackSubscriptionFailed', (sid, pessoa) => {
      const fonte = pessoa?.trackPublications.get(sid)?.source
      if (fonte === 'screen_share' || fonte === 'screen_share_audio') return
      console.warn('[voz] não consegui assinar a faixa', sid, 'de', pessoa?.identity)
      setError(`Não consegui receber o áudio de ${pessoa?.identity || 'alguém'}. Tente sair e entrar no canal.`)
    }),
    ouvirSala(room, 'mediaDevicesError', (falha) => {
      console.warn('[voz] erro de dispositivo:', falha.message)
      setError(`Problema com o microfone ou o fone: ${textoDaFalha(falha, 'microfone')}`)
    }),
  )
}
