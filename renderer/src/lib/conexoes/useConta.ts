import { useCarga } from '../pagina/useCarga.ts'
import { useVinculo } from './useVinculo.ts'

/** An account that is read once, when its card appears; from then on it is what the card's own actions answer. */
export function useConta<T>(ler: () => Promise<T>) {
  const { dado: conta, falha, mostrar: setConta, recarregar } = useCarga(ler)
  const { mensagem, ocupado, fazer } = useVinculo(recarregar)
  return { conta, setConta, ocupado, fazer, mensagem: mensagem ?? (falha ? { ok: false, text: falha } : undefined) }
}
