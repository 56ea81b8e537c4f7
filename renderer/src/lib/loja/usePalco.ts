import { useCallback, useState } from 'react'

/** A try-on's stage: a still frame at first, the entrance at each visit of the pointer, a freeze when it leaves. */
export function usePalco() {
  const [chave, setChave] = useState(0)
  const [ativo, setAtivo] = useState(false)
  const repetir = useCallback(() => {
    setChave((antes) => antes + 1)
    setAtivo(true)
  }, [])
  return { chave, ativo, repetir, palco: { onPointerEnter: repetir, onPointerLeave: () => setAtivo(false) } }
}
