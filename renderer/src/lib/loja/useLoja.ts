import { createContext, use } from 'react'
import type { ItemDoCatalogo } from '#comum/loja/catalogo.ts'
import type { EstadoDaLoja } from '#comum/loja/estado.ts'

export type AbaDaLoja = 'destaques' | 'planos' | 'efeitos' | 'nomes' | 'temas' | 'servidor' | 'mascote' | 'casa'

/** What the storefront shares with its tabs and the checkout. */
interface Vitrine {
  estado: EstadoDaLoja
  /** The service has told that state: without it no more than the user's plan is known. */
  conhecido: boolean
  /** Its first answer is still on the way. After a failure the shop sells all the same. */
  carregando: boolean
  servidorAtual: string
  /** The effect that the effects tab opens on. */
  inicial: string | undefined
  irPara: (aba: AbaDaLoja, efeito?: string) => void
  /** Opens the checkout; without it the cards sell nothing. */
  onComprar?: (item: ItemDoCatalogo, anual?: boolean) => void
  onAtualizarEstado: () => Promise<unknown>
}

export const LojaContext = createContext<Vitrine | null>(null)

export function useLoja(): Vitrine {
  const loja = use(LojaContext)
  if (!loja) throw new Error('Esta aba só existe dentro da Loja.')
  return loja
}
