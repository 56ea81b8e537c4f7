/*
 * Answers the League routes of the dev service by joining a caller's account to a Riot ID and that
 * ID to the matches kept for it. A request first passes a shared handler that looks up the session
 * and can substitute a prepared answer. The route then checks its input, finds the caller's Riot
 * ID and hands the matches to the functions that derive analysis, history, profile or goals.
 * Without a linked ID a route gives a "not linked" answer or an empty result instead of failing.
 * Nothing derived is kept here, so it is worked out again on each request.
 */
import { type Context, Hono } from 'hono'
import * as v from 'valibot'
import { ROTAS } from '#comum/lol/rotas.ts'
import { CAMPEOES } from '../../fora/lol/campeoes.ts'
import type { Pecas } from '../pecas.ts'
import { consulta, corpo, Recusa } from '../recusa.ts'
import { relogio } from '../relogio.ts'
import { analiseDe, desempenhosDe } from './analise.ts'
import { colegasDe, formaDe, historicoDe, metasDe, perfilDe, placarDe } from './carreira.ts'
import { eloPeloNome, jogadorDaRiot } from './jogadores.ts'
import { compartilharPartidas } from './partidas.ts'
import { buildDe, chancesDe, TABELA } from './patch.ts'
import { puuidDe, riotIdDe } from './riot.ts'

/**
 * Ids in a query arrive as text. The digits check runs before the conversion, so "12a" or "-1" is
 * refused instead of reaching a handler as NaN or a negative number.
 */
const id = v.pipe(v.string(), v.digits(), v.transform(Number))
const rota = v.picklist(ROTAS)
const SEM_CONTA = { vinculado: false }

