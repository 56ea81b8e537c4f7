import type { Ficha } from '../fx/ficha.ts'
import { EFEITOS } from '../fx/presets/index.ts'

export const ORDEM_RARIDADE: readonly Ficha['raridade'][] = ['beyond', 'mitico', 'epico', 'raro']

const REACOES = [
  ['voz', 'reage à sua voz'],
  ['jogando', 'muda quando você joga'],
  ['aoVivo', 'muda quando você está ao vivo'],
] as const

/** The rarest first; within a rarity, as in the catalogue. */
export const efeitosDaLoja = (admin: boolean): Ficha[] =>
  EFEITOS.filter(({ soAdmin }) => admin || !soAdmin).sort(
    (a, b) => ORDEM_RARIDADE.indexOf(a.raridade) - ORDEM_RARIDADE.indexOf(b.raridade),
  )

export const nomesDasFases = ({ fases }: Ficha): readonly string[] => (typeof fases === 'number' ? [] : fases)

/** What an effect can do, in a few words each. */
export function marcasDoEfeito(ficha: Ficha): string[] {
  const fases = nomesDasFases(ficha).length
  const reacoes = REACOES.filter(([sinal]) => ficha.reage.includes(sinal)).map(([, texto]) => texto)
  return fases ? [`${fases} variações de cor`, ...reacoes] : reacoes
}
