export const PARAMS = {
  /** How far round the outline the fire has come; it rests a little past 1. */
  chama: 0,
  altura: 0.68,
  clarao: 0,
}

export type P = typeof PARAMS
