/*
 * Shows the tournament's teams as a grid of cards, each with its seed, Elo and players, or a
 * single line when there are none. While `temChave` is false a card also tells whether the team
 * has checked in; after that the mark is dropped.
 */
import { temChave } from '../../../lib/eventos/torneio.ts'
import { useTorneio } from '../../../lib/eventos/useTorneio.ts'
import { Etiqueta, Rosto } from '../pecas.tsx'

export function Times() {
  const { t } = useTorneio()
  // No grid is drawn for zero teams. Below, `semente` and `elo` are compared with null, so a 0
  // would still be shown.
  if (!t.times.length) return <p className="torneio-vazio">Nenhum time ainda.</p>
  return (
    <div className="torneio-grade">
      {t.times.map(({ id, nome, semente, elo, checkin, jogadores }) => (
        <article key={id} className="torneio-bloco" aria-label={nome} data-meu={id === t.meuTime || undefined}>
          <header>
            <h3>
              {semente !== null && <span>#{semente} </span>}
              {nome}
            </h3>
            {elo !== null && <small title="Elo médio dos jogadores, pelas contas vinculadas">elo {elo}</small>}
            {!temChave(t) &&
              (checkin ? <Etiqueta cor="var(--success)">check-in</Etiqueta> : <small>sem check-in</small>)}
          </header>
          <ul className="torneio-jogadores">
            {jogadores.map((jogador) => (
              <li key={jogador.id}>
                <Rosto pessoa={jogador} />
                {jogador.nome}
              </li>
            ))}
          </ul>
        </article>
      ))}
    </div>
  )
}
