import type { Rgb } from '../../../kit/index.ts'

/** Each from 0 to 1. */
export const PARAMS = {
  /** Night falls on the cover. */
  ceu: 0,
  lua: 0,
  /** They open before the cats can be seen. */
  olhos: 0,
  gatos: 0,
  renda: 0,
}

export type Gatos = typeof PARAMS

export interface Fase {
  olho: Rgb
  ceu: readonly [alto: string, baixo: string]
  lua: Rgb
}

/** Meia-noite, Absinto, Ametista, Sangue. */
export const FASES: readonly [Fase, ...Fase[]] = [
  { olho: [255, 176, 46], ceu: ['#06030c', '#2a1440'], lua: [255, 236, 200] },
  { olho: [157, 255, 90], ceu: ['#030806', '#123a28'], lua: [226, 255, 214] },
  { olho: [197, 139, 255], ceu: ['#07030e', '#3a1660'], lua: [240, 226, 255] },
  { olho: [255, 59, 78], ceu: ['#0a0205', '#45101e'], lua: [255, 220, 214] },
]

const ENTRE_PISCADAS_S = 6.5
const PISCADA_S = 0.35

/** How open a cat's eyes are; `fase` keeps cats from blinking together. */
export function piscar(t: number, fase: number): number {
  const ciclo = (t + fase) % ENTRE_PISCADAS_S
  return ciclo < PISCADA_S ? Math.abs(Math.cos((Math.PI * ciclo) / PISCADA_S)) : 1
}
