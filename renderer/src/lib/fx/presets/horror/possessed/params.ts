export const PARAMS = {
  /** The opening static. */
  chiado: 1,
  /** 1 from the signal's tear on. */
  rasgo: 0,
}

export type P = typeof PARAMS
