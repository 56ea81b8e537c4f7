import { legado } from '../legado.ts'
import { cenaDaRajada } from './cena.ts'
import { rajadaNosPaineis } from './nosPaineis.ts'

export const rajada = legado(cenaDaRajada, { tipo: 'canvas', slot: 'fora', cena: rajadaNosPaineis() })
