/*
 * Joins the eclipse scene with the bats under the panels.
 */
import { legado } from '../legado.ts'
import { cenaDoEclipse } from './cena.ts'
import { eclipseNosPaineis } from './nosPaineis.ts'

export const eclipse = legado('frente', cenaDoEclipse, { tipo: 'canvas', slot: 'fora', cena: eclipseNosPaineis() })
