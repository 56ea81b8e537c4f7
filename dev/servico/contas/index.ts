import { Hono } from 'hono'
import type { Banco } from '../banco.ts'
import { type Bilhetes, criarBilhetes } from './bilhetes.ts'
import { type Caixa, criarCaixa } from './caixa.ts'
import { rotasDaConta } from './conta.ts'
import { rotasDeContatos } from './contatos.ts'
import { rotasDeEntrada } from './entrada.ts'
import { criarIngressos, type Ingressos } from './ingressos.ts'
import { rotasDeProvedores } from './provedores.ts'
import { criarSegundoFator, type SegundoFator } from './segundoFator.ts'
import { criarSessoes, type Sessoes } from './sessoes.ts'
import { termos } from './termos.ts'

/** What the account routes share. */
export interface Pecas {
  banco: Banco
  caixa: Caixa
  sessoes: Sessoes
  bilhetes: Bilhetes
  segundoFator: SegundoFator
  ingressos: Ingressos
}

/** Accounts: everything below `/auth`, the inbox, the terms, and the providers' pages. */
export function criarContas(banco: Banco, duracaoMs: number) {
  const pecas: Pecas = {
    banco,
    caixa: criarCaixa(banco),
    sessoes: criarSessoes(banco, duracaoMs),
    bilhetes: criarBilhetes(banco),
    segundoFator: criarSegundoFator(banco),
    ingressos: criarIngressos(),
  }
  const { oauth, pagina } = rotasDeProvedores(pecas)
  const rotas = new Hono()
    .route('/auth', rotasDeEntrada(pecas))
    .route('/auth', rotasDaConta(pecas))
    .route('/auth/contacts', rotasDeContatos(pecas))
    .route('/auth/oauth', oauth)
    .route('/caixa', pecas.caixa.rotas)
    .route('/termos', termos)
    .route('/provedor', pagina)
  return { pecas, rotas }
}
