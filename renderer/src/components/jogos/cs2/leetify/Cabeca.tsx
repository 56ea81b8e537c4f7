import type { ReactNode } from 'react'
import './Cabeca.css'

interface Props {
  /** What the box at the left holds. */
  destaque: ReactNode
  tom?: string
  titulo: string | undefined
  linha: (string | false | undefined)[]
}

/** The head of a match or of the career. */
export const Cabeca = ({ destaque, tom, titulo, linha }: Props) => (
  <header className="kit-cartao cs-cabeca" data-tom={tom}>
    <p className="cs-cabeca-caixa">{destaque}</p>
    <div>
      <h2>{titulo}</h2>
      <p>{linha.filter(Boolean).join(' · ')}</p>
    </div>
  </header>
)
