/*
 * Describes the four palettes of the fox-fire night, one for each phase, as data that the scenes
 * read through `faseDe`. Most phases differ only in colour, but two carry an optional field that
 * switches on something extra. The tuple type guarantees that a first phase exists.
 */
import type { Ceu, Rgb } from '../../../kit/index.ts'

export interface Fase {
  ceu: Ceu
  neblina: Rgb
  lua: Rgb
  torii: Rgb
  /** The gates' top beam. */
  topo: Rgb
  /**
   * Present or absent, never false. Only the third phase sets it.
   */
  neve?: true
  /** A glowing edge under their lintels. */
  bordaTorii?: Rgb
  /**
   * `fogo` colours the flame's outer body and its halo. The inner flame is halfway between it and
   * `nucleo`, which also lights the head and the sparks.
   */
  fogo: Rgb
  nucleo: Rgb
  /** The charms. */
  papel: Rgb
  /**
   * A ready CSS colour, unlike the number triples around it, so it must not go through `rgb`.
   */
  tinta: string
  selo: Rgb
}

/** Aoi, Kin, Shiro, Yami. */
export const FASES: readonly [Fase, ...Fase[]] = [
  {
    ceu: ['#03040f', '#0c1636', '#1d2e5c'],
    neblina: [70, 110, 190],
    lua: [200, 225, 255],
    torii: [214, 58, 38],
    topo: [20, 12, 16],
    fogo: [90, 196, 255],
    nucleo: [225, 248, 255],
    papel: [244, 236, 214],
    tinta: '#1a1010',
    selo: [206, 30, 36],
  },
  {
    ceu: ['#06030c', '#211035', '#4a2448'],
    neblina: [190, 120, 90],
    lua: [255, 226, 160],
    torii: [226, 70, 34],
    topo: [24, 10, 8],
    fogo: [255, 186, 74],
    nucleo: [255, 246, 214],
    papel: [246, 234, 206],
    tinta: '#1c0e08',
    selo: [196, 26, 28],
  },
  {
    ceu: ['#05070e', '#18213a', '#38476a'],
    neblina: [180, 196, 230],
    lua: [240, 244, 255],
    torii: [204, 52, 46],
    topo: [30, 22, 28],
    neve: true,
    fogo: [214, 220, 255],
    nucleo: [255, 255, 255],
    papel: [246, 244, 238],
    tinta: '#14141c',
    selo: [186, 30, 50],
  },
  {
    ceu: ['#050003', '#1d0412', '#3d0a1e'],
    neblina: [150, 30, 70],
    lua: [255, 120, 130],
    torii: [96, 22, 36],
    topo: [10, 2, 6],
    bordaTorii: [255, 70, 96],
    fogo: [226, 92, 255],
    nucleo: [255, 226, 255],
    papel: [226, 214, 206],
    tinta: '#200008',
    selo: [150, 0, 40],
  },
]
