import type { QuadroFx } from '../../../tipos.ts'

export const PARAMS = {
  escuro: 0,
  circulo: 0,
  pilar: 0,
  anel: 0,
  /** The intro sets it, the window clears it. */
  abrirJanela: false,
}

export type Invocacao = typeof PARAMS

/** The moment of a level up, which has nothing to do with the microphone's level. */
export const surtoDe = ({ p }: QuadroFx): number => p.momento['nivel'] ?? 0
