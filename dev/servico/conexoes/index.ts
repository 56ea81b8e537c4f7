import { Hono } from 'hono'
import type { Pecas } from '../pecas.ts'
import { rotasDeAutorizacao } from './autorizacao.ts'
import { rotasDeBuscas } from './buscas.ts'
import { rotasDeLaFora } from './laFora.ts'

/** The links between an account and accounts elsewhere. */
export const rotasDeConexoes = (pecas: Pecas) =>
  new Hono().route('/', rotasDeAutorizacao(pecas)).route('/', rotasDeBuscas(pecas)).route('/', rotasDeLaFora(pecas))
