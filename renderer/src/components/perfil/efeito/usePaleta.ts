import { useEffect, useMemo, useReducer } from 'react'
import type { Ficha } from '../../../lib/fx/ficha.ts'
import type { OrigemDaCor, Paleta } from '../../../lib/fx/paleta.ts'
import { misturarPaletas, paletaDoAvatar, paletaDoEfeito, paletaPronta } from '../../../lib/fx/paletaAvatar.ts'

/** The colours that the owner chose; the effect's own until the avatar has been read, or if it gives none. */
export function usePaleta(ficha: Ficha, origem: OrigemDaCor, avatar: string | null | undefined): Paleta {
  const [, reler] = useReducer((vez: number) => vez + 1, 0)
  const imagem = origem === 'efeito' ? null : avatar
  const doAvatar = imagem ? paletaPronta(imagem) : null
  const falta = doAvatar === undefined

  useEffect(() => {
    if (falta) paletaDoAvatar(imagem).then(reler)
  }, [falta, imagem])

  return useMemo(() => {
    const doEfeito = paletaDoEfeito(ficha)
    if (!doAvatar) return doEfeito
    return origem === 'mistura' ? misturarPaletas(doEfeito, doAvatar) : doAvatar
  }, [ficha, origem, doAvatar])
}
