import { type ReactNode, useRef } from 'react'
import { useFocoRetomado } from '../../lib/pagina/foco.ts'

interface Props {
  titulo: ReactNode
  descricao?: string
  /** Two half blocks share a row. */
  metade?: boolean
  children?: ReactNode
}

/** The titled frame of every section of the settings. */
export function Bloco({ titulo, descricao, metade = false, children }: Props) {
  const bloco = useRef<HTMLElement>(null)
  useFocoRetomado(bloco)
  return (
    <section ref={bloco} className="cfg-bloco" data-metade={metade || undefined}>
      <header>
        <h3>{titulo}</h3>
        {descricao && <p>{descricao}</p>}
      </header>
      {children && <div className="cfg-corpo">{children}</div>}
    </section>
  )
}
