export const PARAMS = {
  ceu: 0,
  /** The cover starts burnt white, and develops. */
  exposicao: 0,
  nuvem: 0,
  fios: 0,
  passaros: 0,
  furin: 0,
}

export type Verao = typeof PARAMS
