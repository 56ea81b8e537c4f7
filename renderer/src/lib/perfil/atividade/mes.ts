import type { Trecho } from '#comum/tipos/atividade.ts'
import { horaDoServico } from '../../estado/horaDoServico.ts'

const MINUTO_MS = 60_000

/** A local day, and its whole minutes. A game inside a call counts in both kinds, and once in `total`. */
export interface Dia {
  ini: number
  fim: number
  voz: number
  jogo: number
  total: number
}

/** `trechos` in the order of their start. */
function somarDia(ini: number, fim: number, trechos: readonly (Trecho & { ate: number })[]): Dia {
  const ms = { voz: 0, jogo: 0, total: 0 }
  let alcancado = ini
  for (const { tipo, em, ate } of trechos) {
    const [de, para] = [Math.max(em, ini), Math.min(ate, fim)]
    if (para <= de || (tipo !== 'voz' && tipo !== 'jogo')) continue
    ms[tipo] += para - de
    ms.total += Math.max(0, para - Math.max(de, alcancado))
    alcancado = Math.max(alcancado, para)
  }
  const emMinutos = (quanto: number) => Math.round(quanto / MINUTO_MS)
  return { ini, fim, voz: emMinutos(ms.voz), jogo: emMinutos(ms.jogo), total: emMinutos(ms.total) }
}

/** The last days, oldest first and today last. */
export function mesPorDia(trechos: readonly Trecho[], dias = 30): Dia[] {
  const hoje = new Date(horaDoServico())
  // By the calendar, since a day on which the clocks change has 23 or 25 hours.
  const meiaNoite = (haDias: number) => new Date(hoje.getFullYear(), hoje.getMonth(), hoje.getDate() - haDias).getTime()
  const fechados = trechos
    .map((trecho) => ({
      ...trecho,
      ate: trecho.ate ?? Math.min(hoje.getTime(), trecho.em + trecho.minutos * MINUTO_MS),
    }))
    .sort((a, b) => a.em - b.em)
  return Array.from({ length: dias }, (_, i) => somarDia(meiaNoite(dias - 1 - i), meiaNoite(dias - 2 - i), fechados))
}

export interface Grupo {
  valor: string
  minutos: number
  vezes: number
  /** When the latest stretch began. */
  ultima: number
}

/** Most minutes first. */
export const somarPorNome = (trechos: readonly Trecho[]): Grupo[] =>
  Array.from(
    Map.groupBy(trechos, ({ valor }) => valor),
    ([valor, seus]) => ({
      valor,
      minutos: seus.reduce((soma, { minutos }) => soma + minutos, 0),
      vezes: seus.length,
      ultima: Math.max(...seus.map(({ em }) => em)),
    }),
  ).sort((a, b) => b.minutos - a.minutos)
