import { useEffect, useRef } from 'react'
import { useOrcamento } from '../../lib/fx/orcamento.ts'

interface Props {
  src: string
  poster: string
  /** What it shows, for who can't see it. Without a name it is decoration. */
  nome?: string
}

/** A silent film that goes round while the window is in front; for who asked for less motion, its poster. */
export function Filme({ src, poster, nome = '' }: Props) {
  const { parado, reduzido } = useOrcamento()
  const filme = useRef<HTMLVideoElement>(null)
  const toca = !parado && !reduzido

  useEffect(() => {
    if (!toca) return
    const video = filme.current
    // Interrupted by a pause, or not playable here: either way a picture stays.
    video?.play().catch(() => {})
    return () => video?.pause()
  }, [toca])

  if (reduzido) return <img src={poster} alt={nome} draggable={false} />
  return (
    <video
      ref={filme}
      src={src}
      poster={poster}
      aria-label={nome || undefined}
      aria-hidden={!nome}
      preload="none"
      loop
      muted
      playsInline
    />
  )
}
