import type { Ref } from 'react'
import { Imagem } from '../Imagem.tsx'
import './Avatar.css'

const COLORS = ['#6d5bb0', '#3d7f8c', '#8a5a6b', '#5a7bb0', '#8f7a3a', '#4a8f6a', '#7a5a9c', '#b07a5a'] as const

/** The initials' size, as a part of the picture's. */
const LETRAS = 0.38

/** The colour that a name gets when its owner chose none. */
export function colorFor(name: string | undefined): string {
  let soma = 0
  for (const letra of name ?? '') soma += letra.charCodeAt(0)
  return COLORS[soma % COLORS.length] as string
}

export function initials(name: string | undefined): string {
  const palavras = (name ?? '').trim().split(/\s+/).slice(0, 2)
  return (
    palavras
      .map((palavra) => [...palavra][0] ?? '')
      .join('')
      .toUpperCase() || '?'
  )
}

interface Props {
  name: string | undefined
  src?: string | undefined
  /** Pixels across, or any length of CSS. */
  size?: number | string
  speaking?: boolean
  cor?: string | undefined
  className?: string
  /** For `useAnelDeFala`, in place of `speaking`. */
  ref?: Ref<HTMLSpanElement>
}

/** The round picture of somebody: a photo, or initials on a colour. Their name stands beside it, or names its button. */
export function Avatar({ name, src, size = 34, speaking = false, cor, className = '', ref }: Props) {
  const style = {
    width: size,
    height: size,
    fontSize: typeof size === 'number' ? Math.round(size * LETRAS) : `calc(${size} * ${LETRAS})`,
    background: cor || colorFor(name),
  }
  return (
    <span
      ref={ref}
      className={`avatar ${className}`}
      style={style}
      data-speaking={speaking || undefined}
      aria-hidden="true"
    >
      <Imagem fontes={[src]} reserva={initials(name)} />
    </span>
  )
}
