import type { ReactNode } from 'react'
import './Alerta.css'

/** What went wrong, where it happened; said aloud at once. */
export const Alerta = ({ children }: { children: ReactNode }) => (
  <div className="alerta" role="alert">
    {children}
  </div>
)
