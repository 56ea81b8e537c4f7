// What the service knows of the people in a match.
import type { Elo } from '../tipos/ranques.ts'

export interface EloDoColega {
  puuid: string
  nome?: string
  tag?: string
  elo?: Elo | null
}

/** Somebody's recent ranked matches. */
export interface Forma {
  erro?: string
  partidas?: number
  vitorias?: number
  derrotas?: number
  noCampeao?: { partidas: number; taxa: number }
  etiquetas?: { tipo: string; texto: string }[]
}

export interface JogadorDaRiot {
  puuid?: string | null
  championId: number
  riotId?: string | null
  aliado: boolean
  eu: boolean
  anonimo?: boolean
  elo?: Elo | null
  maestria?: { nunca?: boolean; pontos?: number } | null
  feiticos?: number[]
  runaPrincipal?: number | null
  arvores?: number[]
  selva?: boolean
  posicaoCrua?: string | null
}

export interface PartidaDaRiot {
  /** Seconds. */
  duracao?: number
  jogadores?: JogadorDaRiot[]
}

export interface RespostaDaPartida {
  partida: PartidaDaRiot | null
  vinculado?: boolean
  erro?: string
}
