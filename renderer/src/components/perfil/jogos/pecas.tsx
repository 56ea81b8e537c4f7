// What the panels of all games are put together from.
import type { ReactNode } from 'react'
import { tingido } from '../selos/tingido.ts'
import { ImagemMidia } from './ImagemMidia.tsx'
import '../selos/Ranks.css'
import './pecas.css'

interface PropsDaNota {
  marca?: ReactNode
  titulo?: string
  dica?: string
  children: ReactNode
}

/** Why a panel has nothing to show. */
export const Nota = ({ marca, titulo, dica, children }: PropsDaNota) => (
  <div className="pj-nota">
    {marca}
    {titulo && <b>{titulo}</b>}
    <p>{children}</p>
    {dica && <small>{dica}</small>}
  </div>
)

/** A game's letter in its colour. */
export const Marca = ({ cor, children }: { cor: string; children: string }) => (
  <span className="pj-marca" aria-hidden="true" {...tingido(cor)}>
    {children}
  </span>
)

export const LinhaDaConta = ({ rotulo, children }: { rotulo: string; children: string | undefined }) => (
  <p className="pj-conta">
    <small className="rubrica">{rotulo}</small>
    <span>{children}</span>
  </p>
)

/** A small picture, or the letter that stands for it. */
export const Figura = ({ src, letra }: { src: string | null | undefined; letra: ReactNode }) => (
  <span className="pj-figura" aria-hidden="true">
    <ImagemMidia src={src} fallback={letra} />
  </span>
)

interface PropsDoBloco {
  cor: string
  selo: string
  acima: string
  titulo: string
  children: ReactNode
}

/** A game's main figure beside a round seal. */
export const BlocoComSelo = ({ cor, selo, acima, titulo, children }: PropsDoBloco) => (
  <div className="rank" {...tingido(cor)}>
    <span className="pj-selo" aria-hidden="true">
      {selo}
    </span>
    <div className="rank-texto">
      <small className="rubrica">{acima}</small>
      <b>{titulo}</b>
      <small>{children}</small>
    </div>
  </div>
)

export const Numeros = ({ numeros }: { numeros: [valor: string | number, rotulo: string][] }) => (
  <ul className="pj-numeros">
    {numeros.map(([valor, rotulo]) => (
      <li key={rotulo}>
        <b>{valor}</b>
        <small>{rotulo}</small>
      </li>
    ))}
  </ul>
)
