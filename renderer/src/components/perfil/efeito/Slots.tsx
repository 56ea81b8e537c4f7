/*
 * Renders empty boxes inside the card, and one more in the page's body when effects may spill
 * outside, then hands them to the caller together with the card. The card is found as the parent
 * of the first box, so this must be rendered as its direct child.
 */
import { useLayoutEffect, useRef } from 'react'
import { createPortal } from 'react-dom'
import type { Montagem } from '../../../lib/fx/motor/execucao.ts'
import './efeito.css'

export type Lugar = Pick<Montagem, 'cartao' | 'slots'>

interface Props {
  efeito: string
  /** Only the popup has room round it. */
  comFora: boolean
  aoMontar: (lugar: Lugar) => void
}

/** The boxes that an effect's layers are put in. */
export function Slots({ efeito, comFora, aoMontar }: Props) {
  const atras = useRef<HTMLDivElement>(null)
  const aura = useRef<HTMLDivElement>(null)
  const frente = useRef<HTMLDivElement>(null)
  const fora = useRef<HTMLDivElement>(null)

  // Runs once the refs are filled and before the paint. `aoMontar` needs a stable identity, such
  // as a state setter: a new function at each render would report a new object each time.
  useLayoutEffect(() => {
    const cartao = atras.current?.parentElement
    if (!cartao || !atras.current || !aura.current || !frente.current) return
    const slots = {
      atras: atras.current,
      aura: aura.current,
      frente: frente.current,
      fora: comFora ? fora.current : null,
    }
    aoMontar({ cartao, slots })
  }, [comFora, aoMontar])

  const marcas = { 'data-efeito': efeito, 'aria-hidden': true }
  return (
    <>
      <div ref={atras} className="fx-slot atras" {...marcas} />
      <div ref={aura} className="fx-slot aura" {...marcas} />
      <div ref={frente} className="fx-slot frente efeito-perfil" {...marcas} />
      {comFora && createPortal(<div ref={fora} className="fx-fora" {...marcas} />, document.body)}
    </>
  )
}
