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

/** As much of a `Response` as is read here; not every process has that type. */
interface Resposta {
  headers: { get: (nome: string) => string | null }
  text: () => Promise<string>
}

/** The text of a success. A page that some network on the way put in its place, such as a hotel's sign-in, fails. */
export async function textoDoServico(resposta: Resposta): Promise<string> {
  const texto = await resposta.text()
  const tipo = resposta.headers.get('content-type') ?? ''
  if (tipo.startsWith('text/html') && texto.trimStart().startsWith('<')) throw new SyntaxError('HTML in place of JSON')
  return texto
}
