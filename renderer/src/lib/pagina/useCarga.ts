import { useCallback, useEffect, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'

/**
 * What a screen loads when it opens, and again whenever `versao` is another. A failure keeps what was loaded before; a
 * slow answer never replaces a newer one. Another `carregar` starts from nothing, so keep it the same function.
 * `recarregar` doesn't fail: it answers whether it worked.
 */
export function useCarga<T>(carregar: () => Promise<T>, versao = 0) {
  const [carga, setCarga] = useState<{ de: typeof carregar; dado?: T; falha: string }>()
  const ordem = useRef({ pedidos: 0, aplicado: 0 }).current

  const recarregar = useCallback(async (): Promise<boolean> => {
    const este = ++ordem.pedidos
    const resultado = await carregar().then(
      (dado) => ({ dado, falha: '' }),
      (falha) => ({ falha: textoDaFalha(falha) }),
    )
    if (este > ordem.aplicado) {
      ordem.aplicado = este
      setCarga((antes) => ({ ...(antes?.de === carregar && antes), ...resultado, de: carregar }))
    }
    return 'dado' in resultado
  }, [carregar, ordem])

  // biome-ignore lint/correctness/useExhaustiveDependencies: `versao` is there to load again
  useEffect(() => {
    recarregar()
  }, [recarregar, versao])

  const atual = carga?.de === carregar ? carga : undefined
  return { carregando: !atual, dado: atual?.dado, falha: atual?.falha ?? '', recarregar }
}
