import type { Rgb } from './kit/cores.ts'

export type OrigemDaCor = 'efeito' | 'avatar' | 'mistura'

export interface Oklch {
  l: number
  c: number
  /** Degrees. */
  h: number
}

export interface CorPaleta {
  hex: string
  /** From 0 to 1, as shaders want it. */
  rgb: Rgb
  oklch: Oklch
}

/** The three colours that an effect is painted in. */
export interface Paleta {
  escura: CorPaleta
  dominante: CorPaleta
  acento: CorPaleta
  origem: OrigemDaCor
}
