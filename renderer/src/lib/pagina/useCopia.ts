import { useEffect, useState } from 'react'
import { murelApp } from '../../ponte.ts'

/**
 * Copies a text, and answers whether it could; for `valeMs` afterwards, or for good without it, `dito` has the words for
 * its button.
 */
export function useCopia(valeMs?: number) {
  const [copia, setCopia] = useState<{ deu: boolean }>()

  useEffect(() => {
    if (!copia || !valeMs) return
    const relogio = setTimeout(setCopia, valeMs, undefined)
    return () => clearTimeout(relogio)
  }, [copia, valeMs])

  return {
    copiado: Boolean(copia?.deu),
    dito: copia && (copia.deu ? 'Copiado!' : 'Não consegui copiar'),
    async copiar(texto: string): Promise<boolean> {
      const deu = (await murelApp.copiar(texto).catch(() => false)) !== false
      setCopia({ deu })
      return deu
    },
  }
}
