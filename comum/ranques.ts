// The names and the order of ranks, which the service needs as much as the pages.
import type { FilaLol } from './tipos/ranques.ts'

/** League's tiers, from the lowest. */
export const NOME_DO_TIER: ReadonlyMap<string, string> = new Map([
  ['IRON', 'Ferro'],
  ['BRONZE', 'Bronze'],
  ['SILVER', 'Prata'],
  ['GOLD', 'Ouro'],
  ['PLATINUM', 'Platina'],
  ['EMERALD', 'Esmeralda'],
  ['DIAMOND', 'Diamante'],
  ['MASTER', 'Mestre'],
  ['GRANDMASTER', 'Grão-Mestre'],
  ['CHALLENGER', 'Desafiante'],
])

export const SEM_DIVISAO: ReadonlySet<string> = new Set(['MASTER', 'GRANDMASTER', 'CHALLENGER'])

/** "Ouro II", "Mestre". */
export function casaDoLol({ tier, divisao }: FilaLol): string {
  const nome = NOME_DO_TIER.get(tier) ?? tier
  return divisao && !SEM_DIVISAO.has(tier) ? `${nome} ${divisao}` : nome
}

/** Valorant's tiers, from the lowest. */
export const TIERS_VALORANT = [
  { id: 'IRON', nome: 'Ferro', cor: '#8f9499' },
  { id: 'BRONZE', nome: 'Bronze', cor: '#c08a58' },
  { id: 'SILVER', nome: 'Prata', cor: '#cdd6dc' },
  { id: 'GOLD', nome: 'Ouro', cor: '#ecc463' },
  { id: 'PLATINUM', nome: 'Platina', cor: '#4fc6d6' },
  { id: 'DIAMOND', nome: 'Diamante', cor: '#cf9ff7' },
  { id: 'ASCENDANT', nome: 'Ascendente', cor: '#4ad69b' },
  { id: 'IMMORTAL', nome: 'Imortal', cor: '#ef5d77' },
  { id: 'RADIANT', nome: 'Radiante', cor: '#fff0a6' },
] as const
