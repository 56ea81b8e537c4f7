export const PARAMS = {
  /** The black over the whole card. */
  veu: 1,
  /** The darkness round the avatar, of which some stays. */
  escuro: 1,
  /** 1 while all eyes blink at once. */
  piscada: 0,
}

export type P = typeof PARAMS
