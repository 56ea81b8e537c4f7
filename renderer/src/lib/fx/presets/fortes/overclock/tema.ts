import type { Rgb } from '../../../kit/index.ts'
import type { Sinais } from '../../../tipos.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  /** The laser's way down the card. */
  scan: 0,
  /** The cover. */
  hud: 0,
  /** The ring round the avatar; it overshoots. */
  mira: 0,
}

export type Overclock = typeof PARAMS

/** How far the overload has risen: up to 1 and back while its moment runs. */
export const surtoDe = ({ momento }: Sinais): number => momento['sobrecarga'] ?? 0

export interface Fase {
  primaria: Rgb
  secundaria: Rgb
  escura: string
  meio: string
}

/** Cyberpunk, Redline, Matrix, Synth. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { primaria: [255, 224, 36], secundaria: [28, 240, 255], escura: '#060911', meio: '#102438' },
  { primaria: [255, 42, 72], secundaria: [235, 245, 255], escura: '#0c0306', meio: '#360915' },
  { primaria: [46, 255, 132], secundaria: [38, 215, 255], escura: '#020c06', meio: '#09331c' },
  { primaria: [255, 46, 188], secundaria: [92, 128, 255], escura: '#0a0212', meio: '#2c0a42' },
]
