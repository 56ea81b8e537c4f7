import type { Pubg } from '#comum/tipos/ranques.ts'

const TIERS_PUBG = new Map([
  ['Bronze', { nome: 'Bronze', cor: '#c08a58' }],
  ['Silver', { nome: 'Prata', cor: '#cdd6dc' }],
  ['Gold', { nome: 'Ouro', cor: '#ecc463' }],
  ['Platinum', { nome: 'Platina', cor: '#4fc6d6' }],
  ['Crystal', { nome: 'Cristal', cor: '#9fd8ff' }],
  ['Diamond', { nome: 'Diamante', cor: '#cf9ff7' }],
  ['Master', { nome: 'Mestre', cor: '#ff9a5c' }],
  ['Survivor', { nome: 'Sobrevivente', cor: '#ff6b6b' }],
])

/** "Ouro 3" and its colour; a tier that isn't known shows its id in the theme's accent. */
export function resumoPubg({ tier, sub }: Pick<NonNullable<Pubg['ranque']>, 'tier' | 'sub'>) {
  const { nome, cor } = TIERS_PUBG.get(tier) ?? { nome: tier, cor: 'var(--accent)' }
  return { nome, casa: sub ? `${nome} ${sub}` : nome, cor }
}
