/*
 * Serves the user's Counter-Strike profile and single matches as JSON. Both routes go through
 * consultar, which finds the account of the session, reads its game records and loads its stored
 * matches. The profile is computed anew by perfilDe on each request.
 */
import { type Context, Hono } from 'hono'
import type { PerfilLeetify } from '#comum/cs2/leetify.ts'
import type { Pecas } from '../pecas.ts'
import { Recusa } from '../recusa.ts'
import { perfilDe } from './carreira.ts'
import { partidasDe } from './guardadas.ts'

/** Counter-Strike: what Leetify knows of the user's Steam account. */
export function rotasDoCs2({ banco, sessoes, jogos }: Pecas) {
  function consultar(c: Context) {
    const conta = sessoes.quem(c).conta.id
    const registros = jogos.ler(conta)
    // Refused before the matches are read, so a limited account gets 429 from both routes.
    if (registros.leetify?.limitada) throw new Recusa(429, 'A Leetify limitou as consultas. Tente daqui a um minuto.')
    return { registros, partidas: partidasDe(banco, conta) }
  }

  return new Hono()
    .get('/cs2/perfil', (c) => {
      const { registros, partidas } = consultar(c)
      const vinculada = Boolean(registros.steamName)
      // Three states come out: not linked, linked but unknown to Leetify, and found. Only the last
      // one carries a perfil.
      const encontrado = vinculada && Boolean(registros.leetify)
      const perfil = encontrado ? perfilDe(registros, partidas) : undefined
      return c.json({ vinculada, encontrado, comChave: !registros.leetify?.semChave, perfil } satisfies PerfilLeetify)
    })
    .get('/cs2/partida/:id', (c) => {
      // The search stays within the user's own matches, so another account's match id answers 404.
      const partida = consultar(c).partidas.find(({ id }) => id === c.req.param('id'))
      if (!partida) throw new Recusa(404, 'A Leetify não tem essa partida.')
      return c.json({ partida })
    })
}
