import { type RefObject, useState } from 'react'
import { useCamada } from '../../lib/pagina/camadas.ts'
import { useAmpliavel, useMonitorInteiro } from '../../lib/pagina/telaCheia.ts'

/** Whether the room covers the window, and the window the monitor. F goes in and out, Escape out. */
export function useTelaCheia(sala: RefObject<HTMLElement | null>) {
  const [cheia, setCheia] = useState(false)
  const [noMonitor, monitor] = useMonitorInteiro()

  function alternar(): void {
    setCheia(!cheia)
    if (cheia) monitor(false)
  }

  useCamada(sala, alternar, { ativa: cheia })
  useAmpliavel(sala, alternar)

  return { cheia, noMonitor, alternar, monitor }
}
