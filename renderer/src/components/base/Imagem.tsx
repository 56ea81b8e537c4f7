import { type ReactNode, useState } from 'react'

interface Props {
  /** Tried in order. */
  fontes: (string | false | null | undefined)[]
  /** Shown when none of them loads. */
  reserva?: ReactNode
  /** "lazy" in a long list. */
  loading?: 'lazy'
}

/** A picture that may not load: its host is down, or what somebody uploaded is broken. */
export function Imagem({ fontes, reserva, loading }: Props) {
  const [falhas, setFalhas] = useState<string[]>([])
  const src = fontes.find((fonte) => fonte && !falhas.includes(fonte))
  return src ? (
    <img key={src} loading={loading} src={src} alt="" draggable={false} onError={() => setFalhas([...falhas, src])} />
  ) : (
    reserva
  )
}
