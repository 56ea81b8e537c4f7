// Riot's player data. Every player has the same career, Platinum 2 and once Diamond 1, but for one who has none.
import type { IncomingMessage } from 'node:http'
import { json } from 'node:stream/consumers'
import { registroDoJson } from '#comum/json.ts'
import { responderJson } from '../respostas.ts'
import type { Site } from '../site.ts'
import { AGENTES, MAPAS } from './api.ts'

export const NOVATO = 'Novato#BR1'
/**
 * The tier now, the highest one with wins, and the rating now, from which the older ratings are
 * reckoned back.
 */
const [TIER, PICO, RR] = [16, 18, 47]
/**
 * Starts are counted back from the moment of the request: match 0 began 5 hours ago and match 4
 * began 25 hours ago.
 */
const ENTRE_PARTIDAS_MS = 5 * 3_600_000

/** Rounds won and lost, kills, deaths, assists, and the rating that it gave; newest first. */
const PARTIDAS = [
  [13, 11, 21, 15, 6, 18],
  [9, 13, 14, 17, 4, -15],
  [13, 5, 19, 8, 9, 24],
  [14, 14, 22, 20, 7, 0],
  [13, 8, 16, 13, 11, 17],
] as const

/** What the Riot Client hands out for a player. */
export const tokensDe = (puuid: string) => ({ accessToken: `acesso.${puuid}`, token: `direitos.${puuid}` })

/**
 * Tells match `i` with this player on Blue and a rival on Red, who shares the same stats but for
 * his kills. The player's agent id is in capitals, unlike in `AGENTES`, so a reader has to compare
 * the two without regard to case. A 14 to 14 match has no winner, as both comparisons are strict.
 */
function detalhesDe(puuid: string, i: number) {
  const partida = PARTIDAS[i]
  if (!partida) return undefined
  const [ganhos, perdidos, kills, deaths, assists] = partida
  const roundsPlayed = ganhos + perdidos
  const stats = { kills, deaths, assists, score: kills * 260 + assists * 40, roundsPlayed }
  // Odd rounds give a headshot. In match 0 the player has damage in rounds 0 to 20, which makes 10
  // headshots and 42 body shots.
  const tiro = (round: number) => ({ headshots: round % 2, bodyshots: 2, legshots: 0, damage: 160 })
  return {
    matchInfo: {
      matchId: `partida-${i}`,
      mapId: MAPAS[i % MAPAS.length]?.mapUrl,
      gameStartMillis: Date.now() - (i + 1) * ENTRE_PARTIDAS_MS,
      queueID: 'competitive',
    },
    players: [
      { subject: 'rival', teamId: 'Red', characterId: AGENTES[1]?.uuid, stats: { ...stats, kills: 3 } },
      { subject: puuid, teamId: 'Blue', characterId: AGENTES[i % AGENTES.length]?.uuid.toUpperCase(), stats },
    ],
    teams: [
      { teamId: 'Red', won: perdidos > ganhos, roundsWon: perdidos },
      { teamId: 'Blue', won: ganhos > perdidos, roundsWon: ganhos },
    ],
    roundResults: Array.from({ length: roundsPlayed }, (_, round) => ({
      playerStats: [
        { subject: 'rival', damage: [tiro(1)] },
        { subject: puuid, damage: round < kills ? [tiro(round)] : [] },
      ],
    })),
  }
}

/** Here a puuid is only the Riot ID in other letters. */
const riotIdDe = (puuid: string) => Buffer.from(puuid, 'base64url').toString()

function dadosDe(puuid: string): Record<string, unknown> {
  // Each rating is the present one less what the newer matches gave: 47, then 47 - 18 = 29, 29 +
  // 15 = 44, 44 - 24 = 20, and 20 again after the draw.
  const Matches = (riotIdDe(puuid) === NOVATO ? [] : PARTIDAS).map((partida, i) => ({
    MatchID: `partida-${i}`,
    TierAfterUpdate: TIER,
    RankedRatingAfterUpdate: PARTIDAS.slice(0, i).reduce((rr, depois) => rr - depois[5], RR),
    RankedRatingEarned: partida[5],
  }))
  // The past season ended at 17 but has two wins at 18, so the peak shows only in `WinsByTier`,
  // which is null for the current season.
  const SeasonalInfoBySeasonID = {
    passada: { CompetitiveTier: PICO - 1, RankedRating: 71, WinsByTier: { [PICO - 1]: 12, [PICO]: 2 } },
    atual: { CompetitiveTier: TIER, RankedRating: RR, WinsByTier: null },
  }
  const competitive = { SeasonalInfoBySeasonID: Matches.length ? SeasonalInfoBySeasonID : null }
  // The keys hold the asker's own puuid, so a question about someone else finds nothing and
  // becomes a 404. Match details are there even for the newcomer, whose history is empty.
  return {
    [`/mmr/v1/players/${puuid}`]: { QueueSkills: { competitive } },
    [`/mmr/v1/players/${puuid}/competitiveupdates?startIndex=0&endIndex=15&queue=competitive`]: { Matches },
    [`/account-xp/v1/players/${puuid}`]: { Progress: { Level: 134 } },
    [`/personalization/v2/players/${puuid}/playerloadout`]: { Identity: { PlayerCardID: 'cartao-1' } },
    [`/match-history/v1/history/${puuid}?startIndex=0&endIndex=8`]: { History: Matches },
    ...Object.fromEntries(PARTIDAS.map((_, i) => [`/match-details/v1/matches/partida-${i}`, detalhesDe(puuid, i)])),
  }
}

/** The player whose tokens these are, if all four headers are in order. */
function quemPede({ headers }: IncomingMessage): string | undefined {
  // The header reads `Bearer acesso.<puuid>`, and base64url has no dot, so the second piece is the
  // whole puuid.
  const puuid = headers.authorization?.split('.')[1] ?? ''
  const { accessToken, token } = tokensDe(puuid)
  const plataforma = registroDoJson(Buffer.from(String(headers['x-riot-clientplatform']), 'base64').toString())
  // Both tokens are rebuilt from that one puuid, so a pair from two different players fails.
  const emOrdem =
    headers.authorization === `Bearer ${accessToken}` &&
    headers['x-riot-entitlements-jwt'] === token &&
    plataforma['platformType'] === 'PC' &&
    String(headers['x-riot-clientversion']).startsWith('release-')
  return emOrdem ? puuid : undefined
}

export const dadosDaRiot: Site = async ({ pathname, search }, resposta, pedido) => {
  const puuid = quemPede(pedido)
  // An empty puuid is refused here too, though its tokens could agree with each other.
  if (!puuid) return resposta.writeHead(400).end('{"errorCode":"BAD_CLAIMS"}')
  if (pedido.method !== 'PUT') return responderJson(resposta, dadosDe(puuid)[pathname + search])
  // A body that isn't JSON becomes null and ends in a 404 below, while an empty array is truthy
  // and gets a 200 with no names.
  const pedidos = await json(pedido).catch(() => null)
  // The puuid of `Novato#BR1` gives `Novato` as the name and `BR1` as the tag.
  const nomeDe = (outro: string) => {
    const [GameName, TagLine] = riotIdDe(outro).split('#')
    return { GameName, TagLine }
  }
  responderJson(resposta, pathname === '/name-service/v2/players' && Array.isArray(pedidos) && pedidos.map(nomeDe))
}
