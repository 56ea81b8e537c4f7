/*
 * Finds the function that draws a signature by its name.
 */
import type { Vinheta } from '../faixa.ts'
import { ANIME } from './anime.ts'
import { criarRaios, HORROR } from './horror.ts'
import { MATERIAL } from './material.ts'
import { SHOUJO } from './shoujo.ts'

/**
 * Names must differ between the tables, as a later spread silently replaces an earlier entry.
 */
const VINHETAS = { ...HORROR, ...MATERIAL, ...ANIME, ...SHOUJO }

export type Assinatura = keyof typeof VINHETAS | 'raio'

/** Only the lightning remembers anything from frame to frame. */
export const criarVinheta = (assinatura: Assinatura): Vinheta =>
  assinatura === 'raio' ? criarRaios() : VINHETAS[assinatura]
