import { Hono } from 'hono'
import type { Pecas } from '../pecas.ts'
import { rotasDeEnvio } from './envio.ts'
import { rotasDaFila } from './fila.ts'
import { rotasDeVerificacoes } from './verificacoes.ts'

/** Reports, and everything that the platform's staff decides. */
export const rotasDasDenuncias = (pecas: Pecas) =>
  new Hono().route('/', rotasDeEnvio(pecas)).route('/', rotasDaFila(pecas)).route('/', rotasDeVerificacoes(pecas))
