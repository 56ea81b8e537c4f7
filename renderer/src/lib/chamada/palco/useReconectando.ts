import type { Room } from 'livekit-client'
import { definirStore } from '../../estado/escopo.ts'
import { juntos, naJanela, repetir } from '../../estado/gatilhos.ts'
import { aCadaSala, ouvirSala } from '../sala.ts'

const OLHAR_MS = 1000
const PERDIDA: readonly (RTCPeerConnectionState | undefined)[] = ['disconnected', 'failed']

/** One that was never needed stays new, and the first connecting is told by the room. */
function midiaPerdida({ engine: { pcManager } }: Room): boolean {
  return [pcManager?.publisher, pcManager?.subscriber].some((via) => PERDIDA.includes(via?.getConnectionState()))
}

/** Whether the call has lost its way to the others. The media client itself notices only a quarter of a minute later. */
export const useReconectando = definirStore({ reconectando: false }, ({ set, escopo }) => {
  aCadaSala(escopo, (room) => {
    // By its events: a machine without a network of its own is offline all along, and may still have a call.
    let semRede = false
    const olhar = () => set({ reconectando: semRede || /reconnecting/i.test(room.state) || midiaPerdida(room) })
    olhar()
    return juntos(
      repetir(olhar, OLHAR_MS),
      ouvirSala(room, 'connectionStateChanged', olhar),
      naJanela(['online', 'offline'], ({ type }) => {
        semRede = type === 'offline'
        olhar()
      }),
      () => set({ reconectando: false }),
    )
  })
  return {}
})
