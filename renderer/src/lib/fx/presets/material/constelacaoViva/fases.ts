import { brilho, faseDe, hexRgb, type Sprite } from '../../../kit/index.ts'
import type { QuadroFx } from '../../../tipos.ts'

export interface P {
  ceu: number
  /** The share of the stars that are lit. */
  estrelas: number
  linhas: number
  /** How far down the panels the network has spread. */
  rede: number
}

interface Fase {
  /** The nebula, dark to light; the last is also the stars' glow and their lines. */
  neb: readonly [string, string, string]
  estrela: string
}

export const FASES: readonly [Fase, ...Fase[]] = [
  { neb: ['#1b0b3a', '#5b2bb5', '#e2b8ff'], estrela: '#f3e8ff' },
  { neb: ['#04202a', '#0f8f86', '#9dfff0'], estrela: '#eafffb' },
  { neb: ['#241205', '#b3571c', '#ffd79a'], estrela: '#fff4e2' },
  { neb: ['#06142b', '#2f6fd6', '#cfe6ff'], estrela: '#f2f8ff' },
]

/** What stars and their lines are drawn with in one frame. */
export interface Luz {
  linha: string
  sombra: string
  estrela: string
  halo: Sprite
  nucleo: Sprite
  vida: number
}

export function luzDe(f: QuadroFx): Luz {
  const { neb, estrela } = faseDe(FASES, f)
  return {
    linha: neb[2],
    sombra: neb[1],
    estrela,
    halo: brilho(hexRgb(neb[2]), 0.18),
    nucleo: brilho(hexRgb(estrela), 0.18),
    vida: (1 - 0.5 * f.p.mudo) * f.p.intensidade,
  }
}
