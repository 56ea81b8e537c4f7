// What the service knows of the current patch.
import type { Rota } from './rotas.ts'

export interface Figura {
  nome: string
  icone: string
}

export interface ItemDoPatch extends Figura {
  preco: number
  /** Cuts the enemy's healing. */
  grievous?: boolean
  perfil?: 'tanque' | 'fisico' | 'magico'
  /** The threat signals that it answers. */
  contra?: string[]
}

export interface CampeaoDoPatch {
  /** The same text that the live game gives. */
  nome: string
  dano: 'kPhysical' | 'kMagic' | 'kMixed'
  cura?: boolean
  /** Crowd control, toughness and mobility, 0 to 3 each. */
  cc?: number
  dur?: number
  mob?: number
  papeis?: string[]
  arte?: string
}

export interface Tabela {
  pronto?: boolean
  itens: Record<number, ItemDoPatch>
  campeoes: Record<number, CampeaoDoPatch>
  runas: Record<number, Figura & { arvore: number }>
  estilos: Record<number, Figura>
  invocador: Record<number, Figura>
}

export interface Compra {
  ids: number[]
}

export interface Build {
  /** Percent. */
  vitorias?: number | null
  partidas?: number
  inicio?: Compra
  botas?: Compra
  nucleo?: Compra
  finais?: Compra[]
  /** Some builds name their late items by slot, in place of `finais`. */
  quarto?: Compra[]
  quinto?: Compra[]
  sexto?: Compra[]
  runas?: { principaisIds?: number[]; secundariasIds?: number[]; modificadores?: number[] }
  feiticos?: number[]
  /** A letter for each level. */
  habilidades?: string[]
}

/** How likely each champion is to play each lane. */
export type ChancesDeRota = Record<number, Partial<Record<Rota, number>>>
