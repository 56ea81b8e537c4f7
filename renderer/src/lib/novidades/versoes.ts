/** Major, minor and patch; null for a text of any other form. */
export function versao(texto: string): number[] | null {
  return /^\d{1,4}\.\d{1,4}\.\d{1,5}$/.test(texto) ? texto.split('.').map(Number) : null
}

const MALFORMADA = [-1, -1, -1]

/** Negative when `a` is the older one. A malformed version is older than any other. */
export function compararVersao(a: string, b: string): number {
  const deB = versao(b) ?? MALFORMADA
  return (versao(a) ?? MALFORMADA).map((numero, i) => numero - (deB[i] ?? 0)).find(Boolean) ?? 0
}

/** "5 de março de 2025". What is no day of the calendar is shown as it came. */
export function dataPorExtenso(data: string): string {
  const meioDia = new Date(`${data}T12:00:00`)
  // The parser takes the 30th of February for a day in March.
  if (!/^\d{4}-\d\d-\d\d$/.test(data) || meioDia.getDate() !== Number(data.slice(-2))) return data
  return meioDia.toLocaleDateString('pt-BR', { day: 'numeric', month: 'long', year: 'numeric' })
}
