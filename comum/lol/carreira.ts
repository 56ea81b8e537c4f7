// What the service works out from finished matches. A list that an answer lacks counts as empty.
import type { Elo } from '../tipos/ranques.ts'
import type { Rota } from './rotas.ts'

export interface Placar {
  abates: number
  mortes: number
  assistencias: number
}

interface Resultado extends Placar {
  venceu: boolean
  campeaoId: number
  campeao: string
}

export interface Analise {
  remake?: boolean
  /** There when the grade's reference is by lane and rank. */
  tier?: string | undefined
  letra?: string | undefined
  /** 0 to 100. */
  nota: number
  eu: Resultado & { rota?: Rota; cs: number; dano: number; visao: number; itens?: number[] }
  partida: { nomeFila: string; duracaoS: number; inicio: number }
  metricas: { kda: number; csMin: number; parteDoDano: number; visaoMin: number; kp: number }
  destaque?: string | undefined
  dicas?: string[]
  oponente?: { campeao: string } | undefined
  /** The lead over the lane opponent. */
  tempo?: { minuto: number; difOuro?: number | null; difCs?: number | null; difXp?: number | null }[]
  momentos?: { minuto: string; texto: string; tipo: string; em: number }[]
}

export interface RespostaDaAnalise {
  status?: string
  analise?: Analise
}

export type Medias = Record<'nota' | 'csMin' | 'kda', number>

export interface Historico {
  partidas: number
  vitorias: number
  media?: Medias
  /** The change over the recent matches. */
  tendencia?: Partial<Medias>
  ultimas?: (Resultado & { id: string; nomeFila: string; inicio: number; letra?: string | undefined })[]
}

export interface RespostaDoHistorico {
  vinculado?: boolean
  historico?: Historico | null
}

export interface GrupoLol {
  duplas?: { nomes: string[]; exibicoes?: string[]; taxa: number; partidas: number }[]
}

export interface MetaPessoal {
  id: string
  nome: string
  principal: boolean
  atual: number
  meta: number
  /** High elo's value. */
  referencia?: number | null
  unidade: string
  /** Below 0 when less is better. */
  sentido: number
  situacao?: string | undefined
  batidas: number
  /** Newest first. */
  ultimas?: { valor: number; bateu: boolean }[]
}

export interface Foco {
  campeaoId: number
  rota: string
  campeao: string
  nomeRota: string
}

export interface Metas {
  status?: string
  minimo: number
  partidas: number
  metas?: MetaPessoal[]
  /** With `baseRota` the goals stand on all matches of the lane, not on the champion's. */
  foco?: Foco & { baseRota?: boolean; partidasBase: number }
  opcoes?: (Foco & { partidas: number })[]
  referencia?: { de: string; partidas: number } | null
  /** The service's collection of high-elo matches. */
  altoElo?: { motivo?: string; pausada?: boolean; partidas?: number }
  incompleto?: boolean
}

export interface RespostaDasMetas {
  vinculado?: boolean
  erro?: string
  metas?: Metas
}

export interface Carreira extends Placar {
  taxa: number
  partidas: number
  vitorias: number
  derrotas: number
  sequencia?: { quantas: number; venceu: boolean } | null
  kda: number
  kp: number
  csMin: number
  duracaoMin: number
  danoMin: number
  visaoMin: number
  ouroMin: number
}

export interface PartidaRecente extends Omit<Resultado, 'campeaoId'> {
  id: string
  remake?: boolean | undefined
  fila: string
  csMin: number
  danoMin: number
  duracaoS: number
  quando?: number
}

export interface PerfilLol {
  partidas?: number
  /** Riot asked the service to wait, so the newest matches are missing. */
  incompleto?: boolean
  carreira: Carreira
  elo?: Elo | undefined
  rotas?: { rota: string; partidas: number; vitorias: number }[]
  campeoes?: { campeaoId: number; campeao: string; taxa: number; partidas: number; kda: number; csMin: number }[]
  colegas?: { puuid: string; riotId?: string; partidas: number; taxa: number; murel?: { nome: string } | undefined }[]
  recentes?: PartidaRecente[]
}

export interface PerfilDeCarreiraLol {
  vinculado?: boolean
  riotId?: string
  perfil?: PerfilLol | null
}
