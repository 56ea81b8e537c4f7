// What can be told of a tournament by looking at it. The service has the last word on every right.
import {
  type Formato,
  MAXIMOS_DE_TIMES,
  type PartidaDeTorneio,
  type Time,
  type Torneio,
} from '#comum/tipos/torneios.ts'
import { AO_VIVO, DESTAQUE } from './tabelas.ts'

export const ESTADO = new Map([
  ['inscricoes', { rotulo: 'Inscrições abertas', cor: DESTAQUE }],
  ['checkin', { rotulo: 'Check-in', cor: DESTAQUE }],
  ['andamento', { rotulo: 'Em andamento', cor: AO_VIVO }],
  ['encerrado', { rotulo: 'Encerrado', cor: '#f2c94c' }],
  ['cancelado', { rotulo: 'Cancelado', cor: 'var(--text-2)' }],
])

const ULTIMAS_RODADAS = ['Final', 'Semifinal', 'Quartas', 'Oitavas']

export const nomeDaRodada = (r: number, total: number): string => ULTIMAS_RODADAS[total - r] ?? `Rodada ${r}`

export const rolando = ({ estado }: { estado: string }): boolean => estado === 'andamento'
export const temChave = (t: Torneio): boolean => rolando(t) || t.estado === 'encerrado'
export const vagasDoTime = (t: Torneio, { jogadores }: Time): number => Math.max(0, t.tamanhoTime - jogadores.length)

/** The count that a form shows and sends: the chosen one where the format offers it. */
export const maximoDeTimes = (formato: Formato, escolhido: number): number =>
  MAXIMOS_DE_TIMES[formato].find((n) => n === escolhido) ?? MAXIMOS_DE_TIMES[formato][1]

/** Each round with its matches, the first round first. */
export const porRodada = (partidas: readonly PartidaDeTorneio[]): [number, PartidaDeTorneio[]][] =>
  [...Map.groupBy(partidas, ({ rodada }) => rodada)].sort(([uma], [outra]) => uma - outra)

export type TimesPorId = ReadonlyMap<string | null, Time>

/** The side whose captain reported the score; none when the organisation did. */
const ladoQueReportou = ({ a, b, reportadoPor }: PartidaDeTorneio, times: TimesPorId) =>
  reportadoPor && [a, b].find((lado) => times.get(lado)?.capitao?.id === reportadoPor.id)

/** What a match offers the user. */
export function direitosNaPartida(p: PartidaDeTorneio, { meuTime, souCapitao, organizo }: Torneio, times: TimesPorId) {
  const minha = meuTime !== null && (p.a === meuTime || p.b === meuTime)
  const ehCapitao = minha && souCapitao
  const reportou = ladoQueReportou(p, times)
  return {
    minha,
    reporta: ['pronta', 'reportada', 'contestada'].includes(p.estado) && (ehCapitao || organizo),
    confirma: p.estado === 'reportada' && ehCapitao && Boolean(reportou) && reportou !== meuTime,
    mantem: p.estado === 'contestada' && organizo,
  }
}

export function situacaoDaPartida(p: PartidaDeTorneio, times: TimesPorId): string {
  switch (p.estado) {
    case 'folga':
      return 'folga'
    case 'pronta':
      return 'pode jogar'
    case 'reportada': {
      const deFora = p.reportadoPor && !ladoQueReportou(p, times)
      return `placar de ${p.reportadoPor?.nome || 'alguém'}${deFora ? ' (organização)' : ''}, falta confirmar`
    }
    case 'contestada':
      return 'contestado'
    case 'confirmada':
      if (!p.conferida) return 'confirmado'
      return p.conferida === 'faceit' ? 'conferido na FACEIT' : 'conferido na Riot'
    default:
      return 'aguardando'
  }
}
