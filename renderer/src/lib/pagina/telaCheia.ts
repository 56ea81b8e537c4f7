// What the call's stage and the watch-together room share of their full views.
import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { murelApp } from '../../ponte.ts'
import { definirStore } from '../estado/escopo.ts'
import { estaCoberto } from './camadas.ts'

const setFullscreen = (ligar: boolean): void => void murelApp.setFullscreen(ligar).catch(() => {})

/** Whether the whole window is in the system's full screen, and its switch. It comes out when the component goes. */
export function useMonitorInteiro(): [ligado: boolean, mudar: (ligar: boolean) => void] {
  const [ligado, setLigado] = useState(false)
  useEffect(() => () => setFullscreen(false), [])
  function mudar(ligar: boolean) {
    setLigado(ligar)
    setFullscreen(ligar)
  }
  return [ligado, mudar]
}

export const ehDigitacao = (alvo: EventTarget | null): boolean =>
  alvo instanceof HTMLElement && (alvo.isContentEditable || alvo.matches('input:not([type="range"]), textarea, select'))

const ehTeclaDeTelaCheia = (e: KeyboardEvent): boolean =>
  (e.key === 'f' || e.key === 'F') && !e.ctrlKey && !e.metaKey && !e.altKey

/** What goes into the full view and out of it, while something on the page has one. */
export const useAmpliacao = definirStore({ alternar: null as (() => void) | null }, ({ set }) => ({ mudar: set }))

/** Offers a full view of `onde`, by the sidebar's button and, while nothing lies over it, by the key F. */
export function useAmpliavel(onde: RefObject<HTMLElement | null>, alternar: () => void, ativa = true): void {
  const mudar = useAmpliacao((t) => t.mudar)
  const agir = useEffectEvent(alternar)
  useEffect(() => {
    if (!ativa) return
    const alternar = () => agir()
    const tecla = (e: KeyboardEvent) => {
      if (e.defaultPrevented || e.repeat || ehDigitacao(e.target) || !ehTeclaDeTelaCheia(e) || estaCoberto(onde)) return
      e.preventDefault()
      alternar()
    }
    window.addEventListener('keydown', tecla)
    mudar({ alternar })
    return () => {
      window.removeEventListener('keydown', tecla)
      mudar({ alternar: null })
    }
  }, [onde, ativa, mudar])
}
