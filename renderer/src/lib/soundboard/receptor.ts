import type { Room } from 'livekit-client'
import * as v from 'valibot'
import { somOuNada, TOPICO_DO_SOUNDBOARD } from '#comum/soundboard.ts'
import { pacotesDoServico, type Receptor } from '../chamada/pacotes.ts'
import type { Tocar } from './player.ts'

const curto = v.pipe(v.string(), v.maxLength(100))
const som = v.pipe(
  v.unknown(),
  v.rawTransform(({ dataset, addIssue, NEVER }) => {
    const sound = somOuNada(dataset.value)
    if (!sound) addIssue()
    return sound ?? NEVER
  }),
)
const soundboardPlayPacket = v.object({
  t: v.literal('soundboard:play'),
  room: v.string(),
  id: curto,
  by: curto,
  sound: som,
})

const EFEITOS = { topico: TOPICO_DO_SOUNDBOARD, forma: soundboardPlayPacket, lembrados: 128 }

/** Hears a room's data packets and plays each effect that the service sends. */
export const createSoundboardReceiver = ({ room, play }: { room: Room; play: Tocar }): Receptor =>
  pacotesDoServico(room, EFEITOS, ({ sound, by }) => play(sound, { by, preview: false }))
