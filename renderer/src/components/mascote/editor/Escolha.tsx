import { type ReactNode, useId } from 'react'

interface Props {
  rotulo: string
  /** What the sheet dresses it as. */
  tipo: 'gato' | 'cor' | 'voz'
  opcoes: readonly { id: string; nome: string; amostra: ReactNode }[]
  valor: string
  onMudar: (id: string) => void
}

/** One of a few, each shown by its sample. */
export function Escolha({ rotulo, tipo, opcoes, valor, onMudar }: Props) {
  const grupo = useId()
  return (
    <div className="mascote-escolha" data-tipo={tipo} role="radiogroup" aria-label={rotulo}>
      {opcoes.map(({ id, nome, amostra }) => (
        <label key={id} title={nome}>
          <input type="radio" name={grupo} aria-label={nome} checked={id === valor} onChange={() => onMudar(id)} />
          {amostra}
        </label>
      ))}
    </div>
  )
}
