import { useEffect, useEffectEvent, useState } from 'react'
import { naJanela } from '../../../lib/estado/gatilhos.ts'

type Painel = 'anexos' | 'gifs' | 'emojis'

/** Which of the composer's popovers is open: one at most, until Escape or a press beside it and its buttons. */
export function usePainel(focar: () => void) {
  const [painel, setPainel] = useState<Painel | null>(null)

  function fechar() {
    setPainel(null)
    focar()
  }

  const ouvir = useEffectEvent((e: Event) => {
    if (e instanceof KeyboardEvent) return e.key === 'Escape' && fechar()
    if (!(e.target instanceof Element && e.target.closest('.composer-painel, button[data-painel]'))) setPainel(null)
  })
  useEffect(() => (painel ? naJanela(['keydown', 'mousedown'], ouvir) : undefined), [painel])

  return {
    painel,
    abrir: setPainel,
    fechar,
    /** What makes a button the switch of a popover. */
    botao: (qual: Painel) => ({
      'data-painel': qual,
      'aria-expanded': painel === qual,
      onClick: () => (painel === qual ? fechar() : setPainel(qual)),
    }),
  }
}
