import { useCallback, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'

export type Ocupacao = readonly [ocupado: boolean, setOcupado: (ocupado: boolean) => void]

/**
 * One thing at a time on a screen: whether it runs, and what went wrong, in words to show. Parts of a screen that show
 * their failures apart share their `ocupacao`.
 */
export function useOperacao(ocupacao?: Ocupacao) {
  const propria = useState(false)
  const [ocupado, setOcupado] = ocupacao ?? propria
  const [erro, setErro] = useState('')

  /**
   * Answers whether the operation succeeded. `reler` loads what it changes, also after a failure: the answer alone may
   * have been lost.
   */
  const fazer = useCallback(
    async (operacao: () => Promise<unknown>, reler?: () => unknown): Promise<boolean> => {
      setOcupado(true)
      setErro('')
      try {
        await operacao()
        return true
      } catch (falha) {
        setErro(textoDaFalha(falha))
        return false
      } finally {
        await reler?.()
        setOcupado(false)
      }
    },
    [setOcupado],
  )

  return { ocupado, erro, setErro, fazer }
}
