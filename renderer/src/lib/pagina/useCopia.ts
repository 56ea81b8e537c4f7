import { useEffect, useState } from 'react'
import { murelApp } from '../../ponte.ts'

/** Copies a text; for `valeMs` afterwards, `dito` has the words for its button. */
export function useCopia(valeMs: number) {
  const [copia, setCopia] = useState<{ deu: boolean }>()

  useEffect(() => {
    if (!copia) return
    const relogio = setTimeout(setCopia, valeMs, undefined)
    return () => clearTimeout(relogio)
  }, [copia, valeMs])

  return {
    dito: copia && (copia.deu ? 'Copiado!' : 'Não consegui copiar'),
    copiar: async (texto: string) => setCopia({ deu: (await murelApp.copiar(texto).catch(() => false)) !== false }),
  }
}
