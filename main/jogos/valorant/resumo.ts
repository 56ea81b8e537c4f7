// From Riot's records to the profile's numbers.
import type { PartidaValorantLocal, PerfilValorant } from '#comum/tipos/valorant.ts'
import type { Catalogo } from './catalogo.ts'
import type { Atualizacao, Detalhes, Temporada } from './riot.ts'

/** The numbers below it mean "unranked". */
const PRIMEIRO_TIER = 3

export function ranqueDe(
  atualizacoes: Atualizacao[],
  temporadas: Temporada[],
): Pick<PerfilValorant, 'numero' | 'rr' | 'pico'> {
  const conhecidos = [
    ...atualizacoes.map((a) => ({ tier: a.TierAfterUpdate, rr: a.RankedRatingAfterUpdate })),
    ...temporadas.map((t) => ({ tier: t.CompetitiveTier, rr: t.RankedRating })),
  ]
  const { tier = 0, rr = 0 } = conhecidos.find(({ tier }) => tier > 0) ?? {}
  const vistos = temporadas.flatMap((t) => [t.CompetitiveTier, ...Object.keys(t.WinsByTier ?? {}).map(Number)])
  const pico = Math.max(0, ...vistos.filter(Number.isFinite))
  return { numero: tier >= PRIMEIRO_TIER ? tier : null, rr, pico: pico >= PRIMEIRO_TIER ? { numero: pico } : null }
}

/** Rounded; null when there was nothing to share out. */
const media = (total: number, por: number) => (total ? Math.round(total / por) : null)

function tirosDe(puuid: string, { roundResults }: Detalhes) {
  const soma = { cabeca: 0, acertos: 0, dano: 0 }
  for (const { playerStats } of roundResults) {
    for (const tiro of playerStats.find(({ subject }) => subject === puuid)?.damage ?? []) {
      soma.cabeca += tiro.headshots
      soma.acertos += tiro.headshots + tiro.bodyshots + tiro.legshots
      soma.dano += tiro.damage
    }
  }
  return soma
}

interface Leitura {
  puuid: string
  catalogo: Catalogo
  atualizacoes: Atualizacao[]
  agora: number
}

/** A match as the player had it; null for one that has no numbers of theirs. */
export function partidaDe(detalhes: Detalhes, leitura: Leitura): PartidaValorantLocal | null {
  const { id, matchInfo, players, teams } = detalhes
  const { puuid, catalogo, atualizacoes, agora } = leitura
  const eu = players.find(({ subject }) => subject === puuid)
  if (!eu?.stats) return null
  const { kills, deaths, assists, score, roundsPlayed } = eu.stats
  const meu = teams.find(({ teamId }) => teamId === eu.teamId)
  const deles = teams.find(({ teamId }) => teamId !== eu.teamId)
  const [ganhos, perdidos] = [meu?.roundsWon ?? 0, deles?.roundsWon ?? 0]
  const rounds = roundsPlayed || ganhos + perdidos || 1
  const tiros = tirosDe(puuid, detalhes)
  const agente = catalogo.agentes.get(eu.characterId?.toLowerCase() ?? '')
  const mapa = catalogo.mapas.get(matchInfo.mapId?.toLowerCase() ?? '')
  return {
    id,
    quando: matchInfo.gameStartMillis || agora,
    fila: matchInfo.queueID === 'competitive' ? 'Competitivo' : matchInfo.queueID || 'Partida',
    agenteUuid: eu.characterId ?? null,
    agente: agente?.nome || 'Agente',
    funcao: agente?.funcao ?? null,
    agenteIcone: agente?.icone ?? null,
    mapaUrl: matchInfo.mapId ?? null,
    mapa: mapa?.nome || 'Mapa',
    mapaIcone: mapa?.icone ?? null,
    vitoria: Boolean(meu?.won),
    empate: !meu?.won && !deles?.won && ganhos === perdidos,
    placar: `${ganhos}–${perdidos}`,
    abates: kills,
    mortes: deaths,
    assistencias: assists,
    acs: media(score, rounds),
    adr: media(tiros.dano, rounds),
    hs: tiros.acertos ? Math.round((100 * tiros.cabeca) / tiros.acertos) : null,
    rrMudanca: atualizacoes.find(({ MatchID }) => MatchID === id)?.RankedRatingEarned ?? null,
  }
}
