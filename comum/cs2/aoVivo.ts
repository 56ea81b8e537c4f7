import type { Registro } from '../json.ts'
import type { PostCs2, RelogioDoPost } from './post.ts'

export type Lado = 'CT' | 'TR'
export type Como = 'eliminação' | 'bomba' | 'desarme' | 'tempo' | 'reféns'
export type Momento = 'cedo' | 'meio' | 'tarde'

/** Gear worth this much, in the game's money, is a bought weapon. */
export const VALOR_DE_ARMADO = 2500

export const nomeDoMapa = (nome: string): string => nome.replace(/^(de|cs|ar)_/, '')

export interface RoundCs2 {
  round: number
  /** The side that won. */
  lado: Lado | null
  meu: boolean | null
  como: Como | null
}

export interface JogadorCs2 {
  nome: string | null
  vida: number | null
  colete: number
  capacete: boolean
  dinheiro: number | null
  equipado: number | null
  cego: number
  queimando: number
  abatesNoRound: number
  cabecaNoRound: number
  /** The game tells it only to observers. */
  danoNoRound: number | null
  arma: { nome: string; tipo: string | null; balas: number | null } | null
  abates: number
  assistencias: number
  mortes: number
  mvps: number
  pontos: number
  vivo: boolean
}

/** Sums over the finished rounds. */
interface Somas {
  rounds: number
  abates: number
  cabecas: number
  sobreviveu: number
  /** Rounds by their kills; 5 stands for five or more. */
  multi: Record<2 | 3 | 4 | 5, number>
  entrouArmado: number
  entrouSemArma: number
}

export interface RoundPendente {
  abates: number
  cabecas: number
  dano: number
  vivo: boolean
  morreuEm: Momento | null
  equipouAte: number
}

export interface AcumuladoCs2 extends Somas {
  /** With its prefix. */
  mapa: string | null
  dano: number
  /** Some post told of damage. */
  temDano: boolean
  roundVisto: number | null
  mortes: Record<Momento, number>
  pendente: RoundPendente
}

export interface ResumoCs2 extends Somas {
  /** Null, like `adr`, while the game tells no damage. */
  dano: number | null
  adr: number | null
  /** 0 to 1, like `sobrevivencia`. */
  hs: number
  sobrevivencia: number
  mortes: Record<Momento | 'total', number>
}

export interface EstadoCs2 {
  em: number
  aoVivo: boolean
  /** The last known of each section. */
  bruto: PostCs2
  jogo: {
    mapa: string
    modo: string | null
    fase: string | null
    /** The one being played while the map is live; else how many were. */
    round: number
    ct: number | null
    tr: number | null
  } | null
  placar: { meu: number | null; deles: number | null; meuLado: Lado | null }
  round: { fase: string | null; bomba: string | null; venceu: string | null } | null
  rounds: RoundCs2[]
  /** The user's side in each round that was seen, by its number. */
  lados: Record<number, Lado>
  relogio: RelogioDoPost | null
  bomba: Registro | null
  /** Null while the game shows somebody else, who is then `observando`. */
  eu: JogadorCs2 | null
  /** The user as the game last showed them. */
  euVisto: JogadorCs2 | null
  observando: string | null
  acumulado: AcumuladoCs2
  resumo: ResumoCs2 | null
}

export type InstalacaoCs2 =
  | { ok: true; arquivo: string }
  | { ok: false; motivo: 'sem-token' | 'cs2-nao-encontrado' | 'sem-permissao'; erro?: string }

export interface StatusCs2AoVivo {
  ligado: boolean
  porta: number
  aoVivo: boolean
  erro: string | null
  /** Posts with another key since the last accepted one. */
  recusados: number
  estado: EstadoCs2 | null

  // Answers to requests carry these; pushes don't.
  instalado?: boolean
  atualizado?: boolean
  pasta?: string | null
  instalacao?: InstalacaoCs2
}
