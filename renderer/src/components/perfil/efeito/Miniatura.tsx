import type { ReactNode } from 'react'
import './Miniatura.css'

/**
 * A stand-in for a card, laid out at a real one's size and shown at half. Its child is the effect:
 * `<EfeitoPerfil contexto="vitrine" foco={sobre} pausado={!sobre} chave={entradas} />`.
 */
export const Miniatura = ({ children }: { children?: ReactNode }) => (
  <div className="mini" data-escuro aria-hidden="true">
    <div className="mini-cartao">
      <div className="mini-capa" />
      <div className="mini-av" />
      <i />
      <i />
      <i />
      <i />
      {children}
    </div>
  </div>
)
