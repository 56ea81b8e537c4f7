const MINUTO_MS = 60_000

/**
 * Writes moments in the machine's time zone, also after that has become another one: an `Intl` formatter keeps the zone
 * that it was made in, and is too dear to be made for each text. A date's own offset is always today's.
 */
export function formatoLocal(opcoes: Intl.DateTimeFormatOptions): (ms: number) => string {
  const formato = new Intl.DateTimeFormat('pt-BR', { ...opcoes, timeZone: 'UTC' })
  return (ms) => formato.format(ms - new Date(ms).getTimezoneOffset() * MINUTO_MS)
}
