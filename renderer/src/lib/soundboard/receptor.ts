import type { Room, RoomEventCallbacks } from 'livekit-client'
import * as v from 'valibot'
import { somOuNada, TOPICO_DO_SOUNDBOARD } from '../../../../comum/soundboard.ts'
import type { Tocar } from './player.ts'

const MAIOR_PACOTE_BYTES = 4096
const IDS_LEMBRADOS = 128

const curto = v.pipe(v.string(), v.maxLength(100))
const soundboardPlayPacket = v.pipe(
  v.string(),
  v.parseJson(),
  v.object({ t: v.literal('soundboard:play'), room: v.string(), id: curto, by: curto, sound: v.unknown() }),
)
const utf8 = new TextDecoder()

/** Hears a room's data packets and plays each effect that the service sends, once. Anything else is dropped in silence. */
export function createSoundboardReceiver({
  room,
  play,
}: {
  room: Room
  play: Tocar
}): RoomEventCallbacks['dataReceived'] {
  const vistos = new Set<string>()
  return (payload, participant, _kind, topic) => {
    // Only the service's packets have no sender.
    if (participant || topic !== TOPICO_DO_SOUNDBOARD) return
    if (payload.length > MAIOR_PACOTE_BYTES || room.state !== 'connected') return
    const { success, output: pacote } = v.safeParse(soundboardPlayPacket, utf8.decode(payload))
    if (!success || pacote.room !== room.name || vistos.has(pacote.id)) return
    const sound = somOuNada(pacote.sound)
    if (!sound) return
    vistos.add(pacote.id)
    for (const antigo of vistos) {
      if (vistos.size <= IDS_LEMBRADOS) break
      vistos.delete(antigo)
    }
    play(sound, { by: pacote.by, preview: false })
  }
}
