// Links that the service makes by looking a player up.
import { type Context, Hono } from 'hono'
import * as v from 'valibot'
import type { ContaFaceit, ContaGc, ContaRiot } from '#comum/tipos/conexoes.ts'
import { perfilValorant } from '#comum/tipos/valorant.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'
import { sincronizarValorant, statusValorant } from '../jogos/valorant.ts'
import type { Pecas } from '../pecas.ts'
import { corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { mesmoNome, NA_RIOT, NA_STEAM, NO_PUBG } from './jogadores.ts'

/**
 * Six hours, 21,600,000 ms.
 */
const PRAZO_DO_DESAFIO_MS = 6 * 3_600_000
const PERFIL_DA_GC = /^(?:https?:\/\/)?(?:www\.)?gamersclub\.com\.br\/(?:player|jogador)\/(\d+)\/?$/

/**
 * The fields that each unlink route sets to undefined. Unlinking Riot leaves `valorant` alone,
 * since that link has a route of its own.
 */
const DESVINCULAR: Record<string, RegistrosDeJogo> = {
  '/riot': { riotId: undefined, elo: undefined },
  '/riot/valorant': { valorant: undefined },
  '/faceit': { faceit: undefined },
  '/gc': { gc: undefined },
  '/jogos/pubg': { pubg: undefined },
  '/jogos/fortnite': { fortnite: undefined },
}

/**
 * Answers the table's entry, so what gets stored is the table's spelling: "ANA#br1" is saved as
 * "ana#BR1".
 */
function naRiot(dito: string) {
  const jogador = NA_RIOT.find(({ riotId }) => mesmoNome(riotId, dito))
  if (!jogador) throw new Recusa(404, 'Não achei esse Riot ID. Confira o nome e a tag.')
  return jogador
}

/** The people of the example world have a Steam name and no id: they all are the table's first player. */
function naSteam({ steamName, steamId }: RegistrosDeJogo) {
  if (!steamName) throw new Recusa(409, 'Vincule a Steam primeiro.')
  // A Steam id that is not in the table gives undefined, so callers have to handle a missing
  // player.
  return NA_STEAM.find((jogador) => !steamId || jogador.steamId === steamId)
}

export function rotasDeBuscas({ sessoes, jogos, integracoes }: Pecas) {
  const eu = (c: Context) => sessoes.quem(c).conta.id

  function riot(conta: string): ContaRiot {
    // A missing Riot ID becomes null and stays in the JSON, while a missing `elo` is undefined and
    // is left out.
    const { riotId = null, elo } = jogos.ler(conta)
    return { enabled: integracoes.ligada('riot'), riotId, elo }
  }

  function faceit(conta: string): ContaFaceit {
    const { steamName, faceit } = jogos.ler(conta)
    // The null defaults cover both an account without a link and a link with gaps: the table's
    // "novato" has level 1 and no `elo`, so it is answered as null.
    const { apelido = null, nivel = null, elo = null } = faceit ?? {}
    const disponivel = integracoes.ligada('faceit')
    return { steam: Boolean(steamName), vinculada: Boolean(faceit), disponivel, apelido, nivel, elo }
  }

  function gc(conta: string): ContaGc {
    const { steamName, gc } = jogos.ler(conta)
    const { id = null, apelido = null, nivel = null } = gc ?? {}
    return { steam: Boolean(steamName), vinculada: Boolean(gc), id, apelido, nivel }
  }

  const rotas = new Hono()
  for (const [caminho, semEla] of Object.entries(DESVINCULAR)) {
    rotas.post(`${caminho}/desvincular`, (c) => {
      jogos.guardar(eu(c), semEla)
      return c.json({})
    })
  }

  return rotas
    .get('/riot/status', (c) => c.json(riot(eu(c))))
    .post('/riot/vincular', async (c) => {
      const conta = eu(c)
      integracoes.exigir('riot')
      const { riotId, elo } = naRiot((await corpo(c, v.strictObject({ riotId: v.string() }))).riotId)
      jogos.guardar(conta, { riotId, elo })
      return c.json(riot(conta))
    })
    .get('/riot/valorant/status', (c) => c.json(statusValorant(jogos, eu(c))))
    .post('/riot/valorant/vincular', async (c) => {
      const conta = eu(c)
      const { riotId, perfil } = await corpo(
        c,
        v.strictObject({ riotId: v.string(), perfil: v.optional(perfilValorant) }),
      )
      // A profile sent along must carry the same Riot ID as the request, whatever the case of its
      // letters.
      if (perfil && !mesmoNome(perfil.riotId, riotId)) throw new Recusa(409, 'Esse perfil é de outro Riot ID.')
      // Whoever is signed in to the Riot Client exists, in the table or not.
      const jogador = perfil ? { riotId, valorant: {} } : naRiot(riotId)
      // With a profile, only the typed id is stored here and `sincronizarValorant` gets the
      // profile next; without one, the rank comes from the table.
      jogos.guardar(conta, { valorant: { ...jogador.valorant, riotId: jogador.riotId } })
      if (perfil) sincronizarValorant(jogos, conta, perfil)
      return c.json(statusValorant(jogos, conta))
    })
    .get('/faceit/status', (c) => c.json(faceit(eu(c))))
    .post('/faceit/vincular', (c) => {
      const conta = eu(c)
      integracoes.exigir('faceit')
      const achada = naSteam(jogos.ler(conta))?.faceit
      if (!achada) throw new Recusa(404, 'Não achei uma conta da FACEIT ligada à sua Steam.')
      jogos.guardar(conta, { faceit: achada })
      return c.json(faceit(conta))
    })
    .get('/gc/status', (c) => c.json(gc(eu(c))))
    .post('/gc/vincular', async (c) => {
      const conta = eu(c)
      const { perfil } = await corpo(c, v.strictObject({ perfil: v.string() }))
      const id = PERFIL_DA_GC.exec(perfil.trim())?.[1]
      if (!id) throw new Recusa(400, 'Esse não é o link de um perfil da Gamers Club.')
      // The captured id is text and the table holds numbers. Players without a `gc` never match.
      const dono = NA_STEAM.find(({ gc }) => gc?.id === Number(id))
      if (!dono) throw new Recusa(404, 'Não achei esse perfil na Gamers Club.')
      // Compares the objects themselves, which works because both come out of `NA_STEAM`. An
      // account without a Steam name is already refused with 409 inside `naSteam`.
      if (dono !== naSteam(jogos.ler(conta))) throw new Recusa(403, 'A Steam desse perfil não é a sua.')
      jogos.guardar(conta, { gc: dono.gc })
      return c.json(gc(conta))
    })
    .post('/jogos/pubg/vincular', async (c) => {
      const conta = eu(c)
      integracoes.exigir('pubg')
      const { nome } = await corpo(c, v.strictObject({ nome: v.string() }))
      const apelido = NO_PUBG.find((nick) => mesmoNome(nick, nome))
      if (!apelido) throw new Recusa(404, 'Não achei esse nick no PUBG.')
      const { pubg } = jogos.ler(conta)
      // A proof holds only for the nick it was made with, so linking another nick starts
      // unverified.
      const verificado = Boolean(pubg?.verificado && pubg.apelido === apelido)
      const desafio = { expira: relogio.agora() + PRAZO_DO_DESAFIO_MS }
      // A verified nick is left as it is. Otherwise the record is replaced, so repeating the
      // request starts the six hours again.
      if (!verificado) jogos.guardar(conta, { pubg: { apelido, desafio } })
      return c.json({ verificado, apelido })
    })
    .post('/jogos/pubg/conferir', (c) => {
      const pubg = jogos.pubgDe(eu(c))
      if (!pubg) throw new Recusa(404, 'Nenhum nick do PUBG espera pela prova.')
      // Without a challenge `expirou` is undefined and is missing from the answer.
      return c.json({ verificado: pubg.verificado, expirou: pubg.desafio?.expirou })
    })
}
