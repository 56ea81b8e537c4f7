/** Years. */
export const IDADE_MINIMA = 13

/** The latest birth date that may use the app, as year-month-day: the day turns in São Paulo, wherever the machine is. */
export function nascimentoMaximo(agora = new Date()): string {
  const hoje = agora.toLocaleDateString('en-CA', { timeZone: 'America/Sao_Paulo' })
  const [ano = '', resto = ''] = hoje.split(/-(.*)/s)
  return `${Number(ano) - IDADE_MINIMA}-${resto === '02-29' ? '02-28' : resto}`
}
