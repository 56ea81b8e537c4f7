import type { KeyboardEvent, ReactNode } from 'react'
import './Abas.css'

interface Props<Id extends string> {
  /** What is chosen between. */
  rotulo: string
  abas: readonly { id: Id; rotulo: ReactNode }[]
  atual: Id
  onTrocar: (id: Id) => void
  className?: string
}

/** A few views of one screen, one shown at a time. Arrows, Home and End walk through them. */
export function Abas<Id extends string>({ rotulo, abas, atual, onTrocar, className = '' }: Props<Id>) {
  function andar(e: KeyboardEvent<HTMLElement>) {
    const aqui = abas.findIndex(({ id }) => id === atual)
    const destino = { ArrowLeft: aqui - 1, ArrowRight: aqui + 1, Home: 0, End: -1 }[e.key]
    if (destino === undefined) return
    e.preventDefault()
    const para = (destino + abas.length) % abas.length
    const botao = e.currentTarget.children[para] as HTMLElement | undefined
    botao?.focus()
    botao?.click()
  }

  return (
    <div className={`abas ${className}`} role="tablist" aria-label={rotulo} onKeyDown={andar}>
      {abas.map((aba) => (
        <button
          key={aba.id}
          type="button"
          role="tab"
          aria-selected={aba.id === atual}
          tabIndex={aba.id === atual ? 0 : -1}
          onClick={() => onTrocar(aba.id)}
        >
          {aba.rotulo}
        </button>
      ))}
    </div>
  )
}
