// What the League views share.
import { Fragment, type ReactNode } from 'react'
import { iconeCampeao } from '#comum/lol/enderecos.ts'
import type { Figura } from '#comum/lol/patch.ts'
import type { resumoDeElo } from '../../../lib/jogos/elo.ts'
import { useTracker } from '../../../lib/jogos/lol/useTracker.ts'
import { Imagem } from '../../base/Imagem.tsx'
import { tingido } from '../../perfil/selos/tingido.ts'
import '../kit.css'
import './pecas.css'

interface PropsDoCampeao {
  id: number | null
  nome: string | null
  /** Only hovered, so it may still change. */
  incerto?: boolean
}

export const IconeCampeao = ({ id, nome, incerto }: PropsDoCampeao) => (
  <span className="lol-campeao" data-incerto={incerto || undefined} aria-hidden="true">
    <Imagem fontes={[id !== null && iconeCampeao(id)]} reserva={nome?.[0]} />
  </span>
)

export const Icone = ({ figura, dica = figura.nome }: { figura: Figura; dica?: string }) => (
  <span className="lol-icone" role="img" aria-label={figura.nome} title={dica}>
    <Imagem fontes={[figura.icone]} reserva={figura.nome.slice(0, 3)} />
  </span>
)

interface PropsDaFileira {
  ids: number[] | undefined
  tipo?: 'itens' | 'runas' | 'estilos' | 'invocador'
  /** Arrows between them: this is their order. */
  seta?: boolean
  /** During a match: items tell their price, and what the patch table lacks is left out instead of shown by its id. */
  noJogo?: boolean
}

/** Things of the patch table as a row of icons. */
export function Fileira({ ids = [], tipo = 'itens', seta = false, noJogo = false }: PropsDaFileira) {
  const tabela = useTracker((t) => t.tabela)
  const visiveis = noJogo ? ids.filter((id) => tabela?.[tipo][id]) : ids
  if (!visiveis.length) return null
  return (
    <span className="lol-fileira" data-tipo={tipo}>
      {visiveis.map((id, i) => {
        const figura = tabela?.[tipo][id]
        const nome = figura?.nome ?? `#${id}`
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: an item may be there twice
          <Fragment key={i}>
            {seta && i > 0 && <span aria-hidden="true">›</span>}
            {figura?.icone ? (
              <Icone figura={figura} dica={noJogo && 'preco' in figura ? `${nome} — ${figura.preco}` : nome} />
            ) : (
              <small title={nome}>#{id}</small>
            )}
          </Fragment>
        )
      })}
    </span>
  )
}

export const Elo = ({ resumo }: { resumo: NonNullable<ReturnType<typeof resumoDeElo>> }) => (
  <span className="lol-elo" {...tingido(resumo.cor)}>
    <strong>{resumo.casa}</strong> <small>{resumo.detalhe}</small>
  </span>
)

interface PropsDaBuild {
  /** The champion that the build was chosen against. */
  adversario: number | null
  resumo: string | false
  /** What stands under each label; nothing leaves the row out. */
  linhas: Record<string, ReactNode>
  children?: ReactNode
}

export function CartaoDeBuild({ adversario, resumo, linhas, children }: PropsDaBuild) {
  const contra = useTracker((t) => t.tabela?.campeoes[adversario ?? 0]?.nome)
  return (
    <section className="kit-cartao lol-build" aria-label="Sua build">
      <header className="titulo-com-nota">
        <strong>Sua build{contra && ` · contra ${contra}`}</strong>
        {resumo && <small>{resumo}</small>}
      </header>
      <dl>
        {Object.entries(linhas).map(
          ([rotulo, conteudo]) =>
            conteudo && (
              <div key={rotulo}>
                <dt className="rubrica">{rotulo}</dt>
                <dd>{conteudo}</dd>
              </div>
            ),
        )}
      </dl>
      {children}
    </section>
  )
}

interface PropsDaNota {
  titulo: string
  esperando?: boolean
  acoes?: ReactNode
  children: ReactNode
}

export const Nota = ({ titulo, esperando, acoes, children }: PropsDaNota) => (
  <div className="kit-cartao lol-nota" role="status">
    {esperando && <span className="giro" />}
    <div>
      <strong>{titulo}</strong>
      <p>{children}</p>
    </div>
    {acoes}
  </div>
)

/** Above 0 is good news. */
export const tomDe = (diferenca: number): 'bom' | 'ruim' | undefined =>
  diferenca ? (diferenca > 0 ? 'bom' : 'ruim') : undefined
