/*
 * Joins the railing's scene with the canvas layer of jumps between panels.
 */
import { legado } from '../legado.ts'
import { cenaDaTolva } from './cena.ts'
import { tolvaNosPaineis } from './nosPaineis.ts'

export const tolva = legado('fora', cenaDaTolva, { tipo: 'canvas', slot: 'frente', cena: tolvaNosPaineis() })
