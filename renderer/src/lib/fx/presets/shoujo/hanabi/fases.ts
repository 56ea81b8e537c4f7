/*
 * Holds the four colour schemes of the fireworks show as plain data. The fireworks take their
 * burst colours and types from the current entry, and the lanterns take their paper and lettering
 * from the same one, each through `faseDe`. The tuple types demand at least one colour and one
 * type, so `pick` has something to draw from.
 */
import type { Ceu, Rgb } from '../../../kit/index.ts'

/** Chrysanthemum, peony, willow, heart. */
export type Tipo = 'kiku' | 'botan' | 'yanagi' | 'coracao'

export interface Fase {
  ceu: Ceu
  morro: string
  /**
   * Tints the heart in the still picture shown under reduced motion.
   */
  coracao: Rgb
  /** They take turns along the string. */
  lanterna: readonly [Rgb, Rgb]
  kanji: Rgb
  /**
   * A rocket draws its two colours independently, so they can be equal. The first entry also
   * colours the still picture's kiku.
   */
  fogos: readonly [Rgb, ...Rgb[]]
  /** One that stands twice is twice as likely. */
  tipos: readonly [Tipo, ...Tipo[]]
  /**
   * Optional and only `true`, so an entry without it reads as off.
   */
  vagalumes?: true
}

/** Matsuri, Sakura, Kin, Hotaru. */
export const FASES: readonly [Fase, ...Fase[]] = [
  {
    ceu: ['#04061a', '#121a46', '#3a2a5e'],
    morro: '#05040c',
    coracao: [255, 110, 170],
    lanterna: [
      [226, 38, 44],
      [255, 238, 214],
    ],
    kanji: [30, 6, 8],
    fogos: [
      [255, 70, 90],
      [255, 200, 80],
      [90, 255, 170],
      [110, 170, 255],
      [255, 120, 220],
    ],
    tipos: ['kiku', 'kiku', 'botan', 'yanagi', 'coracao'],
  },
  {
    ceu: ['#0a0418', '#2a1040', '#5a2a5e'],
    morro: '#080310',
    coracao: [255, 120, 180],
    lanterna: [
      [255, 140, 186],
      [255, 240, 246],
    ],
    kanji: [120, 20, 60],
    fogos: [
      [255, 150, 200],
      [255, 230, 240],
      [255, 110, 170],
      [230, 190, 255],
    ],
    tipos: ['kiku', 'botan', 'coracao', 'coracao', 'yanagi'],
  },
  {
    ceu: ['#050308', '#1c1226', '#3e2a22'],
    morro: '#060406',
    coracao: [255, 190, 110],
    lanterna: [
      [214, 40, 32],
      [255, 224, 150],
    ],
    kanji: [36, 10, 4],
    fogos: [
      [255, 214, 120],
      [255, 180, 70],
      [255, 240, 200],
      [255, 140, 60],
    ],
    tipos: ['yanagi', 'yanagi', 'kiku', 'botan', 'coracao'],
  },
  {
    ceu: ['#020a10', '#0a2a34', '#1c4a4a'],
    morro: '#020608',
    coracao: [140, 255, 220],
    lanterna: [
      [255, 236, 200],
      [40, 160, 140],
    ],
    kanji: [10, 40, 36],
    fogos: [
      [120, 255, 210],
      [160, 220, 255],
      [220, 255, 170],
      [255, 255, 255],
    ],
    tipos: ['kiku', 'botan', 'yanagi', 'kiku', 'coracao'],
    vagalumes: true,
  },
]
