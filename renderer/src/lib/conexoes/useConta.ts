import { useState } from 'react'
import { useCarga } from '../pagina/useCarga.ts'
import { useVinculo } from './useVinculo.ts'

/** An account that is read once, when its card appears; from then on it is what the card's own actions answer. */
export function useConta<T>(ler: () => Promise<T>) {
  const { dado, falha } = useCarga(ler)
  const [mudada, setConta] = useState<T>()
  const { mensagem, ocupado, fazer } = useVinculo()
  return { conta: mudada ?? dado, setConta, ocupado, fazer, mensagem: falha ? { ok: false, text: falha } : mensagem }
}
