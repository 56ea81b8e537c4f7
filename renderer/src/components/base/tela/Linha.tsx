import { type ComponentProps, type ReactNode, useId } from 'react'
import './Linha.css'

interface Props extends ComponentProps<'button'> {
  icone: ReactNode
  nome: string
  /** A small line under the name. */
  detalhe?: ReactNode
  /** It is where the user is; "page" is what the centre shows. */
  aberta?: boolean | 'page'
  /** It has something new. */
  forte?: boolean
  /** Small buttons over its right end, shown on hover and focus; a pressed one always shows. */
  acoes?: ReactNode
  /** Marks after the name. */
  children?: ReactNode
}

/** A place to go, in the column beside the rail. */
export function Linha({ icone, nome, detalhe, aberta, forte, acoes, className = '', children, ...resto }: Props) {
  return (
    <div className="linha">
      <button
        type="button"
        title={nome}
        {...resto}
        className={`linha-botao ${className}`}
        aria-current={aberta || undefined}
        data-forte={forte || undefined}
      >
        {icone}
        <span className="linha-nome">
          {nome}
          {detalhe && <small>{detalhe}</small>}
        </span>
        {children}
      </button>
      {acoes}
    </div>
  )
}

interface PropsDoGrupo {
  titulo: string
  /** A small button at the title's right end. */
  acao?: ReactNode
  children: ReactNode
}

export function GrupoDeLinhas({ titulo, acao, children }: PropsDoGrupo) {
  const id = useId()
  return (
    <section className="linha-grupo" aria-labelledby={id}>
      <header>
        <h2 id={id}>{titulo}</h2>
        {acao}
      </header>
      {children}
    </section>
  )
}

/** How many things wait somewhere. */
export const Contagem = ({ className = '', ...resto }: ComponentProps<'span'>) => (
  <span {...resto} className={`linha-contagem ${className}`} />
)
