import { nomeDaRodada, porRodada } from '../../../lib/eventos/torneio.ts'
import { useTorneio } from '../../../lib/eventos/useTorneio.ts'
import { Partida } from './Partida.tsx'
import './Chave.css'

function Tabela() {
  const { t } = useTorneio()
  return (
    <table className="chave-tabela">
      <thead>
        <tr>
          {['#', 'Time', 'Pts', 'J', 'V', 'D', 'Saldo'].map((coluna) => (
            <th key={coluna}>{coluna}</th>
          ))}
        </tr>
      </thead>
      <tbody>
        {t.classificacao.map(({ id, nome, pontos, jogos, vitorias, derrotas, saldo }, i) => (
          <tr key={id} data-meu={id === t.meuTime || undefined}>
            <td>{i + 1}</td>
            <th scope="row">{nome}</th>
            <td>
              <b>{pontos}</b>
            </td>
            <td>{jogos}</td>
            <td>{vitorias}</td>
            <td>{derrotas}</td>
            <td>{saldo > 0 ? `+${saldo}` : saldo}</td>
          </tr>
        ))}
      </tbody>
    </table>
  )
}

function PontosCorridos() {
  const { t } = useTorneio()
  return (
    <>
      <Tabela />
      {porRodada(t.partidas).map(([rodada, partidas]) => (
        <section key={rodada} className="agenda" aria-label={`Rodada ${rodada}`}>
          <h3 className="rubrica agenda-titulo">Rodada {rodada}</h3>
          <div className="torneio-grade">
            {partidas.map((p) => (
              <Partida key={p.id} p={p} />
            ))}
          </div>
        </section>
      ))}
    </>
  )
}

function Eliminatoria() {
  const { t } = useTorneio()
  return (
    <div className="chave">
      <div className="chave-colunas">
        {porRodada(t.partidas).map(([rodada, partidas]) => (
          <section key={rodada} aria-label={nomeDaRodada(rodada, t.rodadas)}>
            <h3 className="rubrica agenda-titulo">{nomeDaRodada(rodada, t.rodadas)}</h3>
            <ol>
              {partidas.map((p) => (
                <li key={p.id}>
                  <Partida p={p} />
                </li>
              ))}
            </ol>
          </section>
        ))}
      </div>
    </div>
  )
}

export function Chave() {
  return useTorneio().t.formato === 'pontos' ? <PontosCorridos /> : <Eliminatoria />
}
