import type { PartidaPubg } from '#comum/tipos/ranques.ts'

/** A place of 0 is none. */
export const noTop10 = ({ colocacao = 0 }: PartidaPubg): boolean => colocacao > 0 && colocacao <= 10

export function resumoDasPartidas(partidas: readonly PartidaPubg[]) {
  const n = partidas.length
  if (!n) return null
  const media = (campo: 'abates' | 'dano') => partidas.reduce((soma, partida) => soma + partida[campo], 0) / n
  const colocacoes = partidas.map(({ colocacao = 0 }) => colocacao).filter((lugar) => lugar > 0)
  return {
    n,
    vitorias: partidas.filter(({ venceu }) => venceu).length,
    top10: partidas.filter(noTop10).length,
    abatesPorPartida: media('abates').toLocaleString('pt-BR', { maximumFractionDigits: 1 }),
    dano: Math.round(media('dano')),
    melhor: colocacoes.length ? Math.min(...colocacoes) : null,
  }
}
