// What any module needs to follow a media room. Events and sources go by their texts, so none of it loads the client.
import type { LocalParticipant, Participant, Room, RoomEventCallbacks, Track, TrackPublication } from 'livekit-client'
import type { Escopo } from '../estado/escopo.ts'
import { aoAbortar, juntos } from '../estado/gatilhos.ts'
import { useChamada } from '../sala/estado.ts'

type Parar = () => void
export type EventoDaSala = keyof RoomEventCallbacks

/**
 * Runs `viver` for each room that becomes the call's. `fim` is aborted, and what `viver` answered is called, when the
 * room stops being that: before it disconnects, if the user left. A heavy module may `import()` itself inside.
 */
export function aCadaSala(escopo: Escopo, viver: (room: Room, fim: AbortSignal) => unknown): void {
  escopo.observar(
    (ler) => ler(useChamada).room,
    (room) => {
      if (!room) return undefined
      const vida = new AbortController()
      const guardar = (parar: unknown) => typeof parar === 'function' && aoAbortar(vida.signal, () => parar())
      const resposta = viver(room, vida.signal)
      if (resposta instanceof Promise) resposta.then(guardar)
      else guardar(resposta)
      return () => vida.abort()
    },
  )
}

/** Hears one event of a room; answers what stops it. */
export function ouvirSala<E extends EventoDaSala>(room: Room, evento: E, fazer: RoomEventCallbacks[E]): Parar {
  room.on(evento, fazer)
  return () => void room.off(evento, fazer)
}

/** Does the same thing on each of these events of a room; answers what stops it. */
export const naSala = (room: Room, eventos: readonly EventoDaSala[], fazer: () => void): Parar =>
  juntos(...eventos.map((evento) => ouvirSala(room, evento, fazer)))

export const publicacaoDe = (participante: Participant, fonte: `${Track.Source}`): TrackPublication | undefined =>
  [...participante.trackPublications.values()].find(({ source }) => source === fonte)

/** Publishes a track. The client also fails with plain errors, whose English would pass for words of ours. */
export async function publicarFaixa(eu: LocalParticipant, ...faixa: Parameters<LocalParticipant['publishTrack']>) {
  try {
    await eu.publishTrack(...faixa)
  } catch (falha) {
    throw falha instanceof Error && falha.name === 'Error' ? Object.assign(falha, { name: 'PublishTrackError' }) : falha
  }
}
