import type { Ponto, Rgb } from '../../../kit/index.ts'
import type { Geo } from '../../../tipos.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  /** Light falls onto the avatar. */
  colapso: 0,
  explosao: 0,
  /** The cover, the avatar's disc and the comets. */
  nebulosa: 0,
}

export type Supernova = typeof PARAMS
export type Luz = 'quente' | 'fria' | 'nucleo'
export type Fase = Record<Luz, Rgb> & { escura: string; meio: string }

/** Quasar, Nebulosa, Pulsar, Gigante vermelha. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { quente: [255, 168, 52], fria: [86, 165, 255], nucleo: [255, 245, 220], escura: '#04030c', meio: '#1c1036' },
  { quente: [232, 74, 255], fria: [108, 92, 255], nucleo: [252, 230, 255], escura: '#07020f', meio: '#2a0b45' },
  { quente: [56, 232, 255], fria: [130, 160, 255], nucleo: [235, 252, 255], escura: '#020812', meio: '#0a2642' },
  { quente: [255, 58, 76], fria: [255, 185, 60], nucleo: [255, 236, 225], escura: '#0d0205', meio: '#3b0914' },
]

export const quasarDe = ({ w, capa }: Geo): Ponto => [0.74 * w, 0.48 * capa]
