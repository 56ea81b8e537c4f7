import { BLOCOS, type BlocoDoPainel, type LayoutPainelLol } from '#comum/lol/painel.ts'
import { umaCasa } from '#comum/numeros.ts'

const LARGURA_PAINEL = 620
export const LARGURA_MIN = 340
export const LARGURA_MAX = 960
const ESCALA_MIN = 0.8
const ESCALA_MAX = 1.4

export const entre = (menor: number, valor: number, maior: number): number => Math.min(maior, Math.max(menor, valor))

const conhecidos = (lista: unknown): BlocoDoPainel[] =>
  Array.isArray(lista) ? [...new Set(lista.filter((id) => BLOCOS.includes(id)))] : []

/** A layout that can be drawn, out of whatever was saved or asked for. */
export function normalizarLayout(pedido: Partial<Record<keyof LayoutPainelLol, unknown>> = {}): LayoutPainelLol {
  const ocultos = conhecidos(pedido.ocultos)
  return {
    blocos: [...new Set([...conhecidos(pedido.blocos), ...BLOCOS])],
    ocultos: ocultos.length < BLOCOS.length ? ocultos : [],
    escala: umaCasa(entre(ESCALA_MIN, Number(pedido.escala) || 1, ESCALA_MAX)),
    largura: Math.round(entre(LARGURA_MIN, Number(pedido.largura) || LARGURA_PAINEL, LARGURA_MAX)),
  }
}
