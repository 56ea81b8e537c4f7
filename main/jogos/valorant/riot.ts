// Riot's player data: what is asked of it, and the part of each answer that is read.
import * as v from 'valibot'
import { DOMINIO_DA_RIOT } from '#comum/enderecos.ts'
import {
  cheio,
  contagem,
  limpar,
  listaDe,
  listaOuVazia,
  mapaOuVazio,
  numero,
  sim,
  talvez,
  texto,
} from '#comum/limpeza.ts'
import type { SessaoDaRiot } from './maquina.ts'

const PRAZO_MS = 7000
const PRAZO_DO_NOME_MS = 5000
const MAIS_PARTIDAS = 8

const CLIENT_PLATFORM = btoa(
  JSON.stringify({
    platformType: 'PC',
    platformOS: 'Windows',
    platformOSVersion: '10.0.19042.1.256.64bit',
    platformChipset: 'Unknown',
  }),
)

const temporada = v.object({
  CompetitiveTier: contagem,
  RankedRating: contagem,
  WinsByTier: talvez(v.record(v.string(), v.unknown())),
})
export type Temporada = v.InferOutput<typeof temporada>

/** Parts of it are missing for somebody who never played a ranked match. */
const mmr = v.object({
  QueueSkills: talvez(v.object({ competitive: talvez(v.object({ SeasonalInfoBySeasonID: mapaOuVazio(temporada) })) })),
})

const atualizacao = v.object({
  MatchID: texto,
  TierAfterUpdate: contagem,
  RankedRatingAfterUpdate: contagem,
  RankedRatingEarned: numero,
})
export type Atualizacao = v.InferOutput<typeof atualizacao>

const dano = v.object({ headshots: contagem, bodyshots: contagem, legshots: contagem, damage: contagem })
const numeros = v.object({
  kills: contagem,
  deaths: contagem,
  assists: contagem,
  score: contagem,
  roundsPlayed: contagem,
})

const detalhes = v.object({
  matchInfo: v.object({ matchId: texto, mapId: texto, gameStartMillis: numero, queueID: texto }),
  players: listaDe(v.object({ subject: cheio, teamId: texto, characterId: texto, stats: talvez(numeros) })),
  teams: listaOuVazia(v.object({ teamId: texto, won: sim, roundsWon: contagem })),
  roundResults: listaOuVazia(
    v.object({ playerStats: listaOuVazia(v.object({ subject: cheio, damage: listaOuVazia(dano) })) }),
  ),
})
export type Detalhes = v.InferOutput<typeof detalhes> & { id: string }

/** The questions about one player. None fails: what Riot doesn't answer is null. */
export function dadosDoJogador(shard: string, sessao: SessaoDaRiot, riotClientVersion: string) {
  const puuid = encodeURIComponent(sessao.puuid)
  const headers = {
    Authorization: `Bearer ${sessao.accessToken}`,
    'X-Riot-Entitlements-JWT': sessao.entitlements,
    'X-Riot-ClientPlatform': CLIENT_PLATFORM,
    'X-Riot-ClientVersion': riotClientVersion,
  }

  async function pedirPd<F extends v.GenericSchema>(caminho: string, forma: F, pedido?: RequestInit) {
    try {
      // A redirect would carry the entitlements token to wherever it points.
      const opcoes = { headers, redirect: 'error', signal: AbortSignal.timeout(PRAZO_MS), ...pedido } as const
      const resposta = await fetch(`https://pd.${shard}.${DOMINIO_DA_RIOT}${caminho}`, opcoes)
      return resposta.ok ? limpar(forma, await resposta.json()) : null
    } catch {
      // Not logged: the complaint about a malformed header quotes it.
      return null
    }
  }

  return {
    async temporadas(): Promise<Temporada[] | null> {
      const dito = await pedirPd(`/mmr/v1/players/${puuid}`, mmr)
      return dito && Object.values(dito.QueueSkills?.competitive?.SeasonalInfoBySeasonID ?? {})
    },
    async atualizacoes(): Promise<Atualizacao[] | null> {
      const caminho = `/mmr/v1/players/${puuid}/competitiveupdates?startIndex=0&endIndex=15&queue=competitive`
      return (await pedirPd(caminho, v.object({ Matches: listaOuVazia(atualizacao) })))?.Matches ?? null
    },
    async nivel(): Promise<number | null> {
      const forma = v.object({ Progress: v.object({ Level: contagem }) })
      return (await pedirPd(`/account-xp/v1/players/${puuid}`, forma))?.Progress.Level || null
    },
    async cartao(): Promise<string | null> {
      const forma = v.object({ Identity: v.object({ PlayerCardID: cheio }) })
      return (await pedirPd(`/personalization/v2/players/${puuid}/playerloadout`, forma))?.Identity.PlayerCardID ?? null
    },
    async riotId(): Promise<string | null> {
      const nomes = await pedirPd(
        '/name-service/v2/players',
        v.tuple([v.object({ GameName: cheio, TagLine: cheio })]),
        {
          method: 'PUT',
          headers: { ...headers, 'Content-Type': 'application/json' },
          body: JSON.stringify([sessao.puuid]),
          signal: AbortSignal.timeout(PRAZO_DO_NOME_MS),
        },
      )
      return nomes && `${nomes[0].GameName}#${nomes[0].TagLine}`
    },
    /** Newest first. A few may be missing; without most of those in the history it is no answer. */
    async partidas(): Promise<Detalhes[] | null> {
      const caminho = `/match-history/v1/history/${puuid}?startIndex=0&endIndex=${MAIS_PARTIDAS}`
      const historico = await pedirPd(caminho, v.object({ History: listaOuVazia(v.object({ MatchID: cheio })) }))
      if (!historico) return null
      const pedidas = historico.History.slice(0, MAIS_PARTIDAS).map(async ({ MatchID }) => {
        const partida = await pedirPd(`/match-details/v1/matches/${encodeURIComponent(MatchID)}`, detalhes)
        return partida ? [{ ...partida, id: partida.matchInfo.matchId || MatchID }] : []
      })
      const partidas = (await Promise.all(pedidas)).flat()
      return !pedidas.length || partidas.length > pedidas.length / 2 ? partidas : null
    },
  }
}
