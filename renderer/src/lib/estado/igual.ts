import type { Registro } from '../../../../comum/tipos/configuracao.ts'

/** Whether two values out of JSON say the same: an answer that does replaces nothing, and so draws nothing. */
export function igual(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object') return false
  const campos = Object.keys(a)
  if (campos.length !== Object.keys(b).length) return false
  return campos.every((campo) => igual((a as Registro)[campo], (b as Registro)[campo]))
}
