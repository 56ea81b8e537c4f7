import type { Registro } from '#comum/json.ts'

/** Whether two values out of JSON say the same: an answer that does replaces nothing, and so draws nothing. */
export function igual(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object') return false
  // Walking a list by its keys would make a text of every index.
  if (Array.isArray(a) && Array.isArray(b)) return listasIguais(a, b)
  let campos = 0
  for (const campo in a) {
    if (!igual((a as Registro)[campo], (b as Registro)[campo])) return false
    campos++
  }
  for (const _ in b) campos--
  return campos === 0
}

function listasIguais(a: unknown[], b: unknown[]): boolean {
  if (a.length !== b.length) return false
  for (let i = 0; i < a.length; i++) if (!igual(a[i], b[i])) return false
  return true
}
