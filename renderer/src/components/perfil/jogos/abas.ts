import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import { COR_DO_VALORANT } from '../../../lib/jogos/valorant.ts'

/** The tabs that every card has. */
export const JOGOS = {
  cs2: { id: 'cs2', nome: 'CS2', marca: 'CS', cor: '#b6bfd4' },
  valorant: { id: 'valorant', nome: 'Valorant', marca: 'V', cor: COR_DO_VALORANT },
  lol: { id: 'lol', nome: 'LoL', marca: 'L', cor: '#c7af75' },
} as const

/** Those of linked games. */
export const EXTRAS = {
  pubg: { id: 'pubg', nome: 'PUBG', marca: 'P', cor: '#f2a900' },
  fortnite: { id: 'fortnite', nome: 'Fortnite', marca: 'F', cor: '#c9a8ff' },
  robrun: { id: 'robrun', nome: 'ROB RUN', marca: 'R', cor: '#35e08e' },
} as const

export type JogoExtra = keyof typeof EXTRAS
export type AbaDeJogo = keyof typeof JOGOS | JogoExtra

export const abasExtras = ({ contasJogo, jogoId }: PresenceUser) =>
  Object.values(EXTRAS).filter(({ id }) => contasJogo?.[id] || (id === 'robrun' && jogoId === id))
