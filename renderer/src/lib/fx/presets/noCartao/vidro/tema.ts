import type { Rgb } from '../../../kit/index.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  impacto: 0,
  /** How far the cracks have run. */
  trinca: 0,
  /** Lets the shards fall. */
  cacos: 0,
}

export type Vidro = typeof PARAMS

export interface Fase {
  linha: Rgb
  luz: Rgb
}

/** Cristal, Ametista, Sangue, Ouro. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { linha: [232, 240, 255], luz: [150, 220, 255] },
  { linha: [238, 234, 255], luz: [181, 128, 255] },
  { linha: [246, 236, 240], luz: [255, 62, 92] },
  { linha: [248, 242, 232], luz: [255, 196, 90] },
]
