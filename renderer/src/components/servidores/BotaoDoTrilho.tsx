import type { ComponentProps, ReactNode } from 'react'

interface Props extends ComponentProps<'button'> {
  /** Its name and its hint. */
  rotulo: string
  /** A count or a dot on its corner. */
  marca?: ReactNode
}

/** One tile of the rail. `aria-current` or `aria-pressed` says that it is where the user is. */
export function BotaoDoTrilho({ rotulo, marca, children, ...resto }: Props) {
  return (
    <button type="button" className="trilho-botao" aria-label={rotulo} title={rotulo} {...resto}>
      <span className="trilho-face">{children}</span>
      {marca}
    </button>
  )
}
