import { type RefObject, useEffect, useEffectEvent, useState } from 'react'
import { useCamada } from '../../lib/pagina/camadas.ts'
import { ehDigitacao, ehTeclaDeTelaCheia, useMonitorInteiro } from '../../lib/pagina/telaCheia.ts'

/** Whether the room covers the window, and the window the monitor. F goes in and out, Escape out. */
export function useTelaCheia(sala: RefObject<HTMLElement | null>) {
  const [cheia, setCheia] = useState(false)
  const [noMonitor, monitor] = useMonitorInteiro()

  function alternar(): void {
    setCheia(!cheia)
    if (cheia) monitor(false)
  }

  useCamada(sala, alternar, { ativa: cheia })
  const tecla = useEffectEvent((e: KeyboardEvent) => {
    if (!e.defaultPrevented && !e.repeat && ehTeclaDeTelaCheia(e) && !ehDigitacao(e.target)) alternar()
  })
  useEffect(() => {
    window.addEventListener('keydown', tecla)
    return () => window.removeEventListener('keydown', tecla)
  }, [])

  return { cheia, noMonitor, alternar, monitor }
}
