export const PARAMS = {
  /** The orb's opening, and its shock wave. */
  orb: 0,
  onda: 0,
  /** The souls are spat out as it leaves 0; meals and wisps begin at 1. */
  almas: 0,
}

export type P = typeof PARAMS