/** League: the patch, the players of a match, and what follows from the finished ones. */
export function rotasDoLol(pecas: Pecas) {
  const { banco, sessoes, jogos, pessoas, riot } = pecas
  // Building the routes also registers the "/partidas" socket handler, which needs the same
  // pieces.
  compartilharPartidas(pecas)

  const contaDe = (riotId: string) =>
    banco.um<{ conta: string }>(`SELECT conta FROM jogos WHERE dados ->> 'riotId' = ?`, riotId)?.conta
  // A rank kept for the linked account wins. Otherwise it is computed from the name's checksum, so
  // a stranger shows the same rank on every request.
  const eloDe = (riotId: string) => jogos.ler(contaDe(riotId) ?? '').elo ?? eloPeloNome(riotId)
  const meuRiotId = (c: Context) => jogos.ler(sessoes.quem(c).conta.id).riotId
  // Remakes are included here and left out of `valendoDe`. Analysis and profile read this one,
  // while form, history, goals and duos read the filtered one.
  const todasDe = (riotId: string) => desempenhosDe(riot.partidasDe(riotId), riotId)
  const valendoDe = (riotId: string) => todasDe(riotId).filter(({ remake }) => !remake)

  function nomeNoMurel(riotId: string) {
    const conta = contaDe(riotId)
    return conta && pessoas.nome(conta)
  }

  /** Of the newest match, without an id. */
  function analisar(riotId: string, gameId: string | undefined) {
    // Ids are compared as text because they come from a URL or a body: "BR1_123" arrives here as
    // "123" and matches a match whose id is the number 123.
    const achada = todasDe(riotId).find(({ partida }) => !gameId || String(partida.id) === gameId)
    // `soloq` is null for a player without a rank, so the tier passed on may be undefined.
    return achada && analiseDe(achada, eloDe(riotId).soloq?.tier)
  }

  const rotas = new Hono()
  // Hono runs handlers in the order they were registered, so this loop must stay above the routes
  // or they would answer first.
  for (const caminho of ['/lol/*', '/riot/time', '/riot/partida']) {
    rotas.use(caminho, async (c, seguir) => {
      sessoes.quem(c)
      // The key is the exact request path. A number becomes a refusal with that status, an object
      // is sent as the body, and without an entry the real route runs.
      const imprevisto = riot.imprevistos.get(c.req.path)
      if (typeof imprevisto === 'number') throw new Recusa(imprevisto, 'A Riot não respondeu agora.')
      return imprevisto ? c.json(imprevisto) : seguir()
    })
  }

  return rotas
    .get('/lol/dados', (c) => c.json(TABELA))
    .get('/lol/rotas', (c) => {
      const { ids } = consulta(c, v.strictObject({ ids: v.string() }))
      // A piece that isn't a number becomes NaN, equals no champion's id and drops out of the
      // answer without refusing the rest.
      return c.json({ rotas: chancesDe(ids.split(',').map(Number)) })
    })
    .get('/lol/build', (c) => {
      const pedida = consulta(c, v.strictObject({ campeao: id, rota, contra: v.optional(id) }))
      const campeao = CAMPEOES.find(({ id }) => id === pedida.campeao)
      // For an unknown champion `build` is undefined, and JSON leaves the key out.
      return c.json({ build: campeao && buildDe(campeao, pedida.rota, pedida.contra) })
    })
    .post('/riot/time', async (c) => {
      const { puuids } = await corpo(c, v.strictObject({ puuids: v.array(v.string()) }))
      // A puuid is the Riot ID in base64url, so decoding it is enough to get name and tag; no
      // lookup takes place.
      const time = puuids.map(riotIdDe).map((riotId) => {
        const [nome, tag] = riotId.split('#')
        return { puuid: puuidDe(riotId), nome, tag, elo: eloDe(riotId) }
      })
      return c.json({ time })
    })
    .post('/lol/forma', async (c) => {
      const jogador = v.strictObject({ puuid: v.string(), championId: v.nullable(v.number()) })
      const { jogadores } = await corpo(c, v.strictObject({ jogadores: v.array(jogador) }))
      // The answer is keyed by the puuid as it was sent, so a player listed twice ends up as one
      // entry.
      const formas = jogadores.map(({ puuid, championId }) => [puuid, formaDe(valendoDe(riotIdDe(puuid)), championId)])
      return c.json({ forma: Object.fromEntries(formas) })
    })
    .get('/riot/partida', (c) => {
      const riotId = meuRiotId(c)
      if (!riotId) return c.json(SEM_CONTA)
      // The state must be given, since `partidasDe` otherwise reads published matches only. With
      // no running match `agora` is undefined and the answer is just `vinculado: true`.
      const [agora] = desempenhosDe(riot.partidasDe(riotId, 'emJogo'), riotId)
      const partida = agora && {
        duracao: Math.round((relogio.agora() - agora.partida.inicio) / 1000),
        jogadores: agora.partida.jogadores.map((jogador) => jogadorDaRiot(jogador, agora.eu, eloDe(jogador.riotId))),
      }
      return c.json({ vinculado: true, partida })
    })
    .post('/lol/analise', async (c) => {
      const { gameId } = await corpo(c, v.strictObject({ gameId: v.nullable(v.union([v.string(), v.number()])) }))
      const riotId = meuRiotId(c)
      if (!riotId) return c.json({ status: 'nao-vinculado' })
      const analise = analisar(riotId, gameId?.toString())
      // A match that is over but not yet published isn't found, and that is what "aguardando"
      // tells the app.
      return c.json({ status: analise ? 'pronto' : 'aguardando', analise })
    })
    .get('/lol/analise/:id', (c) =>
      c.json({ analise: analisar(meuRiotId(c) ?? '', c.req.param('id').replace('BR1_', '')) }),
    )
    .get('/lol/historico', (c) => {
      const riotId = meuRiotId(c)
      return c.json(riotId ? { vinculado: true, historico: historicoDe(valendoDe(riotId)) } : SEM_CONTA)
    })
    .get('/lol/perfil', (c) => {
      const riotId = meuRiotId(c)
      if (!riotId) return c.json(SEM_CONTA)
      // `elo` stands after the spread, so it replaces any field of that name from `perfilDe`.
      return c.json({
        vinculado: true,
        riotId,
        perfil: { ...perfilDe(todasDe(riotId), nomeNoMurel), elo: eloDe(riotId) },
      })
    })
    .get('/lol/metas', (c) => {
      const escolha = consulta(c, v.strictObject({ campeao: v.optional(id), rota: v.optional(rota) }))
      const riotId = meuRiotId(c)
      return c.json(riotId ? { vinculado: true, metas: metasDe(valendoDe(riotId), escolha) } : SEM_CONTA)
    })
    .get('/lol/grupo', (c) => {
      const eu = sessoes.quem(c).conta.id
      // A companion without an account here yields an empty list, which `flatMap` removes; the
      // duos left have an account on both sides.
      const duplas = colegasDe(valendoDe(meuRiotId(c) ?? '')).flatMap(([riotId, juntas]) => {
        const outra = contaDe(riotId)
        return outra ? { nomes: [eu, outra], exibicoes: [eu, outra].map(pessoas.nome), ...placarDe(juntas) } : []
      })
      return c.json({ grupo: { duplas } })
    })
}
