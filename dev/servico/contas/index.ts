/*
 * Builds the account services on one database and mounts the routers that use them. The services
 * go back to the caller beside the routes, so that other code can work with the same instances.
 */
import { Hono } from 'hono'
import type { Banco } from '../banco.ts'
import { criarBilhetes } from './bilhetes.ts'
import { criarCaixa } from './caixa.ts'
import { rotasDaConta } from './conta.ts'
import { rotasDeContatos } from './contatos.ts'
import { rotasDeEntrada } from './entrada.ts'
import { criarIngressos } from './ingressos.ts'
import type { Pecas } from './pecas.ts'
import { rotasDeProvedores } from './provedores.ts'
import { criarSegundoFator } from './segundoFator.ts'
import { criarSessoes } from './sessoes.ts'
import { termos } from './termos.ts'

/** Accounts: everything below `/auth`, the inbox, the terms, and the providers' pages. */
export function criarContas(banco: Banco, duracaoMs: number) {
  // Made once and shared: sessoes and ingressos keep state in memory, so a second set would not
  // know the replaced access tokens or the open tickets of the first.
  const pecas: Pecas = {
    banco,
    caixa: criarCaixa(banco),
    sessoes: criarSessoes(banco, duracaoMs),
    bilhetes: criarBilhetes(banco),
    segundoFator: criarSegundoFator(banco),
    ingressos: criarIngressos(),
  }
  const { oauth, consentimento } = rotasDeProvedores(pecas)
  const rotas = new Hono()
    .route('/auth', rotasDeEntrada(pecas))
    .route('/auth', rotasDaConta(pecas))
    .route('/auth/contacts', rotasDeContatos(pecas))
    .route('/auth/oauth', oauth)
    .route('/caixa', pecas.caixa.rotas)
    .route('/termos', termos)
    .route('/provedor', consentimento)
  return { pecas, rotas }
}
