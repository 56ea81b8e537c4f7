import { type ReactNode, useState } from 'react'

interface Props {
  src: string | null | undefined
  alt?: string
  className?: string
  /** Pixels across, where no style sheet says. */
  tamanho?: number
  fallback?: ReactNode
}

/** A picture from an outside site, and what stands in its place when there is none or it fails to load. */
export function ImagemMidia({ src, alt = '', className, tamanho, fallback = null }: Props) {
  const [falhou, setFalhou] = useState<string>()
  if (!src || src === falhou) return fallback
  return (
    <img
      className={className}
      src={src}
      alt={alt}
      width={tamanho}
      height={tamanho}
      draggable={false}
      onError={() => setFalhou(src)}
    />
  )
}
