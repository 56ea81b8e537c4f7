import type { ReactNode } from 'react'

interface Props {
  titulo: ReactNode
  descricao?: string
  /** Two half blocks share a row. */
  metade?: boolean
  children?: ReactNode
}

/** The titled frame of every section of the settings. */
export function Bloco({ titulo, descricao, metade = false, children }: Props) {
  return (
    <section className="cfg-bloco" data-metade={metade || undefined}>
      <header>
        <h3>{titulo}</h3>
        {descricao && <p>{descricao}</p>}
      </header>
      {children && <div className="cfg-corpo">{children}</div>}
    </section>
  )
}
