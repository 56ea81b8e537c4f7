import { Hono } from 'hono'
import type { Pecas } from '../pecas.ts'
import { rotasDeAmizade } from './amizades.ts'
import { rotasDeConversas } from './conversas.ts'
import { rotasDeLigacao } from './ligacoes.ts'

/** Friends, and the conversations and calls that they have. */
export const rotasDosAmigos = (pecas: Pecas) =>
  new Hono()
    .get('/conversas/events', (c) => pecas.fluxos.abrir(c, 'conversas'))
    .route('/', rotasDeAmizade(pecas))
    .route('/', rotasDeConversas(pecas))
    .route('/', rotasDeLigacao(pecas))
