export const PARAMS = {
  ceu: 0,
  /** The cover starts burnt white, and develops. */
  exposicao: 0,
  nuvem: 0,
  fios: 0,
  passaros: 0,
  furin: 0,
  /** The moment sets it, the sparrows clear it. */
  pedirRevoada: false,
}

export type Verao = typeof PARAMS
