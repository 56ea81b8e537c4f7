import { type RefObject, useLayoutEffect, useState } from 'react'
import { juntos, naJanela } from '../../../lib/estado/gatilhos.ts'

const MARGEM_PX = 10

const alturaDaBarra = () =>
  Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--barra-janela')) || 0

/** Where a popup stands: at the point, shifted to end inside the window and below the title bar. Hide it until `ready`. */
export function useAnchored(x: number, y: number, ref: RefObject<HTMLElement | null>) {
  const [lugar, setLugar] = useState({ left: x, top: y, ready: false })

  useLayoutEffect(() => {
    const caixa = ref.current
    if (!caixa) return
    const posicionar = () => {
      // Its size in the layout: an opening animation scales the drawn box.
      const left = Math.max(MARGEM_PX, Math.min(x, innerWidth - caixa.offsetWidth - MARGEM_PX))
      const top = Math.max(alturaDaBarra() + MARGEM_PX, Math.min(y, innerHeight - caixa.offsetHeight - MARGEM_PX))
      setLugar((antes) =>
        antes.ready && antes.left === left && antes.top === top ? antes : { left, top, ready: true },
      )
    }
    posicionar()
    const tamanho = new ResizeObserver(posicionar)
    tamanho.observe(caixa)
    return juntos(naJanela(['resize'], posicionar), () => tamanho.disconnect())
  }, [x, y, ref])

  return lugar
}
