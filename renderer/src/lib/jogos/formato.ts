import { horaDoServico } from '../estado/horaDoServico.ts'

const MINUTO_MS = 60_000

export const num = (valor: number | string | null | undefined): string => Number(valor || 0).toLocaleString('pt-BR')

/** The parts that there are, with a dot between them. */
export const emLinha = (...partes: (string | false | null | undefined)[]): string => partes.filter(Boolean).join(' · ')

export const kda = ({ abates, mortes, assistencias }: Record<'abates' | 'mortes' | 'assistencias', number>): string =>
  `${abates}/${mortes}/${assistencias}`

/** How long ago a moment was; past a day, its date. */
export function quando(momento: number | null | undefined): string {
  if (!momento) return ''
  const minutos = Math.round((horaDoServico() - momento) / MINUTO_MS)
  if (minutos < 60) return `há ${Math.max(1, minutos)} min`
  if (minutos < 24 * 60) return `há ${Math.round(minutos / 60)} h`
  return new Date(momento).toLocaleDateString('pt-BR', { day: '2-digit', month: 'short' })
}
