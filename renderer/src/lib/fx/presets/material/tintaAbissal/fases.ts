import type { Rgb } from '../../../kit/index.ts'

export interface P {
  /** How far the ink has bloomed out of the avatar. */
  flor: number
}

type Fase = Record<'tinta' | 'luz', Rgb>

export const FASES: readonly [Fase, ...Fase[]] = [
  { tinta: [0.02, 0.04, 0.12], luz: [0.25, 0.85, 1] },
  { tinta: [0.1, 0.05, 0.02], luz: [1, 0.7, 0.35] },
  { tinta: [0.12, 0.01, 0.03], luz: [1, 0.25, 0.35] },
  { tinta: [0.02, 0.08, 0.04], luz: [0.55, 1, 0.45] },
]
