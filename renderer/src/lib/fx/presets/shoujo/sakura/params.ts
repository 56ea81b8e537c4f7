export const PARAMS = {
  ceu: 0,
  galho: 0,
  flores: 0,
  kanzashi: 0,
  petalas: 0,
  /** Turns 1 for the intro's gust. */
  rajada1: 0,
}

export type Sakura = typeof PARAMS
