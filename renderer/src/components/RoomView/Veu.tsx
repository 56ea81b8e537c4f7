import { useRef } from 'react'
import { useCamada } from '../../lib/pagina/camadas.ts'

interface Props {
  rotulo: string
  className?: string
  onFechar: () => void
}

/** Lies under a drawer, which a press on it or Escape closes. */
export function Veu({ rotulo, className = '', onFechar }: Props) {
  const veu = useRef<HTMLButtonElement>(null)
  useCamada(veu, onFechar)
  return <button ref={veu} type="button" className={`room-veu ${className}`} aria-label={rotulo} onClick={onFechar} />
}
