export type Registro = Record<string, unknown>

export const ehRegistro = (valor: unknown): valor is Registro =>
  typeof valor === 'object' && valor !== null && !Array.isArray(valor)

/** The record that a text spells; any other text counts as an empty one. */
export function registroDoJson(texto: string): Registro {
  try {
    const lido = JSON.parse(texto)
    return typeof lido === 'object' && lido !== null ? lido : {}
  } catch {
    return {}
  }
}
