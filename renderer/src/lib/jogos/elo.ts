import { casaDoLol, NOME_DO_TIER } from '#comum/ranques.ts'
import type { Elo, FilaLol } from '#comum/tipos/ranques.ts'

export { NOME_DO_TIER }

export const COR_DO_TIER: ReadonlyMap<string, string> = new Map([
  ['IRON', '#8a8a8a'],
  ['BRONZE', '#b0703c'],
  ['SILVER', '#a9bac9'],
  ['GOLD', '#e6b93c'],
  ['PLATINUM', '#4fd0c0'],
  ['EMERALD', '#49c07b'],
  ['DIAMOND', '#7aa6ff'],
  ['MASTER', '#b45cff'],
  ['GRANDMASTER', '#ff6068'],
  ['CHALLENGER', '#57dcff'],
])

/** One queue's rank; `fila` is "flex", or anything else for Solo/Duo. */
export type RanqueLol = FilaLol & { fila?: string | undefined }

/** Somebody's League rank in words: of Solo/Duo, else of Flex. */
export function resumoDeElo(elo: Elo | null | undefined) {
  const fila = elo?.soloq ?? elo?.flex
  if (!fila) return null
  const { tier, pontos, taxa, vitorias = 0, derrotas = 0 } = fila
  const partes = [
    pontos !== undefined && `${pontos} PDL`,
    typeof taxa === 'number' && `${taxa}% em ${vitorias + derrotas}`,
    !elo?.soloq && 'Flex',
  ]
  return {
    casa: casaDoLol(fila),
    cor: COR_DO_TIER.get(tier) ?? 'var(--text-2)',
    detalhe: partes.filter(Boolean).join(' · '),
  }
}

/** The same for a badge or a single queue; null for a tier without an emblem. */
export function resumoDoSeloLol(rank: RanqueLol | null | undefined) {
  if (!rank || !COR_DO_TIER.has(rank.tier)) return null
  const { tier, divisao, pontos = 0 } = rank
  const flex = rank.fila === 'flex'
  const resumo = resumoDeElo({ [flex ? 'flex' : 'soloq']: { tier, divisao, pontos } })
  return resumo && { ...resumo, pontos, fila: flex ? 'Flex' : 'Solo/Duo' }
}
