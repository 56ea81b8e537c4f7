import type { ContaFortnite } from '#comum/tipos/ranques.ts'
import { emLinha, num } from '../../../lib/jogos/formato.ts'
import { Cabeca, Selo } from '../Cabeca.tsx'
import { Num, Nums, Recado } from '../kit.tsx'

const PRIVADA =
  'As estatísticas dessa conta estão privadas. No Fortnite: Configurações → Conta e privacidade → Mostrar no ranking: Sim.'

export function PerfilFortnite({ conta: { apelido, privada, stats = {} } }: { conta: ContaFortnite }) {
  const { nivelPasse, geral, solo, duo, squad } = stats
  const modos = Object.entries({ Solo: solo, Dupla: duo, Squad: squad }).flatMap(([nome, modo]) =>
    modo && modo.partidas > 0 ? { nome, ...modo } : [],
  )
  return (
    <>
      <Cabeca
        tom="igual"
        figura={
          <Selo>
            <small>{nivelPasse ? 'Nível' : 'Epic'}</small>
            <b>{nivelPasse || '–'}</b>
          </Selo>
        }
        titulo={apelido}
        linha={emLinha('Conta Epic', geral && `${num(geral.partidas)} partidas · ${num(geral.horas)} h jogadas`)}
        alerta={privada && PRIVADA}
      />
      {geral && (
        <Nums>
          <Num rotulo="Vitórias" valor={num(geral.vitorias)} detalhe={`${num(geral.taxaVitoria)}% das partidas`} />
          <Num rotulo="K/D" valor={num(geral.kd)} />
          <Num rotulo="Abates" valor={num(geral.abates)} />
          <Num rotulo="Top 10" valor={num(geral.top10)} />
        </Nums>
      )}
      {modos.length > 0 && (
        <ul className="kit-fichas" aria-label="Modos">
          {modos.map(({ nome, vitorias, kd, partidas }) => (
            <li key={nome}>
              <b>{nome}</b> {num(vitorias)} vitórias · K/D {num(kd)} · {num(partidas)} partidas
            </li>
          ))}
        </ul>
      )}
      {!geral && !privada && <Recado>As estatísticas ainda não chegaram.</Recado>}
    </>
  )
}
