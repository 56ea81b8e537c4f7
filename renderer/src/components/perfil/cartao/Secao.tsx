import type { ReactNode } from 'react'

interface Props {
  titulo: string
  /** Small words at the end of the heading. */
  nota?: string
  /** Its accessible name, where the heading alone says too little. */
  rotulo?: string
  /** Takes one column of the full profile, not both. */
  meia?: boolean
  children: ReactNode
}

/** One block of the card's body. */
export const Secao = ({ titulo, nota, rotulo, meia, children }: Props) => (
  <section className="uc-section" aria-label={rotulo} data-meia={meia || undefined}>
    <h3>
      {titulo}
      {nota && <small>{nota}</small>}
    </h3>
    {children}
  </section>
)
