import { type ReactNode, useState } from 'react'

interface Props {
  /** Tried in order. */
  fontes: (string | false | null | undefined)[]
  /** Shown when none of them loads. */
  reserva?: ReactNode
}

/** A picture from an outside host, which may be down. */
export function Imagem({ fontes, reserva }: Props) {
  const [falhas, setFalhas] = useState<string[]>([])
  const src = fontes.find((fonte) => fonte && !falhas.includes(fonte))
  return src ? (
    <img key={src} src={src} alt="" draggable={false} onError={() => setFalhas([...falhas, src])} />
  ) : (
    reserva
  )
}
