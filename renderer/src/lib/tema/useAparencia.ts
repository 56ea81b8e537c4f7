import { useEffect } from 'react'
import { aplicarTema } from './aplicar.ts'
import { aplicarFundo, normalizarFundo, urlDoFundoSalvo } from './fundo.ts'
import { TEMA_PADRAO } from './temas.ts'

/** Dresses the page as the configuration says, from the first moment and on every change. */
export function useAparencia(tema: string | undefined, fundo: unknown): void {
  const { tipo, escuro } = normalizarFundo(fundo)

  useEffect(() => aplicarTema(tema ?? TEMA_PADRAO), [tema])

  useEffect(() => {
    if (tipo !== 'proprio') {
      aplicarFundo({ tipo, escuro })
      return
    }
    let vale = true
    urlDoFundoSalvo()
      .catch(() => undefined)
      .then((url) => {
        if (vale) aplicarFundo({ tipo, escuro }, url)
      })
    return () => {
      vale = false
    }
  }, [tipo, escuro])
}
