export const PARAMS = {
  /** How full the band along the top is. */
  topo: 0,
  /** Both are 1 from their instant on: the drips start, and the splatter hits. */
  jorro: 0,
  respingo: 0,
}

export type P = typeof PARAMS
