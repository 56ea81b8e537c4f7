export const PARAMS = {
  flash: 0,
  /** How far the ribbons have flown, and how far they have settled. */
  voo: 0,
  repouso: 0,
  laco: 0,
  anel: 0,
}

export type Laco = typeof PARAMS
