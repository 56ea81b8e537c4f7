import type { useOperacao } from '../../../lib/pagina/useOperacao.ts'

/** What each way into a server gets from their dialog. */
export interface PropsDoPasso {
  operacao: ReturnType<typeof useOperacao>
  onFechar: () => void
  /** The user is in this server now. */
  onPronto: (id: string) => unknown
}
