import type { CorridaGuardada } from '#comum/robrun/contadores.ts'
import { contado, moeda } from '#comum/robrun/formato.ts'
import { quando } from '../../../lib/jogos/formato.ts'
import { useNoTempo } from '../../../lib/pagina/useNoTempo.ts'
import { Secao } from '../kit.tsx'

function Corrida({ corrida: { extraiu, dinheiro, nota, kills, mortes, em } }: { corrida: CorridaGuardada }) {
  const idade = useNoTempo(() => quando(em))
  return (
    <li className="kit-cartao robrun-corrida" data-extraiu={extraiu || undefined}>
      <span>{extraiu ? 'SAQUE' : 'PERDEU'}</span>
      <div>
        <b>{extraiu ? moeda(dinheiro) : 'Sem saque'}</b>
        <p>{extraiu ? 'Voltou com o dinheiro' : 'Morreu, foi preso ou fechou o jogo'}</p>
        {nota && <small>{nota}</small>}
      </div>
      <p>
        {contado(kills, 'kill')} · {contado(mortes, 'morte')} <small>{idade}</small>
      </p>
    </li>
  )
}

export function Historico({ corridas }: { corridas: readonly CorridaGuardada[] }) {
  return (
    <Secao titulo="Histórico de saques e partidas">
      {corridas.length ? (
        <ul className="robrun-historico">
          {corridas.map((corrida) => (
            <Corrida key={corrida.id} corrida={corrida} />
          ))}
        </ul>
      ) : (
        <p className="kit-cartao robrun-vazio">
          Nenhuma corrida ainda. Jogue com o Murel aberto: cada corrida entra aqui sozinha quando você volta ao motel ou
          para casa, morre ou é preso.
        </p>
      )}
    </Secao>
  )
}
