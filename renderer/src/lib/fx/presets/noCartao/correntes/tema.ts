import type { Rgb } from '../../../kit/index.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  /** The chains shoot in. */
  entra: 0,
  /** The padlock snaps onto them; it overshoots. */
  cadeado: 0,
  abre: 0,
  /** The chains break. */
  solta: 0,
}

export type Correntes = typeof PARAMS

/** The metal's three tones, and the light that runs along it. */
export interface Fase {
  escuro: string
  meio: string
  claro: string
  brilho: Rgb
}

/** Ferro, Prata, Ouro velho, Ferrugem. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { escuro: '#141219', meio: '#5d5770', claro: '#d8d2ea', brilho: [210, 200, 255] },
  { escuro: '#1c1d22', meio: '#8d919c', claro: '#f4f6fb', brilho: [235, 240, 255] },
  { escuro: '#1e1407', meio: '#8a6424', claro: '#ffe3a1', brilho: [255, 214, 140] },
  { escuro: '#170807', meio: '#6e2f1f', claro: '#e7a58a', brilho: [255, 150, 110] },
]
