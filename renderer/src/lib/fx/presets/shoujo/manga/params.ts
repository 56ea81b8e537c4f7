export const PARAMS = {
  pagina: 0,
  /** The focus lines. */
  flash: 0,
  rosas: 0,
  estrelas: 0,
  bolhas: 0,
  /** Turns 1 when the panels begin to light up. */
  quadros: 0,
}

export type Manga = typeof PARAMS
