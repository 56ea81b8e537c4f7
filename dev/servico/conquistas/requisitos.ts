import { NOME_DO_TIER, TIERS_VALORANT } from '#comum/ranques.ts'
import type { Parte } from '#comum/tipos/conquistas.ts'
import type { RegistrosDeJogo } from '../jogos/registros.ts'

/** Where hours are counted: in the app, and in these games. */
export const COM_HORAS = ['murel', 'cs2', 'lol', 'valorant', 'robrun'] as const
export type ComHoras = (typeof COM_HORAS)[number]

/** All that an achievement can ask of somebody. */
export interface Fatos extends RegistrosDeJogo {
  horas: Record<ComHoras, number>
  daEquipe: boolean
  /** BEYOND achievements held in the games. */
  beyonds: number
}

/** A requirement as the app shows it, and how much of it is done, from 0 to 1. */
export type Medido = Parte & { ok: boolean; feito: number }
export type Requisito = (fatos: Fatos) => Medido

const aoMenos = (chave: string, atual: number, alvo: number, mais?: Omit<Parte, 'chave' | 'ok'>): Medido => ({
  chave,
  atual: Math.floor(atual),
  alvo,
  ok: atual >= alvo,
  feito: Math.min(1, atual / alvo),
  ...mais,
})

/** On a leaderboard less is better, and 0 is no place at all. */
const entreOs = (chave: string, atual: number, alvo: number): Medido => ({
  chave,
  atual,
  alvo,
  ok: atual > 0 && atual <= alvo,
  feito: atual ? Math.min(1, alvo / atual) : 0,
})

const DE_QUE = { cs2: 'de CS2', lol: 'de LoL', valorant: 'de Valorant' }
const CHALLENGERS_DA_FACEIT = 1000

const degrauNoLol = (tier = '') => [...NOME_DO_TIER.keys()].indexOf(tier) + 1
const degrauNoValorant = (tier = '') => TIERS_VALORANT.findIndex(({ id }) => id === tier) + 1

/** What can be asked, by the key that the app knows it by. */
export const PEDIR = {
  murel: (alvo: number) => (f) => aoMenos('murel', f.horas.murel, alvo, { unidade: 'h', rotulo: 'no Murel' }),
  jogo: (jogo: keyof typeof DE_QUE, alvo: number) => (f) =>
    aoMenos('jogo', f.horas[jogo], alvo, { unidade: 'h', rotulo: DE_QUE[jogo] }),
  rating: (alvo: number) => (f) => aoMenos('rating', f.rating ?? 0, alvo, { rotulo: 'de Rating' }),
  rank: (tier: string) => (f) =>
    aoMenos('rank', degrauNoLol(f.elo?.soloq?.tier), degrauNoLol(tier), { alvoNome: NOME_DO_TIER.get(tier) }),
  gc_nivel: (alvo: number) => (f) => aoMenos('gc_nivel', f.gc ? Math.max(1, f.gc.nivel) : 0, alvo),
  gc_top: (alvo: number) => (f) => entreOs('gc_top', f.gc?.posicao ?? 0, alvo),
  faceit_nivel: (alvo: number) => (f) => aoMenos('faceit_nivel', f.faceit?.nivel ?? 0, alvo),
  faceit_elo: (alvo: number) => (f) => aoMenos('faceit_elo', f.faceit?.elo ?? 0, alvo),
  faceit_challenger: () => (f) => entreOs('faceit_challenger', f.faceit?.posicao ?? 0, CHALLENGERS_DA_FACEIT),
  val_rank: (tier: string) => (f) =>
    aoMenos('val_rank', degrauNoValorant(f.valorant?.tier), degrauNoValorant(tier), {
      alvoNome: TIERS_VALORANT.find(({ id }) => id === tier)?.nome,
      semFonte: !f.valorant,
    }),
  val_top: (alvo: number) => (f) => entreOs('val_top', f.valorant?.posicao ?? 0, alvo),
  equipe: () => (f) => aoMenos('equipe', Number(f.daEquipe), 1),
  beyond: (alvo: number) => (f) => aoMenos('beyond', f.beyonds, alvo),
} satisfies Record<string, (...alvo: never[]) => Requisito>

export const mantido = (dias: number, alvo: number): Medido =>
  aoMenos('manter', dias, alvo, { unidade: 'dias', rotulo: 'mantendo o elo' })
