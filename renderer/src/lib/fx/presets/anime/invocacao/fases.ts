/*
 * Holds the four palettes of the summoning, one for each phase, from which the scenes pick the
 * current one with `faseDe`. The tuple type guarantees at least one entry.
 */
import type { Ceu, Rgb } from '../../../kit/index.ts'

export interface Fase {
  /** The magic's light, and its core. */
  luz: Rgb
  miolo: Rgb
  ceu: Ceu
  /**
   * The window's fill, laid at 0.72 so that the card shows through.
   */
  janela: Rgb
}

/** Arcano, Sagrado, Proibido, Élfico. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { luz: [80, 200, 255], miolo: [220, 248, 255], ceu: ['#020414', '#08163a', '#10265a'], janela: [8, 24, 60] },
  { luz: [255, 206, 110], miolo: [255, 250, 226], ceu: ['#0a0612', '#2a1c34', '#4c3440'], janela: [40, 28, 10] },
  { luz: [255, 44, 76], miolo: [255, 200, 210], ceu: ['#050002', '#1c0208', '#3a0612'], janela: [40, 4, 10] },
  { luz: [90, 255, 170], miolo: [226, 255, 238], ceu: ['#010a06', '#06261a', '#0c3e2a'], janela: [4, 32, 20] },
]
