import { MIDIA_DO_VALORANT } from '#comum/enderecos.ts'
import { TIERS_VALORANT } from '#comum/ranques.ts'
import type { Valorant } from '#comum/tipos/ranques.ts'

export const COR_DO_VALORANT = '#ed818c'

const TIER_TABELA_UUID = '03621f52-342b-cf4e-4f86-9350a49c6d04'
const NUMERO_DO_RADIANTE = 27

const POR_ID = new Map<string | undefined, { nome: string; cor: string; indice: number }>(
  TIERS_VALORANT.map(({ id, nome, cor }, indice) => [id, { nome, cor, indice }]),
)

/** The number by which the media service knows a tier's icon. */
export function numeroDoTier(tier: string | undefined, divisao = 1): number | null {
  if (tier === 'RADIANT') return NUMERO_DO_RADIANTE
  const indice = POR_ID.get(tier)?.indice
  if (indice === undefined) return null
  return 3 + 3 * indice + (Number.isInteger(divisao) ? Math.min(3, Math.max(1, divisao)) - 1 : 0)
}

/** The address when it is the media service's. The slash counts: a longer host name begins with the same letters. */
export const daMidiaDoValorant = (url: string | undefined): string | null =>
  url?.startsWith(`${MIDIA_DO_VALORANT}/`) ? url : null

export function urlIconeTier(tier: string | undefined, divisao?: number, iconeExplicito?: string): string | null {
  const numero = numeroDoTier(tier, divisao)
  const daTabela = numero ? `${MIDIA_DO_VALORANT}/competitivetiers/${TIER_TABELA_UUID}/${numero}/largeicon.png` : null
  return daMidiaDoValorant(iconeExplicito) ?? daTabela
}

/** "Ouro 2" and its colour; null for a tier that isn't known. */
export function resumoValorant(rank: Pick<Valorant, 'tier' | 'divisao'> | null | undefined) {
  const tier = POR_ID.get(rank?.tier)
  return tier ? { casa: rank?.divisao ? `${tier.nome} ${rank.divisao}` : tier.nome, cor: tier.cor } : null
}
