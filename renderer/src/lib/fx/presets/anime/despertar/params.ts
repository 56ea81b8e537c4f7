import type { QuadroFx } from '../../../tipos.ts'

export const PARAMS = {
  escuro: 0,
  /** The white frame shows while it is above 0.55. */
  impacto: 0,
  rachas: 0,
  aura: 0,
  pedras: 0,
  titulo: 0,
}

export type Despertar = typeof PARAMS

/** The battle cry: the intro's, or a moment's. */
export const kiaiDe = ({ p }: QuadroFx<Despertar>): number => Math.max(p.impacto, p.momento['kiai'] ?? 0)
