// The blocks as neon signs: their turns and their colours.
import { faseDe, type Rgb } from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { QuadroFx } from '../../../tipos.ts'

export interface P {
  /** The monitor switching on. */
  liga: number
  /** The frame's tube striking. */
  neon: number
  /** The intro's own seconds, which stop when it ends. */
  relogio: number
}

/** Two neons and the night sky. */
type Fase = Record<'a' | 'b' | 'ceu', Rgb>

export const FASES: readonly [Fase, ...Fase[]] = [
  { a: [1, 0.18, 0.65], b: [0.1, 0.9, 1], ceu: [0.08, 0.02, 0.18] },
  { a: [1, 0.45, 0.1], b: [1, 0.85, 0.3], ceu: [0.12, 0.03, 0.06] },
  { a: [0.3, 1, 0.45], b: [0.75, 1, 0.4], ceu: [0.01, 0.07, 0.03] },
  { a: [0.55, 0.75, 1], b: [0.9, 0.95, 1], ceu: [0.02, 0.04, 0.12] },
]

/** Seconds until the first sign lights, and from each to the next. */
export const ACENDE = 0.62
export const PASSO = 0.07

/** A tube's stutter as it starts; after the last of these it holds. */
export const PARTIDA = [
  { ate: 0, luz: 0 },
  { ate: 0.05, luz: 0.8 },
  { ate: 0.11, luz: 0.05 },
  { ate: 0.14, luz: 0.6 },
  { ate: 0.18, luz: 0.1 },
]

export const piscar = (t: number): number => PARTIDA.find(({ ate }) => t < ate)?.luz ?? 1

export interface Letreiro {
  b: Bloco
  /** Its place among all blocks, the name too: the shader counts so. */
  i: number
}

export const letreiros = (f: QuadroFx): Letreiro[] =>
  f.geo.blocos.map((b, i) => ({ b, i })).filter(({ b }) => b.tipo !== 'nome')

/** Seconds since a sign's turn; negative before it. */
export const desdeAVez = (f: QuadroFx<P>, { i }: Letreiro): number => f.p.relogio - (ACENDE + PASSO * i)

export const corDoLetreiro = (f: QuadroFx, { i }: Letreiro): Rgb => faseDe(FASES, f)[i % 2 ? 'b' : 'a']
