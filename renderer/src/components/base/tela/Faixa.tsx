import type { ReactNode } from 'react'
import { IconX } from '../../icons/index.ts'
import './Faixa.css'

interface Props {
  /** `espera` while something runs. */
  tipo?: 'nota' | 'espera' | 'erro'
  /** In place of the dot before the text. */
  icone?: ReactNode
  /** A button after the text. */
  acao?: ReactNode
  /** Makes the whole banner the button that clears it. */
  onLimpar?: () => void
  children: ReactNode
}

/** One line across the top of the centre. */
export function Faixa({ tipo = 'nota', icone, acao, onLimpar, children }: Props) {
  const conteudo = (
    <>
      {icone ?? <span className={tipo === 'espera' ? 'giro' : 'faixa-sinal'} />}
      <span className="faixa-texto">{children}</span>
    </>
  )
  return (
    <div className="faixa" data-tipo={tipo} role={tipo === 'erro' ? 'alert' : 'status'} data-deixa-escrever>
      {onLimpar ? (
        <button type="button" className="faixa-toda" title="Fechar" onClick={onLimpar}>
          {conteudo}
          <IconX size={14} />
        </button>
      ) : (
        conteudo
      )}
      {acao}
    </div>
  )
}
