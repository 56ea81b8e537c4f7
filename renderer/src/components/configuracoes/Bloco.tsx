import { type ReactNode, useEffect, useRef } from 'react'
import { useFocoRetomado } from '../../lib/pagina/foco.ts'

interface Props {
  titulo: ReactNode
  descricao?: ReactNode
  /** Two half blocks share a row. */
  metade?: boolean
  /** It takes the focus, for a user who comes back to it from another view. */
  focado?: boolean
  children?: ReactNode
}

/** The titled frame of every section of the settings. */
export function Bloco({ titulo, descricao, metade = false, focado = false, children }: Props) {
  const bloco = useRef<HTMLElement>(null)
  useFocoRetomado(bloco)
  useEffect(() => {
    if (focado) bloco.current?.focus()
  }, [focado])
  return (
    <section ref={bloco} className="cfg-bloco" data-metade={metade || undefined} tabIndex={focado ? -1 : undefined}>
      <header>
        <h3>{titulo}</h3>
        {descricao && <p>{descricao}</p>}
      </header>
      {children && <div className="cfg-corpo">{children}</div>}
    </section>
  )
}
