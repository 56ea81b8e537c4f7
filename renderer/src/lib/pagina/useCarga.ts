import { useCallback, useEffect, useRef, useState } from 'react'
import { textoDaFalha } from '#comum/ponte/falha.ts'
import { insistir } from '../api/insistir.ts'

interface Carga<T> {
  dado?: T
  falha: string
}

/**
 * What a screen loads when it opens, and again whenever `versao` is another; nothing without `carregar`. A failure
 * keeps what was loaded before, and it is asked again until it comes; a slow answer never replaces a newer one. Another
 * `carregar` starts from nothing, so keep it the same function. `recarregar` doesn't fail: it answers whether it
 * worked. `mostrar` takes what a change answered.
 */
export function useCarga<T>(carregar: (() => Promise<T>) | undefined, versao: unknown = 0) {
  const [carga, setCarga] = useState<Carga<T> & { de: typeof carregar }>()
  const ordem = useRef({ de: carregar, pedidos: 0, aplicado: 0 }).current

  const aplicar = useCallback(
    (este: number, resultado: Carga<T>) => {
      if (ordem.de !== carregar || este < ordem.aplicado) return
      ordem.aplicado = este
      setCarga((antes) => ({ ...(antes?.de === carregar && antes), ...resultado, de: carregar }))
    },
    [carregar, ordem],
  )
  const mostrar = useCallback((dado: T) => aplicar(++ordem.pedidos, { dado, falha: '' }), [aplicar, ordem])

  const pedir = useCallback(async (): Promise<boolean> => {
    if (!carregar) return false
    const este = ++ordem.pedidos
    const resultado = await carregar().then(
      (dado) => ({ dado, falha: '' }),
      (erro) => ({ erro, falha: textoDaFalha(erro) }),
    )
    aplicar(este, resultado)
    if ('erro' in resultado) throw resultado.erro
    return true
  }, [carregar, aplicar, ordem])
  const recarregar = useCallback(() => pedir().catch(() => false), [pedir])

  // biome-ignore lint/correctness/useExhaustiveDependencies: `versao` is there to load again
  useEffect(() => {
    ordem.de = carregar
    const fim = new AbortController()
    insistir(pedir, fim.signal).catch(() => {})
    return () => fim.abort()
  }, [carregar, pedir, versao])

  const atual = carga?.de === carregar ? carga : undefined
  return { carregando: Boolean(carregar) && !atual, dado: atual?.dado, falha: atual?.falha ?? '', recarregar, mostrar }
}
