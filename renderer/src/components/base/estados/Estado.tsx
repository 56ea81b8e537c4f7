import type { ReactNode } from 'react'
import { TentarNovamente } from './TentarNovamente.tsx'
import './Estado.css'

/** Something is on its way. Appears only after a moment, so that quick answers don't flicker. */
export function Carregando({ texto = 'Carregando…' }: { texto?: string }) {
  return (
    <div className="estado carregando" role="status">
      <span className="giro" />
      <p>{texto}</p>
    </div>
  )
}

interface PropsDoVazio {
  icone?: ReactNode
  titulo: string
  texto?: string
  /** What to do about it: a button. */
  children?: ReactNode
}

/** There is nothing here yet, and this is how it begins. */
export function Vazio({ icone, titulo, texto, children }: PropsDoVazio) {
  return (
    <div className="estado">
      {icone && <span className="estado-icone">{icone}</span>}
      <h2>{titulo}</h2>
      {texto && <p>{texto}</p>}
      {children}
    </div>
  )
}

interface PropsDaFalha {
  texto: string
  /** Asks again; without it there is nothing to try. */
  onTentar?: () => void
}

/** It didn't work: why, and the way to ask again. */
export function Falha({ texto, onTentar }: PropsDaFalha) {
  return (
    <div className="estado falha" role="alert">
      <p>{texto}</p>
      {onTentar && <TentarNovamente onClick={onTentar} />}
    </div>
  )
}

/** Grey lines where text will be. Like `Carregando`, they wait a moment. */
export function Esqueleto({ linhas = 3 }: { linhas?: number }) {
  return (
    <div className="esqueleto" aria-hidden="true">
      {Array.from({ length: linhas }, (_, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines are all alike
        <span key={i} />
      ))}
    </div>
  )
}
