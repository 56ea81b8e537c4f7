import type { PartidaPubg } from '#comum/tipos/ranques.ts'
import { num, quando } from '../../../lib/jogos/formato.ts'
import { noTop10 } from '../../../lib/jogos/pubg/resumo.ts'
import './CartaoPartidaPubg.css'

const LEGENDAS = { vitoria: 'chicken dinner', top10: 'top 10', resto: 'colocação' }

export function CartaoPartidaPubg({ partida }: { partida: PartidaPubg }) {
  const { venceu, colocacao, mapa, modo, tipo, squad = [], abates, dano, em } = partida
  const fim = venceu ? 'vitoria' : noTop10(partida) ? 'top10' : 'resto'
  return (
    <li className="kit-cartao pubg-partida" data-fim={fim}>
      <p className="pubg-partida-lugar">
        <b>{colocacao ? `#${colocacao}` : '–'}</b> <small>{LEGENDAS[fim]}</small>
      </p>
      <div className="pubg-partida-onde">
        <b>{mapa}</b>
        <small>
          {modo} {tipo === 'competitive' && <span className="kit-etiqueta">Ranqueada</span>}
        </small>
        {squad.length > 0 && <small>com {squad.map(({ nome }) => nome).join(', ')}</small>}
      </div>
      <p>
        <b>{abates}</b> <small>{abates === 1 ? 'abate' : 'abates'}</small>
      </p>
      <p>
        <b>{num(dano)}</b> <small>dano</small>
      </p>
      <small className="pubg-partida-quando">{quando(em)}</small>
    </li>
  )
}
