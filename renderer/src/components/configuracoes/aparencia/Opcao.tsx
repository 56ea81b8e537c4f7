import type { ReactNode } from 'react'
import './Opcao.css'

interface Props {
  nome: string
  descricao?: string
  escolhida: boolean
  disabled?: boolean
  onClick: () => void
  /** A picture of what the choice gives. */
  children: ReactNode
}

/** One of several looks to choose from: what it looks like, and its name. */
export function Opcao({ nome, descricao, escolhida, disabled = false, onClick, children }: Props) {
  return (
    <button type="button" className="opcao" aria-pressed={escolhida} disabled={disabled} onClick={onClick}>
      <strong>{nome}</strong>
      {descricao && <small>{descricao}</small>}
      <span className="opcao-imagem">
        {children}
        {escolhida && (
          <svg className="opcao-certo" viewBox="0 0 24 24" aria-hidden="true">
            <path d="m4 13 5 5L20 7" />
          </svg>
        )}
      </span>
    </button>
  )
}
