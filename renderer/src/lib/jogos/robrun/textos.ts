import type { FimDeCorrida, Motivo } from '#comum/robrun/corrida.ts'
import { moeda } from '#comum/robrun/formato.ts'
import type { Membro } from '../../presenca/membros.ts'

export const PAPEL_ROBRUN = new Map([
  ['citizen', 'cidadão'],
  ['robber', 'ladrão'],
  ['hubber', 'no motel'],
  ['settler', 'em casa'],
  ['prisoner', 'preso'],
])

const FINS: Record<Motivo, { com: (dinheiro: string) => string; sem: string }> = {
  extraiu: { com: (dinheiro) => `saiu com ${dinheiro}`, sem: 'voltou sem vender nada' },
  morreu: { com: (dinheiro) => `morreu e perdeu ${dinheiro}`, sem: 'morreu' },
  preso: { com: (dinheiro) => `foi preso e perdeu ${dinheiro}`, sem: 'foi preso' },
  fechou: { com: (dinheiro) => `jogo fechado com ${dinheiro} na mão`, sem: 'jogo fechado' },
}

export const textoDaCorrida = ({ motivo, dinheiro }: FimDeCorrida): string =>
  dinheiro ? FINS[motivo].com(moeda(dinheiro)) : FINS[motivo].sem

export const estaNaCidade = ({ online, bot, jogoId, atividade }: Membro): boolean =>
  online && !bot && (jogoId === 'robrun' || /rob\s*run/i.test(atividade ?? ''))
