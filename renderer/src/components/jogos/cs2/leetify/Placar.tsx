import type { JogadorLeetify } from '#comum/cs2/leetify.ts'
import { decimal, TRACO } from '../../../../lib/jogos/cs2/formato.ts'
import { Nota } from '../pecas.tsx'
import './Placar.css'

const LEGENDA = 'K / M / A · ADR · HS · nota'
const PONTO = ' · '

interface Props {
  time: JogadorLeetify[]
  titulo: string
  classe: 'meu' | 'deles'
}

export const Placar = ({ time, titulo, classe }: Props) => (
  <div className="kit-cartao cs-placar" data-time={classe}>
    <table aria-label={titulo}>
      <thead>
        <tr>
          <th className="rubrica">{titulo}</th>
          {LEGENDA.split(PONTO).map((coluna, i) => (
            <th key={coluna} className="rubrica">
              {i > 0 && <span aria-hidden="true">{PONTO}</span>}
              {coluna}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {time.map(({ steam64, nome = TRACO, murel, eu, abates, mortes, assistencias, adr, hs, nota }) => (
          <tr key={steam64 ?? nome} aria-current={eu || undefined}>
            <th scope="row">
              <div>
                <span title={murel ? `${nome} na Steam` : nome}>{murel?.nome ?? nome}</span>
                {murel && (
                  <small className="kit-etiqueta" title="também está no Murel">
                    Murel
                  </small>
                )}
              </div>
            </th>
            <td>{`${abates} / ${mortes} / ${assistencias}`}</td>
            <td>{decimal(adr)}</td>
            <td>{hs === undefined ? TRACO : `${hs}%`}</td>
            <td>
              <Nota de={nota} />
            </td>
          </tr>
        ))}
      </tbody>
    </table>
  </div>
)
