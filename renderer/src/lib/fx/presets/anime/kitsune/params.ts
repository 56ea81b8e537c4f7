/** Each brings one layer in. */
export const PARAMS = { tunel: 0, fogos: 0, ofudas: 0 }

export type Kitsune = typeof PARAMS
