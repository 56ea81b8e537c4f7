import type { Registro } from '../../../../comum/tipos/configuracao.ts'

/** Whether two values out of JSON say the same: an answer that does replaces nothing, and so draws nothing. */
export function igual(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object') return false
  let campos = 0
  for (const campo in a) {
    if (!igual((a as Registro)[campo], (b as Registro)[campo])) return false
    campos++
  }
  return campos === Object.keys(b).length
}
