/*
 * Searches the servers that have a badge and want to be listed, page by page, and lets an account
 * join one of them without an invite. Both routes share the condition in LISTADO, so what cannot
 * be found here cannot be joined here either.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Pecas } from '../pecas.ts'
import { consulta, corpo, Recusa } from '../recusa.ts'
import type { Servidor } from './direitos.ts'

const PAGINA = 24
const LISTADO = `selo <> '' AND listado`

/** The verified servers that want to be found. */
export function rotasDeDescoberta({ banco, sessoes, membros }: Pecas) {
  return new Hono()
    .get('/discover', (c) => {
      const { conta } = sessoes.quem(c)
      const { q, cursor } = consulta(
        c,
        v.strictObject({
          q: v.pipe(v.string(), v.maxLength(48)),
          cursor: v.optional(v.pipe(v.string(), v.digits('Página inválida.')), '0'),
        }),
      )
      const desde = Number(cursor)
      // One row more than a page tells whether another follows. With 30 matches, the first request
      // reads 25, returns 24 and the cursor 24; the second returns 6 and no cursor. The id settles
      // equal names, which keeps the order stable between pages.
      const achados = banco.todos<Servidor>(
        `SELECT * FROM servidor WHERE ${LISTADO} AND instr(simples(nome || ' ' || descricao), simples(?))
         ORDER BY selo = 'oficial' DESC, nome COLLATE NOCASE, id LIMIT ? OFFSET ?`,
        q,
        PAGINA + 1,
        desde,
      )
      return c.json({
        servidores: achados.slice(0, PAGINA).map((servidor) => membros.mostrar(servidor, conta)),
        ...(achados.length > PAGINA && { cursor: `${desde + PAGINA}` }),
      })
    })
    .post('/discover/:id/entrar', async (c) => {
      const { conta } = sessoes.quem(c)
      await corpo(c, v.strictObject({}))
      const servidor = banco.um<Servidor>(`SELECT * FROM servidor WHERE id = ? AND ${LISTADO}`, c.req.param('id'))
      if (!servidor) throw new Recusa(404, 'Neste servidor só se entra com convite.')
      membros.entrar(conta, servidor)
      return c.json({})
    })
}
