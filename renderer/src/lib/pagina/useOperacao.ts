import { useCallback, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'

/** One thing at a time on a screen: whether it runs, and what went wrong, in words to show. */
export function useOperacao() {
  const [ocupado, setOcupado] = useState(false)
  const [erro, setErro] = useState('')

  /** Answers whether the operation succeeded. */
  const fazer = useCallback(async (operacao: () => Promise<unknown>): Promise<boolean> => {
    setOcupado(true)
    setErro('')
    try {
      await operacao()
      return true
    } catch (falha) {
      setErro(textoDaFalha(falha))
      return false
    } finally {
      setOcupado(false)
    }
  }, [])

  return { ocupado, erro, setErro, fazer }
}
