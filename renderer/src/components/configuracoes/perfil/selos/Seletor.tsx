import { type ReactNode, useId, useState } from 'react'
import './Seletor.css'

interface Props {
  titulo: string
  /** The names of the switches that are on. */
  escolhidos: readonly string[]
  vazio: string
  children: ReactNode
}

/** A drop-down of switches, which stays open while they are clicked. The browser closes it: Escape, or a press outside. */
export function Seletor({ titulo, escolhidos, vazio, children }: Props) {
  const id = useId()
  const [aberto, setAberto] = useState(false)
  return (
    <>
      <button
        type="button"
        className="cfg-seletor"
        popoverTarget={id}
        aria-describedby={`${id}-resumo`}
        aria-expanded={aberto}
        aria-controls={id}
      >
        <span className="so-leitor">{titulo}</span>
        <span id={`${id}-resumo`} aria-hidden="true">
          {escolhidos.map((nome) => (
            <span key={nome} className="ficha">
              {nome}
            </span>
          ))}
          {!escolhidos.length && vazio}
        </span>
      </button>
      <fieldset
        id={id}
        className="cfg-seletor-lista"
        popover="auto"
        aria-label={titulo}
        onToggle={(e) => setAberto(e.newState === 'open')}
      >
        {children}
      </fieldset>
    </>
  )
}

interface PropsDaChave {
  titulo: string
  ligado: boolean
  podeLigar: boolean
  detalhe: string
  /** What is missing, told in place of the detail while it may not be turned on. */
  impedimento: string
  onClick: () => void
}

/** One switch of a `Seletor`. One that is on can always be turned off. */
export function Chave({ titulo, ligado, podeLigar, detalhe, impedimento, onClick }: PropsDaChave) {
  return (
    <button
      type="button"
      className="cfg-seletor-chave"
      aria-pressed={ligado}
      data-impedida={!podeLigar || undefined}
      disabled={!ligado && !podeLigar}
      onClick={onClick}
    >
      <strong>{titulo}</strong> <small>{podeLigar ? detalhe : impedimento}</small>
    </button>
  )
}
