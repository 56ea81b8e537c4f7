// What the privileged process hands the panel over the game.

export const BLOCOS = ['duelo', 'times', 'rotas'] as const
export type BlocoDoPainel = (typeof BLOCOS)[number]

export interface LayoutPainelLol {
  blocos: BlocoDoPainel[]
  ocultos: BlocoDoPainel[]
  escala: number
  largura: number
}

export type MudancaDeLayout = Partial<Omit<LayoutPainelLol, 'largura'>> & { padrao?: boolean }

export interface PrefsPainelLol extends Partial<LayoutPainelLol> {
  ativo: boolean
  x?: number
  y?: number
}

export const ESPACOS_DE_ITEM = 7

export interface Cartao {
  campeao: string
  icone: string | null
  nome: string | null
  /** As the game names it. */
  rota: string | null
  nivel: number
  abates: number
  mortes: number
  assistencias: number
  cs: number
  csMin: number
  /** What the items held cost; null without a catalogue. */
  ouro: number | null
  completos: number
  itens: { id: number; icone: string | null }[]
  morto: boolean
  voltaEm: number
  eu: boolean
}

/** Above 0 is an advantage in every field, `mortes` included. */
export type Diferenca = Pick<Cartao, 'ouro' | 'cs' | 'nivel' | 'abates' | 'mortes' | 'completos'>

export interface Objetivos {
  torres: number
  inibidores: number
  /** Their types, in the order taken. */
  dragoes: string[]
  arautos: number
  vastilarvas: number
  baroes: number
  atakhan: number
}

export interface Somas extends Objetivos {
  lado: 'azul' | 'vermelho'
  abates: number
  ouro: number | null
  cs: number
  nivelMedio: number
  mortosAgora: number
}

export interface Duelo {
  rota: string | null
  nome: string | null
  diff: Diferenca
}

export interface ModeloPainelLol {
  tempo: number
  modo: string | null
  semPrecos: boolean
  eu: Cartao | null
  oponente: Cartao | null
  rota: Duelo | null
  rotas: (Duelo & { aliado: Cartao; inimigo: Cartao })[]
  times: {
    nos: Somas
    eles: Somas
    diff: { ouro: number | null; abates: number; torres: number; cs: number; dragoes: number }
  }
  /** The latest read failed: these are the numbers of the one before. */
  atrasado?: boolean
}

export interface EstadoPainelLol {
  estado: ModeloPainelLol | null
  editando: boolean
  /** `estado` is the sample match's. */
  exemplo: boolean
  layout: LayoutPainelLol
}
