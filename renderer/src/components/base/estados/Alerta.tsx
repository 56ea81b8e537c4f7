import type { ReactNode } from 'react'
import { trazer } from '../../../lib/pagina/trazer.ts'
import './Alerta.css'

interface Props {
  /** Scrolls to it when it appears: for the answer to a click in a page longer than the window. */
  aVista?: boolean
  children: ReactNode
}

/** What went wrong, where it happened; said aloud at once. */
export const Alerta = ({ aVista = false, children }: Props) => (
  <div ref={aVista ? trazer : null} className="alerta" role="alert">
    {children}
  </div>
)
