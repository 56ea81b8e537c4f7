import { useEffect, useEffectEvent, useState } from 'react'
import { ehDigitacao, ehTeclaDeTelaCheia, setFullscreen } from '../../lib/pagina/telaCheia.ts'

/** Whether the room covers the window, and the window the monitor. F goes in and out, Escape out. */
export function useTelaCheia() {
  const [cheia, setCheia] = useState(false)
  const [noMonitor, setNoMonitor] = useState(false)

  function monitor(ligar: boolean): void {
    setNoMonitor(ligar)
    setFullscreen(ligar)
  }

  function alternar(): void {
    setCheia(!cheia)
    if (cheia) monitor(false)
  }

  const tecla = useEffectEvent((e: KeyboardEvent) => {
    if (e.defaultPrevented || e.repeat) return
    if (e.key === 'Escape' ? cheia : ehTeclaDeTelaCheia(e) && !ehDigitacao(e.target)) alternar()
  })
  useEffect(() => {
    window.addEventListener('keydown', tecla)
    return () => {
      window.removeEventListener('keydown', tecla)
      setFullscreen(false)
    }
  }, [])

  return { cheia, noMonitor, alternar, monitor }
}
