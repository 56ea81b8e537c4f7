import type { Rgb } from '../../../kit/index.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  /** The cover. */
  templo: 0,
  dragao: 0,
  /** The ring round the avatar; it overshoots. */
  perola: 0,
}

export type Dragao = typeof PARAMS

export interface Fase {
  corpo: Rgb
  crina: Rgb
  olho: Rgb
  escura: string
  meio: string
}

/** Jade imperial, Chama azul, Sol dourado, Lua de sangue. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { corpo: [46, 238, 168], crina: [255, 210, 82], olho: [255, 250, 210], escura: '#020d09', meio: '#0b3828' },
  { corpo: [58, 195, 255], crina: [165, 110, 255], olho: [230, 250, 255], escura: '#020814', meio: '#0c2748' },
  { corpo: [255, 192, 56], crina: [255, 68, 52], olho: [255, 248, 220], escura: '#0f0702', meio: '#3d1c07' },
  { corpo: [255, 48, 92], crina: [196, 82, 255], olho: [255, 225, 235], escura: '#0d0207', meio: '#38091e' },
]
