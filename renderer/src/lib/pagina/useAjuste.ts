import { useEffect, useRef, useState } from 'react'

interface Grupo<E, M> {
  ler: () => Promise<E>
  mudar: (mudanca: M) => Promise<E>
  /** Where it also changes by itself. */
  ouvir?: (receber: (estado: E) => void) => () => void
}

/**
 * A record that the privileged process keeps; undefined until it has been read. A change shows at once, and stays on
 * the screen even if it is refused.
 */
export function useAjuste<E extends object, M extends Partial<E>>({ ler, mudar, ouvir }: Grupo<E, M>) {
  const [estado, setEstado] = useState<E>()
  const mudancas = useRef(0)

  useEffect(() => {
    ler().then(setEstado, () => {})
    return ouvir?.(setEstado)
  }, [ler, ouvir])

  function ajustar(mudanca: M) {
    setEstado((antes) => antes && { ...antes, ...mudanca })
    const esta = ++mudancas.current
    // The answer to an older change doesn't know of this one.
    mudar(mudanca).then(
      (novo) => esta === mudancas.current && setEstado(novo),
      () => {},
    )
  }
  return [estado, ajustar] as const
}
