/** Years. */
export const IDADE_MINIMA = 13

const DIA_EM_SAO_PAULO = new Intl.DateTimeFormat('en', {
  timeZone: 'America/Sao_Paulo',
  year: 'numeric',
  month: '2-digit',
  day: '2-digit',
})

/** The latest birth date that may use the app, as year-month-day: the day turns in São Paulo, wherever the machine is. */
export function nascimentoMaximo(agora = new Date()): string {
  const partes = DIA_EM_SAO_PAULO.formatToParts(agora).map(({ type, value }) => [type, value])
  const { year, month, day } = Object.fromEntries(partes)
  const mesDia = `${month}-${day}`
  return `${year - IDADE_MINIMA}-${mesDia === '02-29' ? '02-28' : mesDia}`
}
