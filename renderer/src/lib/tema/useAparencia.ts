import { useEffect, useLayoutEffect } from 'react'
import { aplicarTema } from './aplicar.ts'
import { aplicarFundo, normalizarFundo, urlDoFundoSalvo } from './fundo.ts'
import { TEMA_PADRAO } from './temas.ts'

/** Every control would glide to its new colour, and the page be styled and drawn anew for each step. */
function pararTransicoes() {
  for (const animacao of document.getAnimations()) if (animacao instanceof CSSTransition) animacao.finish()
}

/** Dresses the page as the configuration says, from the first moment and on every change. */
export function useAparencia(tema: string | undefined, fundo: unknown): void {
  const { tipo, escuro } = normalizarFundo(fundo)

  // Before anything is painted, so that no screen is ever seen in the theme before.
  useLayoutEffect(() => {
    aplicarTema(tema ?? TEMA_PADRAO)
    // A frame later, so that the first one in the new look doesn't wait for it.
    let quadro = requestAnimationFrame(() => {
      quadro = requestAnimationFrame(pararTransicoes)
    })
    return () => cancelAnimationFrame(quadro)
  }, [tema])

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
