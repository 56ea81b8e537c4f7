/*
 * Four colour sets for the cherry scenes, picked through faseDe, so that sky, branch, wind and
 * petals change together. Colours that go straight to the canvas are CSS strings, while those that
 * need their own opacity at each use are number triples for rgb. The list's type requires at least
 * one entry.
 */
import type { Ceu, CoresDaPetala, Rgb } from '../../../kit/index.ts'

export interface Fase {
  ceu: Ceu
  lua: Rgb
  /** The tree crowns and the blurred lights. */
  bruma: Rgb
  /**
   * The wood is stroked opaque, so a ready CSS colour will do.
   */
  galho: string
  /**
   * The thin light along the wood's upper side, whose opacity rises with speech.
   */
  luzGalho: Rgb
  vento: Rgb
  /**
   * Passed whole to the flower, bud and petal painters; the hair ornament also takes ponta for its
   * lowest beads.
   */
  petala: CoresDaPetala
}

/** Yoshino, Yozakura, Yaezakura, Ume. */
export const FASES: readonly [Fase, ...Fase[]] = [
  {
    ceu: ['#21142f', '#5e3a63', '#e7a9bb'],
    lua: [255, 236, 228],
    bruma: [255, 196, 214],
    galho: '#2a1219',
    luzGalho: [255, 196, 214],
    vento: [255, 230, 238],
    petala: { base: [255, 248, 250], ponta: [255, 178, 200], veio: [214, 120, 150], miolo: [232, 84, 134] },
  },
  {
    ceu: ['#05071a', '#141a44', '#3b2a5c'],
    lua: [236, 238, 255],
    bruma: [255, 160, 205],
    galho: '#0d0814',
    luzGalho: [190, 196, 255],
    vento: [214, 220, 255],
    petala: { base: [255, 242, 248], ponta: [255, 150, 196], veio: [200, 100, 150], miolo: [226, 70, 140] },
  },
  {
    ceu: ['#1d0618', '#5a1240', '#f27aa6'],
    lua: [255, 226, 236],
    bruma: [255, 120, 170],
    galho: '#22070f',
    luzGalho: [255, 150, 190],
    vento: [255, 210, 228],
    petala: { base: [255, 226, 238], ponta: [255, 92, 150], veio: [190, 40, 96], miolo: [200, 30, 100] },
  },
  {
    ceu: ['#0a1222', '#2a3b58', '#c3d2e8'],
    lua: [255, 252, 246],
    bruma: [235, 240, 255],
    galho: '#140c10',
    luzGalho: [230, 238, 255],
    vento: [240, 246, 255],
    petala: { base: [255, 238, 238], ponta: [226, 52, 84], veio: [150, 20, 44], miolo: [150, 14, 46] },
  },
]
