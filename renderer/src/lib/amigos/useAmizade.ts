import { useConversas } from './useConversas.ts'
import { usePrivado } from './usePrivado.ts'

/** What a card or a menu offers about somebody: only a friend can be written to. */
export function useAmizade(conta: string) {
  const amizade = usePrivado((p) => p.relacao(conta))
  const { abrirDm, fazerAmizade } = useConversas()
  return {
    amizade,
    onAmizade: () => fazerAmizade(conta),
    onMessage: amizade === 'amigo' ? () => abrirDm(conta) : undefined,
  }
}
