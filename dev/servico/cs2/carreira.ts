/*
 * Turns a player's stored matches and linked game records into one career profile. perfilDe is the
 * entry: it averages the user's own performances through mediasDe, counts wins per map for the
 * ranks and gathers teammates through colegasEm. Nothing is stored here, and the result rests on
 * the matches coming newest first. A profile that is not public keeps its totals, ranks and
 * averages but loses its match list and teammates.
 */
import type { AtuacaoCs2, PartidaLeetify, PerfilCs2 } from '#comum/cs2/leetify.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'

/**
 * Results without an entry here, a draw or an absent one, become 'tie' in the match list.
 */
const DESFECHO: Record<string, string> = { vitoria: 'win', derrota: 'loss' }

const vitoriasEm = (partidas: PartidaLeetify[]) => partidas.filter(({ resultado }) => resultado === 'vitoria').length

/** Ratings and averages. A career's percentages go from 0 to 100, where a match's are fractions. */
function mediasDe(atuacoes: AtuacaoCs2[]): Pick<PerfilCs2, 'rating' | 'stats'> {
  // With no performance there is nothing to divide by, so both groups are left out instead of
  // being filled with NaN.
  if (!atuacoes.length) return {}
  // A field absent from a performance adds zero but still counts in the divisor: 0.4 and an absent
  // value, with vezes at 100, give 20 and not 40.
  const media = (campo: keyof AtuacaoCs2, vezes = 1) =>
    (vezes * atuacoes.reduce((soma, cru) => soma + (cru[campo] ?? 0), 0)) / atuacoes.length
  const [ct, tr, flashes] = [media('ct_leetify_rating'), media('t_leetify_rating'), media('flashbang_thrown')]
  return {
    rating: {
      aim: media('accuracy_enemy_spotted', 210),
      positioning: media('rounds_survived_percentage', 150),
      utility: flashes * 4,
      clutch: media('leetify_rating', 2),
      opening: tr / 2,
      ct_leetify: ct,
      t_leetify: tr,
    },
    stats: {
      preaim: media('preaim'),
      reaction_time_ms: media('reaction_time', 1000),
      accuracy_head: media('accuracy_head', 100),
      accuracy_enemy_spotted: media('accuracy_enemy_spotted', 100),
      spray_accuracy: media('spray_accuracy', 100),
      counter_strafing_good_shots_ratio: media('counter_strafing_shots_good_ratio', 100),
      ct_opening_duel_success_percentage: 50 + 150 * ct,
      t_opening_duel_success_percentage: 36 + 150 * tr,
      ct_opening_aggression_success_rate: 40 + 150 * ct,
      t_opening_aggression_success_rate: 30 + 150 * tr,
      trade_kills_success_percentage: media('trade_kills_success_percentage', 100),
      traded_deaths_success_percentage: media('traded_deaths_success_percentage', 100),
      flashbang_thrown: flashes,
      flashbang_hit_foe_per_flashbang: media('flashbang_hit_foe') / flashes,
      flashbang_hit_friend_per_flashbang: media('flashbang_hit_friend') / flashes,
      flashbang_hit_foe_avg_duration: media('flashbang_hit_foe_avg_duration'),
      he_foes_damage_avg: media('he_foes_damage_avg'),
      he_friends_damage_avg: media('he_friends_damage_avg'),
      utility_on_death_avg: media('utility_on_death_avg'),
      trade_kill_opportunities_per_round: media('trade_kill_opportunities_per_round'),
      dpr: media('dpr'),
    },
  }
}

function colegasEm(partidas: PartidaLeetify[]): PerfilCs2['recent_teammates'] {
  // The user is in meuTime too, marked by eu, and must not count as their own teammate.
  const outros = partidas.flatMap(({ meuTime }) => meuTime.filter(({ eu }) => !eu))
  // Players without a steam64 fall into one group. A group keeps the order of the matches, so
  // murel comes from the newest one.
  return [...Map.groupBy(outros, ({ steam64 = '' }) => steam64)]
    .map(([steam64_id, vezes]) => ({ steam64_id, recent_matches_count: vezes.length, murel: vezes[0]?.murel }))
    .sort((a, b) => b.recent_matches_count - a.recent_matches_count)
}

export function perfilDe(
  { steamName, leetify, rating, faceit, gc }: RegistrosDeJogo,
  partidas: PartidaLeetify[],
): PerfilCs2 {
  const { privacidade = 'public', bans = [], atrasado } = leetify ?? {}
  // A match without cru adds an empty list, which flatMap drops, so it does not pull the averages
  // down.
  const medias = mediasDe(partidas.flatMap(({ eu }) => eu?.cru ?? []))
  const visiveis = privacidade === 'public' ? partidas : []
  // The leetify rank needs both sides: 0.03 and 0.01 give 50 * 0.04 = 2, while an absent or zero
  // side is passed on as it is. A map's rank is 0 without wins, 8 + 2 * 3 = 14 with three, and
  // stops at 18 from the fifth.
  const { ct_leetify: ct, t_leetify: tr } = medias.rating ?? {}
  // The winrate stays a fraction from 0 to 1, and the last match in the list is the oldest, hence
  // first_match_date.
  return {
    name: steamName,
    winrate: partidas.length ? vitoriasEm(partidas) / partidas.length : undefined,
    total_matches: partidas.length,
    first_match_date: partidas.at(-1)?.fim,
    atrasado,
    privacy_mode: privacidade,
    bans,
    ranks: {
      premier: rating,
      faceit: faceit?.nivel,
      faceit_elo: faceit?.elo,
      gc: gc?.nivel,
      leetify: ct && tr && 50 * (ct + tr),
      competitive: [...Map.groupBy(partidas, ({ mapa = '' }) => mapa)].map(([map_name, nele]) => ({
        map_name,
        rank: vitoriasEm(nele) && Math.min(18, 8 + 2 * vitoriasEm(nele)),
      })),
    },
    ...medias,
    recent_teammates: colegasEm(visiveis),
    recent_matches: visiveis.map(({ id = '', fim, resultado = '', mapa, placar, eu }) => ({
      id,
      finished_at: fim,
      outcome: DESFECHO[resultado] ?? 'tie',
      map_name: mapa,
      score: placar ? [placar.meu, placar.deles] : [],
      leetify_rating: eu?.cru?.leetify_rating,
    })),
  }
}
