/*
 * Lets the staff list pending requests for the seal, answer them and revoke a seal. The list joins
 * each request to its server and adds the owner's name and the criteria. Both decisions end in
 * decidirVerificacao, which works by server and takes the new state and the reason. Each route
 * calls exigirEquipe first.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { PedidoDeVerificacao } from '#comum/tipos/denuncias.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import type { Servidor } from '../servidores/direitos.ts'
import { criteriosDe, decidirVerificacao } from '../servidores/verificacao.ts'
import { exigirEquipe, motivo } from './equipe.ts'

/**
 * A server row with its request beside it: pedido is the request's id, because id is already the
 * server's, and apela is SQLite's 0 or 1.
 */
type Pendente = Servidor & { dono: string; pedido: string; em: number; apela: number }

/** The staff's side of the seal: the requests that wait, their answer, and taking it back. */
export function rotasDeVerificacoes(pecas: Pecas) {
  const { banco, sessoes, pessoas } = pecas
  return new Hono()
    .basePath('/platform')
    .get('/verificacao', (c) => {
      exigirEquipe(sessoes, c)
      // The outer table goes by the alias pedido, so that verificacao inside EXISTS means the
      // inner one. One revoked entry for the server, however old, makes the request an appeal. The
      // oldest request comes first.
      const pendentes = banco.todos<Pendente>(
        `SELECT servidor.*, pedido.id AS pedido, em,
           EXISTS (SELECT 1 FROM verificacao WHERE verificacao.servidor = servidor.id AND estado = 'revogado') AS apela
         FROM verificacao pedido JOIN servidor ON servidor.id = pedido.servidor WHERE estado = 'pendente' ORDER BY em`,
      )
      const pedidos = pendentes.map(
        (linha): PedidoDeVerificacao => ({
          id: linha.pedido,
          servidor: {
            id: linha.id,
            nome: linha.nome,
            dono: pessoas.nome(linha.dono),
            descricao: linha.descricao,
            iconeId: linha.icone ?? '',
          },
          pedidoEm: linha.em,
          tipo: linha.apela ? 'apelacao' : 'pedido',
          criterios: criteriosDe(pecas, sessoes.contaDe(linha.dono), linha),
        }),
      )
      return c.json({ pedidos })
    })
    .post('/verificacao/:id', async (c) => {
      exigirEquipe(sessoes, c)
      const dito = await corpo(c, v.strictObject({ decisao: v.picklist(['aprovar', 'negar']), motivo }))
      const pedido = banco.um<{ servidor: string }>(
        `SELECT servidor FROM verificacao WHERE id = ? AND estado = 'pendente'`,
        c.req.param('id'),
      )
      // An id that matches no request ends here too, since the query finds only pending ones.
      if (!pedido) throw new Recusa(409, 'Este pedido já foi decidido.')
      decidirVerificacao(pecas, pedido.servidor, dito.decisao === 'aprovar' ? 'aprovado' : 'negado', dito.motivo)
      return c.json({})
    })
    .post('/servers/:id/revogar', async (c) => {
      exigirEquipe(sessoes, c)
      // The body is read before the call is made, so a reason that fails the check changes
      // nothing.
      decidirVerificacao(pecas, c.req.param('id'), 'revogado', (await corpo(c, v.strictObject({ motivo }))).motivo)
      return c.json({})
    })
}
