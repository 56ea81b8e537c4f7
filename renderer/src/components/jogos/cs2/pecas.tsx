import type { ReactNode } from 'react'
import type { PerfilCs2 } from '#comum/cs2/leetify.ts'
import type { Comparacao } from '../../../lib/jogos/cs2/analise.ts'
import { atraso, comSinal, nota, SITE_DA_LEETIFY } from '../../../lib/jogos/cs2/formato.ts'
import { Num, Secao } from '../kit.tsx'
import './pecas.css'

interface PropsDoNumero {
  rotulo: string
  valor: ReactNode
  detalhe?: string | undefined
  comparacao?: Comparacao | null
  ajuda?: string
}

export const Numero = ({ rotulo, valor, detalhe, comparacao, ajuda }: PropsDoNumero) => (
  <Num className="cs-numero" title={ajuda} rotulo={rotulo} valor={valor} detalhe={detalhe}>
    {comparacao && <em data-tom={comparacao.tom}>{comparacao.texto}</em>}
  </Num>
)

/** Tiles in rows of equal cells. */
export const Grade = ({ children }: { children: ReactNode }) => <div className="cs-grade">{children}</div>

export const Numeros = ({ titulo, children }: { titulo: string; children: ReactNode }) => (
  <Secao titulo={titulo}>
    <Grade>{children}</Grade>
  </Secao>
)

/** A Leetify rating, coloured by its sign. */
export function Nota({ de }: { de: number | undefined }) {
  const valor = nota(de)
  return (
    <span className="cs-nota" data-tom={valor ? (valor > 0 ? 'bom' : 'ruim') : undefined}>
      {comSinal(valor)}
    </span>
  )
}

/** A warning strip. */
export const Aviso = ({ children }: { children: ReactNode }) => <p className="cs-aviso">{children}</p>

export function LeetifyAtrasada({ partidas }: { partidas: PerfilCs2['recent_matches'] }) {
  const quanto = atraso(partidas[0]?.finished_at)
  if (!quanto) return null
  return (
    <Aviso>
      A partida mais recente que a Leetify tem sua é de <b>{quanto} atrás</b>. Ela só importa de quem entra em{' '}
      <b>{SITE_DA_LEETIFY}</b> com a Steam — entre uma vez lá e as recentes aparecem aqui.
    </Aviso>
  )
}
