/*
 * Holds the colour sets that the aura and cover scenes choose from through `faseDe`, one `Fase`
 * for a whole frame. The tuple type promises at least one entry, so the first can be read without
 * a check for undefined.
 */
import type { Ceu, Rgb } from '../../../kit/index.ts'

export interface Fase {
  /** The aura's outer colour, and its hottest. */
  fora: Rgb
  /**
   * Also fills the title's characters and draws the thin bright stroke over the wider `fora` one.
   */
  dentro: Rgb
  raio: Rgb
  /** Round the title. */
  tinta: Rgb
  ceu: Ceu
  pedra: Rgb
  pedraLuz: Rgb
}

/** Ki, Azul, Sombrio, Rubro. */
export const FASES: readonly [Fase, ...Fase[]] = [
  {
    fora: [255, 176, 30],
    dentro: [255, 248, 196],
    raio: [255, 236, 140],
    tinta: [40, 22, 4],
    ceu: ['#0b0602', '#2a1606', '#5c3008'],
    pedra: [86, 72, 64],
    pedraLuz: [150, 130, 112],
  },
  {
    fora: [50, 160, 255],
    dentro: [220, 244, 255],
    raio: [160, 220, 255],
    tinta: [4, 16, 40],
    ceu: ['#02050c', '#06183a', '#0c3466'],
    pedra: [70, 76, 92],
    pedraLuz: [130, 144, 170],
  },
  {
    fora: [150, 40, 255],
    dentro: [255, 140, 220],
    raio: [255, 90, 190],
    tinta: [16, 0, 24],
    ceu: ['#040108', '#1a0630', '#3a0c52'],
    pedra: [62, 54, 74],
    pedraLuz: [120, 100, 140],
  },
  {
    fora: [255, 64, 26],
    dentro: [255, 224, 160],
    raio: [255, 150, 90],
    tinta: [36, 4, 0],
    ceu: ['#080100', '#2c0602', '#5a1004'],
    pedra: [84, 64, 60],
    pedraLuz: [150, 112, 100],
  },
]
