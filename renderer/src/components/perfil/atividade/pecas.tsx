// What the panel's tabs are built from.
import type { ComponentProps, ReactNode } from 'react'
import type { Grupo } from '../../../lib/perfil/atividade/mes.ts'
import { duracao, lojaSteam, quando } from '../../../lib/perfil/atividade/textos.ts'
import { Imagem } from '../../base/Imagem.tsx'
import './pecas.css'

export const Bloco = ({ titulo, nota, children }: { titulo: string; nota?: string; children: ReactNode }) => (
  <section className="atv-bloco" aria-label={titulo}>
    <header className="titulo-com-nota">
      <h3>{titulo}</h3>
      {nota && <small className="rubrica">{nota}</small>}
    </header>
    {children}
  </section>
)

export const Nota = ({ children }: { children: ReactNode }) => <p className="atv-nota">{children}</p>

export const Numero = ({ valor, rotulo, apagado }: { valor: ReactNode; rotulo: string; apagado?: boolean }) => (
  <li className="atv-numero" data-apagado={apagado || undefined}>
    <b>{valor}</b> <small>{rotulo}</small>
  </li>
)

/** A game's picture, or a box of its size. */
export const Capa = ({ src }: { src: string | undefined }) => (
  <span className="atv-capa">
    <Imagem fontes={[src]} loading="lazy" />
  </span>
)

/** Leads to a game's page in Steam's store; without a proper id it only shows. */
export function NaSteam({ appid, title, ...resto }: ComponentProps<'a'> & { appid: number | undefined }) {
  const href = lojaSteam(appid)
  return <a {...resto} {...(href && { href, title, target: '_blank', rel: 'noreferrer' })} />
}

const Barra = ({ valor, maximo }: { valor: number; maximo: number }) => (
  <i aria-hidden="true" style={{ width: `${Math.max(3, Math.round((100 * valor) / Math.max(maximo, 1)))}%` }} />
)

interface Posto {
  nome: string
  /** The length of its bar, against the first row's. */
  valor: number
  texto: string
  detalhe?: string | undefined
  figura?: ReactNode
}

/** Rows over bars, the largest first. */
export const Postos = ({ postos }: { postos: Posto[] }) => (
  <ol className="atv-postos">
    {postos.map(({ nome, valor, texto, detalhe, figura }, i) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: names may repeat, and the list never changes
      <li key={i}>
        <Barra valor={valor} maximo={postos[0]?.valor ?? 0} />
        {figura}
        <span title={nome}>{nome}</span> <b>{texto}</b> {detalhe !== undefined && <small>{detalhe}</small>}
      </li>
    ))}
  </ol>
)

interface PropsDaLista {
  itens: Grupo[]
  rotulo?: (valor: string) => string
  vazio?: string
  max?: number
}

export function Lista({ itens, rotulo = String, vazio, max = 6 }: PropsDaLista) {
  if (!itens.length) return vazio && <Nota>{vazio}</Nota>
  const postos = itens.slice(0, max).map(({ valor, minutos, vezes, ultima }) => ({
    nome: rotulo(valor),
    valor: minutos,
    texto: duracao(minutos),
    detalhe: `${vezes}× · ${quando(ultima)}`,
  }))
  return <Postos postos={postos} />
}
