import type { Room } from 'livekit-client'
import { useEffect, useReducer } from 'react'
import { type EventoDaSala, naSala } from '../sala.ts'

/**
 * Draws a component again on these events, since the media client changes its objects in place. Answers what draws it
 * again for any other reason.
 */
export function useEventosDaSala(room: Room, eventos: readonly EventoDaSala[]): () => void {
  const [, redesenhar] = useReducer((vezes: number) => vezes + 1, 0)
  useEffect(() => {
    // Something may have happened between drawing and listening.
    redesenhar()
    return naSala(room, eventos, redesenhar)
  }, [room, eventos])
  return redesenhar
}
