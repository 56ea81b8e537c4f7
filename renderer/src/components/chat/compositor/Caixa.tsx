import { type ComponentProps, type RefObject, useEffect, useLayoutEffect } from 'react'
import { EM_BRANCO, useRascunhos } from '../../../lib/chat/useRascunhos.ts'
import { useEscopo } from '../../../lib/estado/escopo.ts'
import { juntos } from '../../../lib/estado/gatilhos.ts'
import { receberTeclado } from '../../../lib/pagina/escrever.ts'
import { useSala } from '../sala.ts'

interface Props extends ComponentProps<'textarea'> {
  ref: RefObject<HTMLTextAreaElement | null>
}

/**
 * The text box that shows the open room's draft. A key touches nothing else: React isn't told of the text, and the
 * page's layout only of a new height, which is copied to the frame that fences the box in. That frame is a form, since
 * at each key Chromium's autofill looks through the fields of the box's form, and without one through the whole page.
 */
export function Caixa({ ref, ...resto }: Props) {
  const { channel } = useSala()
  const rascunhos = useEscopo().store(useRascunhos)

  useLayoutEffect(() => {
    const caixa = ref.current
    if (!caixa) return
    const mostrar = () => {
      const { texto } = rascunhos.getState().porSala[channel] ?? EM_BRANCO
      if (caixa.value !== texto) caixa.value = texto
      caixa.parentElement?.style.setProperty('height', texto && `${caixa.offsetHeight}px`)
    }
    mostrar()
    // Another width wraps the text anew. A frame later, since the log's observer can't hear of it in this one.
    const tamanho = new ResizeObserver(() => requestAnimationFrame(mostrar))
    tamanho.observe(caixa)
    return juntos(rascunhos.subscribe(mostrar), () => tamanho.disconnect())
  }, [ref, rascunhos, channel])

  useEffect(() => receberTeclado(ref.current), [ref])

  return (
    <div className="composer-caixa">
      <form>
        <textarea ref={ref} dir="auto" rows={1} {...resto} />
      </form>
    </div>
  )
}
