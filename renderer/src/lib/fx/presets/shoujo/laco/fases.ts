/*
 * Holds the four colour schemes of the ribbon transformation, from which the ribbons, sparkles,
 * hearts and flash of a frame all take their tints.
 */
import type { CoresDaFita, Rgb } from '../../../kit/index.ts'

export interface Fase {
  fita: CoresDaFita
  /** The sparkles, the bow's glow and the ring. */
  kira: Rgb
  /**
   * For sparkles marked as gold, and for every other one of the four that orbit the avatar.
   */
  ouro: Rgb
  /**
   * Tints both the bow's knot and the hearts that float up.
   */
  coracao: Rgb
  /**
   * Tints the rays and the glow behind them.
   */
  flash: Rgb
}

/** Rosa, Lavanda, Menta, Celeste. */
export const FASES: readonly [Fase, ...Fase[]] = [
  {
    fita: { frente: [255, 132, 182], verso: [206, 62, 126], brilho: [255, 238, 247] },
    kira: [255, 170, 210],
    ouro: [255, 226, 150],
    coracao: [255, 96, 160],
    flash: [255, 214, 236],
  },
  {
    fita: { frente: [190, 156, 255], verso: [118, 80, 212], brilho: [246, 238, 255] },
    kira: [206, 180, 255],
    ouro: [255, 230, 170],
    coracao: [200, 120, 255],
    flash: [232, 220, 255],
  },
  {
    fita: { frente: [118, 232, 200], verso: [34, 160, 138], brilho: [232, 255, 248] },
    kira: [160, 255, 226],
    ouro: [255, 240, 170],
    coracao: [255, 130, 180],
    flash: [214, 255, 242],
  },
  {
    fita: { frente: [136, 198, 255], verso: [60, 116, 218], brilho: [238, 247, 255] },
    kira: [170, 214, 255],
    ouro: [255, 232, 160],
    coracao: [255, 120, 170],
    flash: [220, 236, 255],
  },
]
