/*
 * Gives the app its achievements over HTTP, taking the account from the session and not from the
 * body. Reading the collection also measures it, so a GET can store unlocks.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import { MAX_DESTAQUES } from '#comum/tipos/conquistas.ts'
import type { Pecas } from '../pecas.ts'
import { corpo } from '../recusa.ts'
import { CATALOGO } from './catalogo.ts'

/**
 * A list longer than maior or a key besides ids is refused; whether the account holds the ids is
 * left to destacar.
 */
const ate = (maior: number) => v.strictObject({ ids: v.pipe(v.array(v.string()), v.maxLength(maior)) })

export function rotasDasConquistas({ sessoes, conquistas }: Pecas) {
  return new Hono()
    .get('/conquistas', (c) => c.json(conquistas.colecao(sessoes.quem(c).conta.id)))
    .post('/conquistas/vistas', async (c) => {
      const { conta } = sessoes.quem(c)
      conquistas.marcarVistas(conta.id, (await corpo(c, ate(CATALOGO.length))).ids)
      return c.json({})
    })
    .post('/conquistas/destaque', async (c) => {
      const { conta } = sessoes.quem(c)
      conquistas.destacar(conta.id, (await corpo(c, ate(MAX_DESTAQUES))).ids)
      return c.json({ destaques: conquistas.destaques(conta.id).map(({ id }) => id) })
    })
}
