import type { ReactNode } from 'react'
import { fotoDoGato } from '../../../lib/presenca/fotoDoGato.ts'
import { IconCheck } from '../../icons/index.ts'
import './blocos.css'

interface PropsDaSecao {
  titulo: ReactNode
  nota?: string | undefined
  /** A control beside the heading. */
  lado?: ReactNode
  children: ReactNode
}

export const Secao = ({ titulo, nota, lado, children }: PropsDaSecao) => (
  <section className="loja-secao">
    <header>
      <div>
        <h2>{titulo}</h2>
        {nota && <p className="loja-nota">{nota}</p>}
      </div>
      {lado}
    </header>
    {children}
  </section>
)

/** A lit panel that tells how something stands. */
export const Quadro = ({ rotulo, titulo, children }: { rotulo: string; titulo: string; children: ReactNode }) => (
  <section className="loja-quadro">
    <span className="rubrica loja-rotulo">{rotulo}</span>
    <h2>{titulo}</h2>
    {children}
  </section>
)

export const EmBreve = () => <em className="loja-marca">em breve</em>

export const Inclui = ({
  linhas,
  chega = [],
}: {
  linhas: readonly string[]
  chega?: readonly string[] | undefined
}) => (
  <ul className="loja-inclui">
    {linhas.map((linha) => (
      <li key={linha}>
        <IconCheck size={14} />
        {linha}
      </li>
    ))}
    {chega.map((linha) => (
      <li key={linha} data-chega>
        <IconCheck size={14} />
        <span>
          {linha} <EmBreve />
        </span>
      </li>
    ))}
  </ul>
)

export function Gato({ gato, fase, lado }: { gato: string; fase?: string; lado: number }) {
  const foto = fotoDoGato(gato, fase)
  return foto && <img className="loja-gato" src={foto} width={lado} height={lado} alt="" draggable={false} />
}
