import type { ComponentProps, ReactNode } from 'react'
import { tingido } from '../perfil/selos/tingido.ts'
import './kit.css'
import './Cabeca.css'

interface Props {
  /** At the left: a `Selo` or a picture. */
  figura: ReactNode
  /** "bom", "ruim" or "igual"; without one the card has no tint. */
  tom?: string | undefined
  /** A rank's colour, in place of a `tom`. */
  cor?: string
  titulo: ReactNode
  linha: string
  alerta?: string | false | undefined
  /** At the right. */
  children?: ReactNode
}

/** The head of a match or of a career. */
export const Cabeca = ({ figura, tom, cor, titulo, linha, alerta, children }: Props) => (
  <header className="kit-cartao cabeca-de-jogo" data-tom={tom} {...(cor && tingido(cor))}>
    {figura}
    <div>
      <h2>{titulo}</h2>
      <p>{linha}</p>
      {alerta && <p data-alerta>{alerta}</p>}
    </div>
    {children}
  </header>
)

/** A box with a large `b` and a `small` caption, in the colour `--tom`. */
export const Selo = ({ className = '', ...resto }: ComponentProps<'p'>) => (
  <p className={`cabeca-de-jogo-selo ${className}`} {...resto} />
)
