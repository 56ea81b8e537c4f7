export const PARAMS = {
  /** How much of the arch is drawn. */
  arco: 0,
  /** The rose window's light. */
  vitral: 0,
  /** Its shafts, their dust, and the mist. */
  raios: 0,
  clarao: 0,
  estrela: 0,
}

export type P = typeof PARAMS
