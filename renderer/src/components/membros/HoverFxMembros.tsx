import { type RefObject, useEffect, useRef } from 'react'
import { aoAbortar } from '../../lib/estado/gatilhos.ts'

/** A taste of a member's card effect, behind the row that the pointer is on. */
export function HoverFxMembros({ scrollRef }: { scrollRef: RefObject<HTMLElement | null> }) {
  const caixa = useRef<HTMLDivElement>(null)
  const tela = useRef<HTMLCanvasElement>(null)

  useEffect(() => {
    const lista = scrollRef.current
    const fim = new AbortController()
    async function comecar() {
      const { seguirPonteiro } = await import('../../lib/fx/hover/seguir.ts')
      if (fim.signal.aborted || !lista || !caixa.current || !tela.current) return
      aoAbortar(fim.signal, seguirPonteiro(lista, caixa.current, tela.current))
    }
    lista?.addEventListener('pointerover', comecar, { once: true, signal: fim.signal })
    return () => fim.abort()
  }, [scrollRef])

  return (
    <div ref={caixa} className="mp-fx" aria-hidden="true">
      <canvas ref={tela} width={0} height={0} />
    </div>
  )
}
