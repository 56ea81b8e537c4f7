/*
 * Keeps the alloys as colour triples from 0 to 1 and lets faseDe pick one for the frame. The
 * shader, its canvas twin, the ring and the drops all ask ligaDe, so they agree on the metal.
 */
import { faseDe, type Rgb } from '../../../kit/index.ts'
import type { QuadroFx } from '../../../tipos.ts'

export interface P {
  /** How far down the metal has been poured. */
  ouro: number
  anel: number
}

export type Liga = Record<'base' | 'sombra' | 'luz', Rgb>

const LIGAS: readonly [Liga, ...Liga[]] = [
  { base: [1, 0.76, 0.3], sombra: [0.42, 0.24, 0.05], luz: [1, 0.96, 0.8] },
  { base: [1, 0.62, 0.5], sombra: [0.4, 0.18, 0.14], luz: [1, 0.92, 0.88] },
  { base: [0.86, 0.88, 0.92], sombra: [0.3, 0.32, 0.36], luz: [1, 1, 1] },
  { base: [0.3, 0.25, 0.2], sombra: [0.05, 0.04, 0.03], luz: [1, 0.82, 0.45] },
]

export const ligaDe = (f: QuadroFx): Liga => faseDe(LIGAS, f)
