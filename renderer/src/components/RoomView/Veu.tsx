import { useEffect, useEffectEvent, useRef } from 'react'
import { naJanela } from '../../lib/estado/gatilhos.ts'
import { listaAberta } from '../../lib/pagina/foco.ts'

interface Props {
  rotulo: string
  className?: string
  onFechar: () => void
}

/** Lies under a drawer, which a press on it or Escape closes. */
export function Veu({ rotulo, className = '', onFechar }: Props) {
  const veu = useRef<HTMLButtonElement>(null)
  const tecla = useEffectEvent((e: Event) => {
    if (!(e instanceof KeyboardEvent) || e.key !== 'Escape' || e.defaultPrevented) return
    // What floats over the columns has the key to itself.
    if (!(e.target instanceof Element && e.target.matches('body, .room *'))) return
    // In a wide window the drawer is a column, and the sheet hides its veil.
    if (veu.current?.checkVisibility({ visibilityProperty: true }) && !listaAberta(document.body)) onFechar()
  })
  useEffect(() => naJanela(['keydown'], tecla), [])
  return <button ref={veu} type="button" className={`room-veu ${className}`} aria-label={rotulo} onClick={onFechar} />
}
