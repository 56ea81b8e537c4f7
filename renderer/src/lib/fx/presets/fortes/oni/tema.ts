import type { Rgb } from '../../../kit/index.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  /** Lets the opening cuts through. */
  golpe: 0,
  /** The mask on its moon. */
  oni: 0,
  /** The ring round the avatar; it overshoots. */
  selo: 0,
  /** Of the rate of petals and embers. */
  petalas: 0,
}

export type Oni = typeof PARAMS

export interface Fase {
  cor: Rgb
  secundaria: Rgb
  escura: string
  meio: string
  clara: string
  petala: string
}

/** Carmesim, Espírito, Ouro amaldiçoado, Abismo. */
// biome-ignore format: a table
export const FASES: readonly [Fase, ...Fase[]] = [
  { cor: [255, 38, 68], secundaria: [255, 168, 52], escura: '#0c0105', meio: '#3a0412', clara: '#ffdce2', petala: '#1e040a' },
  { cor: [46, 230, 255], secundaria: [172, 92, 255], escura: '#020912', meio: '#0b2b42', clara: '#dffbff', petala: '#071824' },
  { cor: [255, 196, 46], secundaria: [255, 78, 36], escura: '#0d0701', meio: '#3d2204', clara: '#fff3d1', petala: '#1f1203' },
  { cor: [198, 72, 255], secundaria: [255, 52, 148], escura: '#080112', meio: '#2d084a', clara: '#f6dfff', petala: '#160426' },
]
