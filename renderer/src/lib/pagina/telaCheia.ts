// What the call's stage and the watch-together room share of their full views.
import { useEffect, useState } from 'react'
import { murelApp } from '../../ponte.ts'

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

/** The sidebar's button sends its key to the window itself, which is no element. */
export const ehDigitacao = (alvo: EventTarget | null): boolean =>
  alvo instanceof HTMLElement && (alvo.isContentEditable || alvo.matches('input:not([type="range"]), textarea, select'))

/** Under an open dialog it changes nothing: the user wouldn't see what it did. */
export const ehTeclaDeTelaCheia = (e: KeyboardEvent): boolean =>
  (e.key === 'f' || e.key === 'F') && !e.ctrlKey && !e.metaKey && !e.altKey && !document.querySelector('.modal')
