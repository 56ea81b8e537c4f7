import { useEffect, useRef, useState } from 'react'

const MARGEM = '200px'

/** Turns true, for good, when the element first comes near the visible part of the chat. */
export function usePerto() {
  const lugar = useRef<HTMLDivElement>(null)
  const [perto, setPerto] = useState(false)
  useEffect(() => {
    if (perto || !lugar.current) return
    const vigia = new IntersectionObserver((vistos) => setPerto(vistos.some(({ isIntersecting }) => isIntersecting)), {
      root: lugar.current.closest('[role="log"]'),
      rootMargin: MARGEM,
    })
    vigia.observe(lugar.current)
    return () => vigia.disconnect()
  }, [perto])
  return { lugar, perto }
}
