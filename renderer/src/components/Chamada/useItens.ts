import type { Room } from 'livekit-client'
import { useEffect } from 'react'
import { coletar } from '../../lib/chamada/palco/itens.ts'
import { useEventosDaSala } from '../../lib/chamada/palco/useEventosDaSala.ts'
import type { EventoDaSala } from '../../lib/chamada/sala.ts'
import { juntos } from '../../lib/estado/gatilhos.ts'
import { useConfig } from '../../lib/preferencias/configuracao.ts'
import { uprefs } from '../../lib/preferencias/pessoas.ts'
import { showOwnShare } from '../../lib/preferencias/video.ts'
import { useChamada } from '../../lib/sala/estado.ts'

const EVENTOS: readonly EventoDaSala[] = [
  'localTrackPublished',
  'localTrackUnpublished',
  'trackPublished',
  'trackUnpublished',
  'trackSubscribed',
  'trackUnsubscribed',
  'trackMuted',
  'trackUnmuted',
  'participantConnected',
  'participantDisconnected',
  'participantMetadataChanged',
  'connectionQualityChanged',
]

/** The stage's tiles, kept current. Screens are watched only for as long as a stage shows them. */
export function useItens(room: Room) {
  const screenSubscriptions = useChamada((c) => c.screenSubscriptions)
  const redesenhar = useEventosDaSala(room, EVENTOS)
  useEffect(() => {
    if (!screenSubscriptions) return
    return juntos(screenSubscriptions.subscribe(redesenhar), screenSubscriptions.stopAll)
  }, [screenSubscriptions, redesenhar])
  return coletar(room, useConfig(uprefs), screenSubscriptions, useConfig(showOwnShare))
}
