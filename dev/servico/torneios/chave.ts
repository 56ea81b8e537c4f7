// Who meets whom, and who leads. Teams come as their ids, best seed first.
import type { Nomeado } from '#comum/tipos/eventos.ts'
import type { Colocado, PartidaDeTorneio } from '#comum/tipos/torneios.ts'

const PONTOS_POR_VITORIA = 3

export type Par = [a: string | null, b: string | null]

/** The rounds of a knockout; only the first has teams. The best seeds get the byes, and 1 and 2 can only meet last. */
export function eliminatoria(times: readonly string[]): Par[][] {
  let sementes = [0]
  while (sementes.length < times.length) sementes = sementes.flatMap((s, _, { length }) => [s, 2 * length - 1 - s])
  const lugares = sementes.map((semente) => times[semente] ?? null)
  const rodadas: Par[][] = []
  for (let partidas = lugares.length / 2; partidas >= 1; partidas /= 2) {
    const nomes = rodadas.length ? [] : lugares
    rodadas.push(Array.from({ length: partidas }, (_, i) => [nomes[2 * i] ?? null, nomes[2 * i + 1] ?? null]))
  }
  return rodadas
}

/** The rounds of a league: one team stays and the others turn round it. With an odd number, one rests in each. */
export function todosContraTodos(times: readonly string[]): Par[][] {
  const [fixo = null, ...outros] = times.length % 2 ? [...times, null] : times
  return outros.map((_, rodada) => {
    const roda = [fixo, ...outros.slice(rodada), ...outros.slice(0, rodada)]
    return roda
      .slice(0, roda.length / 2)
      .map((a, i): Par => [a, roda.at(-1 - i) ?? null])
      .filter(([a, b]) => a && b)
  })
}

type Resultado = Pick<PartidaDeTorneio, 'a' | 'b' | 'estado' | 'placarA' | 'placarB'>

/** By points, then by balance, then in the order given. */
export function classificar(times: readonly Nomeado[], partidas: readonly Resultado[]): Colocado[] {
  const linhas = times.map(({ id, nome }) => {
    const saldos = partidas
      .filter(({ a, b, estado }) => estado === 'confirmada' && (a === id || b === id))
      .map(({ a, placarA, placarB }) => (a === id ? 1 : -1) * ((placarA ?? 0) - (placarB ?? 0)))
    const vitorias = saldos.filter((saldo) => saldo > 0).length
    return {
      id,
      nome,
      pontos: PONTOS_POR_VITORIA * vitorias,
      jogos: saldos.length,
      vitorias,
      derrotas: saldos.length - vitorias,
      saldo: saldos.reduce((soma, saldo) => soma + saldo, 0),
    }
  })
  return linhas.sort((um, outro) => outro.pontos - um.pontos || outro.saldo - um.saldo)
}
