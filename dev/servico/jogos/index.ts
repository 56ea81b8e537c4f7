/*
 * Serves game records over HTTP: one's own, those of people one knows, and the day's Fortnite
 * shop. Handlers take the caller from the session, never from the request's parameters, and use
 * the `conhece` table to decide whose records may be read. Refusals are thrown as `Recusa`, which
 * the service turns into the answer.
 */
import { Hono } from 'hono'
import * as v from 'valibot'
import type { Elo, JogosVinculados } from '#comum/tipos/ranques.ts'
import { perfilValorant } from '#comum/tipos/valorant.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { lojaDeHoje } from './loja.ts'
import { jogosAVista } from './registros.ts'
import { registroRobrunDe, resumoRobrun, rotasDoRobrun } from './robrun/index.ts'
import { sincronizarValorant, statusValorant } from './valorant.ts'

/** One's own game records, and those of the people whom one knows. */
export function rotasDosJogos(pecas: Pecas) {
  const { banco, sessoes, jogos, integracoes } = pecas
  return new Hono()
    .route('/jogos/robrun', rotasDoRobrun(pecas))
    .get('/riot/elos', (c) => {
      const elos: Record<string, { elo: Elo }> = {}
      const eu = sessoes.quem(c).conta.id
      for (const { outra } of banco.todos<{ outra: string }>('SELECT outra FROM conhece WHERE conta = ?', eu)) {
        const { elo } = jogos.ler(outra)
        // People with no rank are left out, so the answer holds only known ranks and may be empty.
        if (elo) elos[outra] = { elo }
      }
      return c.json({ elos })
    })
    .get('/jogos/perfil/:name', (c) => {
      const [eu, outra] = [sessoes.quem(c).conta.id, c.req.param('name')]
      // An unknown id and a person one doesn't know get the same 404, so the answer doesn't tell
      // them apart.
      if (!banco.um('SELECT 1 FROM conhece WHERE conta = ? AND outra = ?', eu, outra)) {
        throw new Recusa(404, 'Não achei essa pessoa.')
      }
      const aVista = jogosAVista(jogos.ler(outra))
      // The card of somebody in their first run has the tab already.
      const joga = aVista.robrun || pecas.presenca.jogoDe(outra) === 'robrun'
      // When `robrun` is undefined the key disappears from the JSON.
      return c.json({ ...aVista, robrun: joga ? resumoRobrun(pecas, outra) : undefined })
    })
    .get('/jogos/minhas', (c) => {
      const eu = sessoes.quem(c).conta.id
      const { fortnite } = jogos.ler(eu)
      const ligados = { pubg: integracoes.ligada('pubg'), epic: integracoes.ligada('epic') }
      const robrun = registroRobrunDe(pecas, eu)
      return c.json({ pubg: jogos.pubgDe(eu), fortnite, robrun, ligados } satisfies JogosVinculados)
    })
    .get('/jogos/fortnite/loja', (c) => {
      sessoes.quem(c)
      // Takes no account: the shop is the same for whoever asks.
      return c.json(lojaDeHoje())
    })
    .post('/riot/valorant/sincronizar', async (c) => {
      const eu = sessoes.quem(c).conta.id
      // An unexpected key is refused, while a body without `perfil` stores nothing and just asks
      // for the status.
      const { perfil } = await corpo(c, v.strictObject({ perfil: v.optional(perfilValorant) }))
      if (perfil) sincronizarValorant(jogos, eu, perfil)
      return c.json(statusValorant(jogos, eu))
    })
}
