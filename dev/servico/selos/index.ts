/*
 * Serves the signed-in account's badges: one route reads the whole state, the other stores a
 * complete choice. The account comes from the session, so a request cannot name another one.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import { corpo } from '../recusa.ts'

const escolha = v.strictObject({
  conquista: v.nullable(v.string()),
  lol: v.boolean(),
  rating: v.boolean(),
  faceit: v.boolean(),
  gc: v.boolean(),
})

export function rotasDosSelos({ sessoes, selos }: Pecas) {
  return new Hono()
    .get('/selos', (c) => c.json(selos.ler(sessoes.quem(c).conta.id)))
    .put('/selos', async (c) => {
      const { conta } = sessoes.quem(c)
      selos.escolher(conta.id, await corpo(c, escolha))
      // Read again after the write, so that the badges follow from the stored choice.
      const agora = selos.ler(conta.id)
      return c.json({ escolha: agora.escolha, selos: agora.selos })
    })
}
