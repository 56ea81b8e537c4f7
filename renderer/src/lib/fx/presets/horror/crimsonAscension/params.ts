export const PARAMS = {
  escuro: 1,
  runas: 0,
  /** The blood's level, in the ring and on the panels. */
  sangue: 0,
  espinhos: 0,
  /** The ring's glare. */
  olhos: 0,
  /** Both are 1 from their instant on: the great bolt, and the burst of the avatar's rim. */
  raio: 0,
  explosao: 0,
  clarao: 0,
}

export type P = typeof PARAMS
