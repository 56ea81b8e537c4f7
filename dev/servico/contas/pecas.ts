/*
 * Gathers the services the account routes are built from; criarContas fills it once, and the
 * routers take from it what they need.
 */
import type { Banco } from '../banco.ts'
import type { Bilhetes } from './bilhetes.ts'
import type { Caixa } from './caixa.ts'
import type { Ingressos } from './ingressos.ts'
import type { SegundoFator } from './segundoFator.ts'
import type { Sessoes } from './sessoes.ts'

/** What the account routes share. */
export interface Pecas {
  banco: Banco
  caixa: Caixa
  sessoes: Sessoes
  bilhetes: Bilhetes
  segundoFator: SegundoFator
  ingressos: Ingressos
}
