import type { Participant, Room } from 'livekit-client'
import type { SomDeEntrada } from '../api/soundboard.ts'
import type { Tocar } from './player.ts'

interface Opcoes {
  room: Room
  load: (id: string) => Promise<SomDeEntrada>
  play: Tocar
  /** Plays the usual tone; `self` for the user's own join. */
  fallback: (self: boolean) => void
}

/** Greets each session that joins a room, once: with that person's entry sound, else with the usual tone. */
export function createEntrySoundReceiver({ room, load, play, fallback }: Opcoes) {
  const saudadas = new Set<string>()
  let stopped = false
  let generation = 0

  return {
    async joined({ sid, identity }: Participant, self = false): Promise<void> {
      if (stopped || !sid || saudadas.has(sid)) return
      saudadas.add(sid)
      const esta = generation
      const resposta = await load(identity).catch(() => null)
      const presente = self ? room.localParticipant : room.remoteParticipants.get(identity)
      if (stopped || esta !== generation || room.state !== 'connected' || presente?.sid !== sid) return
      if (resposta?.sound) play(resposta.sound, { entry: true, by: identity })
      else fallback(self)
    },
    /** Drops the greetings that are still loading. */
    reset(): void {
      generation++
    },
    stop(): void {
      stopped = true
    },
  }
}
