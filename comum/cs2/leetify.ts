// Leetify's records, as the service passes them on.
import * as v from 'valibot'
import { cheio, contagem, finito, listaDe, marca, nomeCheio, numero, talvez, texto } from '../limpeza.ts'

const numeros = <const N extends string>(nomes: readonly N[]) => v.object(v.entriesFromList(nomes, numero))
const lista = <const F extends v.GenericSchema>(forma: F) => v.optional(v.fallback(listaDe(forma), []), [])
const conta = v.optional(contagem, 0)
/** Somebody who is on Murel too. */
const murel = talvez(v.object({ nome: nomeCheio }))

/** Percentages here go from 0 to 100. */
const carreira = numeros([
  'preaim',
  'reaction_time_ms',
  'accuracy_head',
  'accuracy_enemy_spotted',
  'spray_accuracy',
  'counter_strafing_good_shots_ratio',
  'ct_opening_duel_success_percentage',
  't_opening_duel_success_percentage',
  'ct_opening_aggression_success_rate',
  't_opening_aggression_success_rate',
  'trade_kills_success_percentage',
  'traded_deaths_success_percentage',
  'flashbang_thrown',
  'flashbang_hit_foe_per_flashbang',
  'flashbang_hit_friend_per_flashbang',
  'flashbang_hit_foe_avg_duration',
  'he_foes_damage_avg',
  'he_friends_damage_avg',
  'utility_on_death_avg',
  'trade_kill_opportunities_per_round',
  'dpr',
])

/** Percentages here are fractions, from 0 to 1, and `reaction_time` is in seconds. */
const atuacao = numeros([
  'leetify_rating',
  'ct_leetify_rating',
  't_leetify_rating',
  'total_kills',
  'total_deaths',
  'total_assists',
  'kd_ratio',
  'dpr',
  'total_damage',
  'rounds_survived',
  'rounds_count',
  'rounds_survived_percentage',
  'mvps',
  'multi2k',
  'multi3k',
  'multi4k',
  'multi5k',
  'preaim',
  'reaction_time',
  'accuracy_head',
  'accuracy_enemy_spotted',
  'spray_accuracy',
  'counter_strafing_shots_good_ratio',
  'trade_kills_success_percentage',
  'traded_deaths_success_percentage',
  'trade_kills_succeed',
  'trade_kill_attempts',
  'traded_deaths_succeed',
  'traded_death_attempts',
  'trade_kill_opportunities_per_round',
  'rounds_won',
  'rounds_lost',
  'flashbang_thrown',
  'flashbang_hit_foe',
  'flashbang_hit_foe_avg_duration',
  'flashbang_leading_to_kill',
  'flashbang_hit_friend',
  'flash_assist',
  'he_foes_damage_avg',
  'he_friends_damage_avg',
  'utility_on_death_avg',
  'he_thrown',
  'molotov_thrown',
  'smoke_thrown',
])

const perfil = v.object({
  name: texto,
  /** 0 to 1. */
  winrate: numero,
  total_matches: conta,
  first_match_date: texto,
  /** From a copy that is a few minutes old. */
  atrasado: marca,
  privacy_mode: texto,
  bans: lista(v.object({ platform: cheio, banned_since: texto })),
  ranks: talvez(
    v.object({
      ...numeros(['premier', 'faceit', 'faceit_elo', 'gc', 'renown', 'wingman', 'leetify']).entries,
      competitive: lista(v.object({ map_name: cheio, rank: finito })),
    }),
  ),
  rating: talvez(numeros(['aim', 'positioning', 'utility', 'clutch', 'opening', 'ct_leetify', 't_leetify'])),
  stats: talvez(carreira),
  recent_teammates: lista(v.object({ steam64_id: cheio, recent_matches_count: conta, murel })),
  /** Newest first. */
  recent_matches: lista(
    v.object({
      id: cheio,
      finished_at: texto,
      outcome: texto,
      map_name: texto,
      score: lista(finito),
      leetify_rating: numero,
    }),
  ),
})

export const perfilLeetify = v.object({ vinculada: marca, encontrado: marca, comChave: marca, perfil: talvez(perfil) })

const jogador = v.object({
  steam64: texto,
  nome: texto,
  murel,
  eu: marca,
  abates: conta,
  mortes: conta,
  assistencias: conta,
  adr: numero,
  /** 0 to 100. */
  hs: numero,
  nota: numero,
})

export const partidaLeetify = v.object({
  id: texto,
  resultado: texto,
  placar: talvez(v.object({ meu: conta, deles: conta })),
  mapa: texto,
  fonte: texto,
  fim: texto,
  /** The side that the user started on. */
  meuLado: texto,
  temBanido: marca,
  meuTime: lista(jogador),
  outroTime: lista(jogador),
  eu: talvez(v.object({ cru: talvez(atuacao) })),
})

export type PerfilLeetify = v.InferOutput<typeof perfilLeetify>
export type PerfilCs2 = v.InferOutput<typeof perfil>
export type CarreiraCs2 = v.InferOutput<typeof carreira>
export type PartidaLeetify = v.InferOutput<typeof partidaLeetify>
export type JogadorLeetify = v.InferOutput<typeof jogador>
export type AtuacaoCs2 = v.InferOutput<typeof atuacao>
