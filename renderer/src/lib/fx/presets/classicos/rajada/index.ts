/*
 * Joins the burst's main scene with its canvas layer at the panels.
 */
import { legado } from '../legado.ts'
import { cenaDaRajada } from './cena.ts'
import { rajadaNosPaineis } from './nosPaineis.ts'

export const rajada = legado('frente', cenaDaRajada, { tipo: 'canvas', slot: 'fora', cena: rajadaNosPaineis() })
