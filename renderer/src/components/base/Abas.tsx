import type { KeyboardEvent, ReactNode } from 'react'
import './Abas.css'

interface Props<Id extends string> {
  /** What is chosen between. */
  rotulo: string
  abas: readonly { id: Id; rotulo: ReactNode }[]
  atual: Id
  onTrocar: (id: Id) => void
}

/** A few views of one screen, one shown at a time. Arrows walk through them. */
export function Abas<Id extends string>({ rotulo, abas, atual, onTrocar }: Props<Id>) {
  function andar(e: KeyboardEvent<HTMLElement>) {
    const passo = { ArrowLeft: -1, ArrowRight: 1 }[e.key]
    if (!passo) return
    const para = (abas.findIndex(({ id }) => id === atual) + passo + abas.length) % abas.length
    const aba = abas[para]
    if (!aba) return
    onTrocar(aba.id)
    ;(e.currentTarget.children[para] as HTMLElement).focus()
  }

  return (
    <div className="abas" role="tablist" aria-label={rotulo} onKeyDown={andar}>
      {abas.map(({ id, rotulo }) => (
        <button
          key={id}
          type="button"
          role="tab"
          aria-selected={id === atual}
          tabIndex={id === atual ? 0 : -1}
          onClick={() => onTrocar(id)}
        >
          {rotulo}
        </button>
      ))}
    </div>
  )
}
