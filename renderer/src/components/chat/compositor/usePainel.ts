import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { naJanela } from '../../../lib/estado/gatilhos.ts'
import { useCamada } from '../../../lib/pagina/camadas.ts'

type Painel = 'anexos' | 'gifs' | 'emojis'

/** Which of the composer's popovers is open: one at most, until Escape or a press beside it and its buttons. */
export function usePainel(focar: () => void) {
  const [painel, setPainel] = useState<Painel | null>(null)
  const caixa = useRef<HTMLDivElement>(null)

  function fechar() {
    setPainel(null)
    focar()
  }
  useCamada(caixa, fechar, { ativa: painel !== null })

  const aperto = useEffectEvent(({ target }: Event) => {
    if (!(target instanceof Element && target.closest('.composer-painel, button[data-painel]'))) setPainel(null)
  })
  useEffect(() => (painel ? naJanela(['mousedown'], aperto) : undefined), [painel])

  return {
    painel,
    /** For the popover that is open. */
    caixa,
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
