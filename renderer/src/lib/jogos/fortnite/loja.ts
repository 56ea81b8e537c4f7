import type { Colecao, ItemDoFortnite } from '#comum/tipos/fortnite.ts'
import { semAcento } from '../../pagina/busca.ts'

const COR_DA_RARIDADE = new Map<string | undefined, string>([
  ['uncommon', '#6cc04a'],
  ['rare', '#3fa3f0'],
  ['epic', '#b665ef'],
  ['legendary', '#ef9a3c'],
  ['mythic', '#f2cd4c'],
  ['icon', '#45cfd8'],
  ['dc', '#4c7df0'],
  ['marvel', '#e5483d'],
  ['starwars', '#d8d8d8'],
  ['gaminglegends', '#7d68e6'],
  ['dark', '#a04de0'],
  ['shadow', '#a04de0'],
  ['frozen', '#9fd3f5'],
  ['lava', '#f06a3c'],
])

export const corDoItem = (item: ItemDoFortnite | undefined): string =>
  COR_DA_RARIDADE.get(item?.raridade) ?? 'var(--accent)'

/** In percent; null for an item at its full price. */
export const descontoDe = ({ preco, precoCheio }: ItemDoFortnite): number | null =>
  precoCheio > preco ? Math.round((1 - preco / precoCheio) * 100) : null

/** The shop's day is UTC's, wherever the user is. */
export function diaDaLoja(data: string | undefined): string {
  const momento = new Date(data ?? '')
  if (Number.isNaN(momento.getTime())) return ''
  return momento.toLocaleDateString('pt-BR', { day: 'numeric', month: 'long', timeZone: 'UTC' })
}

export const totalDeItens = (secoes: readonly Colecao[]): number =>
  secoes.reduce((soma, { itens }) => soma + itens.length, 0)

/** What the picker offers: all collections at once (`nome` null), or one. */
export interface Opcao {
  nome: string | null
  itens: number
  /** Lends its picture and its colour. */
  primeiro?: ItemDoFortnite | undefined
}

/** Collections of one name are chosen together, and so are one option. */
export const opcoesDe = (secoes: readonly Colecao[]): Opcao[] => [
  { nome: null, itens: totalDeItens(secoes) },
  ...Array.from(
    Map.groupBy(secoes, ({ nome }) => nome),
    ([nome, iguais]) => ({ nome, itens: totalDeItens(iguais), primeiro: iguais[0]?.itens[0] }),
  ),
]

export function buscarOpcoes(opcoes: readonly Opcao[], busca: string): readonly Opcao[] {
  const termo = semAcento(busca.trim())
  return termo ? opcoes.filter(({ nome }) => nome !== null && semAcento(nome).includes(termo)) : opcoes
}
