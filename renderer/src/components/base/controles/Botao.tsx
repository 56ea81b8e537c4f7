import type { ComponentProps, ReactNode } from 'react'
import './Botao.css'

interface Props extends ComponentProps<'button'> {
  /** `cheio` for the one thing to do, `leve` for the others, `nu` where a frame would be noise. */
  estilo?: 'cheio' | 'leve' | 'nu' | 'perigo'
  tamanho?: 'normal' | 'pequeno'
  icone?: ReactNode
  /** Something runs: the button waits and says so. */
  ocupado?: boolean
}

export function Botao({
  estilo = 'leve',
  tamanho = 'normal',
  icone,
  ocupado = false,
  disabled,
  className = '',
  children,
  ...resto
}: Props) {
  return (
    <button
      type="button"
      {...resto}
      className={`botao ${className}`}
      data-estilo={estilo}
      data-tamanho={tamanho}
      disabled={disabled || ocupado}
      aria-busy={ocupado || undefined}
    >
      {ocupado ? <span className="giro" /> : icone}
      {children}
    </button>
  )
}

interface PropsDoIcone extends ComponentProps<'button'> {
  /** What the button does, in words: its name and its hint. */
  rotulo: string
  /** A switch that is on. */
  ligado?: boolean
  children: ReactNode
}

/** A square button that shows only an icon. */
export function BotaoIcone({ rotulo, ligado, className = '', children, ...resto }: PropsDoIcone) {
  return (
    <button
      type="button"
      aria-label={rotulo}
      title={rotulo}
      aria-pressed={ligado}
      {...resto}
      className={`botao-icone ${className}`}
    >
      {children}
    </button>
  )
}
