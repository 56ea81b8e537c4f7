import type { Rgb } from '../../../kit/index.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  chuva: 0,
  /** Strikes the first bolt. */
  raio1: 0,
}

export type Chuva = typeof PARAMS

export interface Fase {
  raio: Rgb
  /** The light that water catches. */
  reflexo: Rgb
  neblina: Rgb
}

/** Tempestade, Neon, Sangue, Ácido. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { raio: [200, 220, 255], reflexo: [205, 220, 255], neblina: [190, 205, 235] },
  { raio: [255, 120, 230], reflexo: [120, 230, 255], neblina: [200, 180, 240] },
  { raio: [255, 90, 110], reflexo: [255, 190, 200], neblina: [220, 190, 200] },
  { raio: [170, 255, 120], reflexo: [200, 255, 190], neblina: [190, 220, 200] },
]

/** The weather of one frame: how hard it rains, about 1, and how bright the lightning is. */
export interface Tempo {
  forca: number
  clarao: number
}
