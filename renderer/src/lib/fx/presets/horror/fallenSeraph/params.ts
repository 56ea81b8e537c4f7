export const PARAMS = {
  /** From 0, folded, to 1. */
  asas: 0,
  /** How much of the halo is drawn. */
  halo: 0,
  clarao: 0,
  /** 1 from the flurry of feathers on. */
  revoada: 0,
}

export type P = typeof PARAMS
