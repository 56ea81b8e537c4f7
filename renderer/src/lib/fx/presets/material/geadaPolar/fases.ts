import { faseDe, type Rgb } from '../../../kit/index.ts'
import type { QuadroFx } from '../../../tipos.ts'

export interface P {
  /** The frost on the border and the cover, and the frost on the blocks. */
  geada: number
  geadaB: number
  pingentes: number
  neve: number
}

type Fase = Record<'gelo' | 'fundo', Rgb>

const FASES: readonly [Fase, ...Fase[]] = [
  { gelo: [0.82, 0.93, 1], fundo: [0.3, 0.55, 0.85] },
  { gelo: [0.78, 1, 0.92], fundo: [0.15, 0.6, 0.6] },
  { gelo: [0.93, 0.86, 1], fundo: [0.5, 0.4, 0.85] },
  { gelo: [0.72, 0.8, 1], fundo: [0.1, 0.16, 0.42] },
]

export const corDe = (f: QuadroFx, chave: keyof Fase): Rgb => faseDe(FASES, f)[chave]
