import { type RefObject, useEffect, useEffectEvent } from 'react'
import { type Tab, useCamada } from '../../../lib/pagina/camadas.ts'

/** Closes a popup on a press outside it and on Escape. */
export function useDismiss(ref: RefObject<HTMLElement | null>, onClose: () => void, tab?: Tab): void {
  const fechar = useEffectEvent(onClose)
  useCamada(ref, onClose, { tab })

  useEffect(() => {
    const vida = new AbortController()
    const { signal } = vida
    const fora = ({ target }: Event) => {
      if (!(target instanceof Node && ref.current?.contains(target))) fechar()
    }
    // Not at once, or the press that opened the popup would close it. Capturing, so that a press on another person
    // closes this popup before it opens theirs.
    const espera = setTimeout(() => {
      document.addEventListener('mousedown', fora, { signal, capture: true })
      document.addEventListener('contextmenu', fora, { signal, capture: true })
    })
    return () => {
      clearTimeout(espera)
      vida.abort()
    }
  }, [ref])
}
