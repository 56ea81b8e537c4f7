import { Fragment } from 'react'
import type { Nota } from '#comum/tipos/novidades.ts'
import { type Pedaco, pedacos } from '../../../lib/novidades/marcacao.ts'
import { useNovidades } from '../../../lib/novidades/useNovidades.ts'
import { dataPorExtenso } from '../../../lib/novidades/versoes.ts'
import { murelApp } from '../../../ponte.ts'
import './ListaNovidades.css'

const TIPOS = { novo: 'Novo', melhoria: 'Melhoria', correcao: 'Correção', seguranca: 'Segurança' }

function desenhar(pedaco: Pedaco) {
  switch (pedaco.t) {
    case 'texto':
      return pedaco.v
    case 'negrito':
      return <strong>{pedaco.v}</strong>
    case 'codigo':
      return <code>{pedaco.v}</code>
    case 'link':
      // No anchor: the privileged process checks the address again, and opens it.
      return (
        <button
          type="button"
          title={pedaco.href}
          onClick={() => murelApp.abrirLinkNovidades(pedaco.href).catch(() => {})}
        >
          {pedaco.v}
        </button>
      )
  }
}

function Linha({ texto }: { texto: string }) {
  const hosts = useNovidades((n) => n.hosts)
  // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place in the line
  return pedacos(texto, hosts).map((pedaco, i) => <Fragment key={i}>{desenhar(pedaco)}</Fragment>)
}

export function NotaVersao({ nota, destaque = false }: { nota: Nota; destaque?: boolean }) {
  return (
    <article className="novidades-nota" data-destaque={destaque || undefined}>
      <header>
        {destaque && <span className="ficha">Versão atual</span>}
        <h3>Versão {nota.version}</h3>
        <time dateTime={nota.released_on}>{dataPorExtenso(nota.released_on)}</time>
      </header>
      <p>
        <Linha texto={nota.summary} />
      </p>
      {Object.entries(TIPOS).map(([tipo, rotulo]) => {
        const itens = nota.items.filter((item) => item.tipo === tipo)
        if (!itens.length) return null
        return (
          <section key={tipo} data-tipo={tipo}>
            <h4 className="rubrica">{rotulo}</h4>
            <ul>
              {itens.map(({ texto }, i) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a note's items never move
                <li key={i}>
                  <Linha texto={texto} />
                </li>
              ))}
            </ul>
          </section>
        )
      })}
    </article>
  )
}

/** The current version's notes, and the older ones folded below. */
export function ListaNovidades() {
  const { notas, offline, carregado } = useNovidades()
  const [atual, ...anteriores] = notas
  if (!atual) {
    const semNotas = offline ? 'Sem conexão, e nenhuma cópia guardada ainda.' : 'Nenhuma novidade publicada ainda.'
    return <p className="novidades-vazio">{carregado ? semNotas : 'Carregando as novidades…'}</p>
  }
  return (
    <div className="novidades">
      {offline && <p role="status">Sem conexão: mostrando a última cópia guardada.</p>}
      <NotaVersao nota={atual} destaque />
      {anteriores.length > 0 && <h3 className="rubrica">Versões anteriores</h3>}
      {anteriores.map((nota) => (
        <details key={nota.version}>
          <summary>
            <strong>{nota.version}</strong> <span>{nota.summary}</span>
          </summary>
          <NotaVersao nota={nota} />
        </details>
      ))}
    </div>
  )
}
