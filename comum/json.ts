import type { Registro } from './tipos/configuracao.ts'

/** The record that a text spells; any other text counts as an empty one. */
export function registroDoJson(texto: string): Registro {
  try {
    const lido = JSON.parse(texto)
    return typeof lido === 'object' && lido !== null ? lido : {}
  } catch {
    return {}
  }
}
