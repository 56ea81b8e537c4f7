import type { ReactNode } from 'react'

export interface PropsDoIcone {
  /** Pixels across. */
  size?: number
  className?: string
}

/** What every icon is drawn on: 24 units across, in the colour of the text around it, named by the control it is in. */
export function S({ size = 16, className, children }: PropsDoIcone & { children: ReactNode }) {
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke="currentColor"
      strokeWidth={1.7}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden="true"
      className={className}
    >
      {children}
    </svg>
  )
}

type Icone = (props: PropsDoIcone) => ReactNode

/**
 * An icon out of one path. Straight lines lie on 0.75, 2.25, 3.75…: at 16 pixels each fills a row of pixels, not
 * halves of two.
 */
export const icone =
  (d: string): Icone =>
  (props) => (
    <S {...props}>
      <path d={d} />
    </S>
  )

const TRACOS = {
  descendo: {
    linha: 'M3 3l18 18',
    // All but a band along the line.
    fora: 'polygon(0 3px, 21px 24px, 0 24px, 0 3px, 3px 0, 24px 0, 24px 21px, 3px 0) view-box',
  },
  subindo: {
    linha: 'M21 3L3 21',
    fora: 'polygon(24px 3px, 3px 24px, 24px 24px, 24px 3px, 21px 0, 0 0, 0 21px, 21px 0) view-box',
  },
}

/** The same path crossed out: it makes room for the line. */
export const riscado =
  (d: string, traco: keyof typeof TRACOS = 'descendo'): Icone =>
  (props) => (
    <S {...props}>
      <path d={d} clipPath={TRACOS[traco].fora} />
      <path d={TRACOS[traco].linha} />
    </S>
  )
