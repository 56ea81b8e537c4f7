/*
 * Four colour sets for the manga scenes, which pick one through faseDe and hand it to their
 * painters. The tuple type demands at least one entry, so an empty list does not compile.
 */
import type { Rgb } from '../../../kit/index.ts'

export interface Fase {
  papel: Rgb
  /** The screentone's dots. */
  tom: Rgb
  /**
   * Fills the focus wedges and outlines the roses, the stars and the sound words.
   */
  tinta: Rgb
  /**
   * The colour at a petal's base, which fades to white at its tip.
   */
  rosa: Rgb
  bolha: Rgb
  /** Round the sound words, and the heart's ripples. */
  destaque: Rgb
}

/** Rosa, Lilás, Pêssego, Nanquim. */
export const FASES: readonly [Fase, ...Fase[]] = [
  {
    papel: [255, 232, 240],
    tom: [244, 120, 168],
    tinta: [48, 10, 30],
    rosa: [255, 160, 196],
    bolha: [255, 190, 220],
    destaque: [255, 92, 150],
  },
  {
    papel: [240, 230, 255],
    tom: [160, 120, 236],
    tinta: [30, 14, 54],
    rosa: [206, 176, 255],
    bolha: [214, 196, 255],
    destaque: [150, 96, 255],
  },
  {
    papel: [255, 238, 224],
    tom: [250, 150, 110],
    tinta: [52, 22, 12],
    rosa: [255, 182, 150],
    bolha: [255, 210, 186],
    destaque: [255, 110, 90],
  },
  {
    papel: [246, 244, 240],
    tom: [60, 60, 66],
    tinta: [12, 12, 14],
    rosa: [235, 235, 238],
    bolha: [230, 236, 255],
    destaque: [255, 255, 255],
  },
]
