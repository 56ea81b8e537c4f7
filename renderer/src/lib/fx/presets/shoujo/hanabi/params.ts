import type { Rgb } from '../../../kit/index.ts'

export interface Hanabi {
  ceu: number
  lanternas: number
  /** Turns 1 when the show begins. */
  fogos: number
  /** The sky's flash, up to 1.6: the fireworks write it, and the sky shows it a frame later. */
  clarao: number
  corClarao: Rgb
}
