import type { Registro } from '#comum/json.ts'

/** In levels. Nothing of the service's is nested deeper, and what somebody nests without end would use up the stack. */
const MAIOR_FUNDO = 100

/** Whether two values out of JSON say the same: an answer that does replaces nothing, and so draws nothing. */
export function igual(a: unknown, b: unknown, fundo = 0): boolean {
  if (a === b) return true
  if (fundo > MAIOR_FUNDO) return false
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object') return false
  // Walking a list by its keys would make a text of every index.
  if (Array.isArray(a) && Array.isArray(b)) return listasIguais(a, b, fundo)
  let campos = 0
  for (const campo in a) {
    if (!igual((a as Registro)[campo], (b as Registro)[campo], fundo + 1)) return false
    campos++
  }
  for (const _ in b) campos--
  return campos === 0
}

function listasIguais(a: unknown[], b: unknown[], fundo: number): boolean {
  if (a.length !== b.length) return false
  for (let i = 0; i < a.length; i++) if (!igual(a[i], b[i], fundo + 1)) return false
  return true
}
