import { SITE } from '#comum/enderecos.ts'

export const LINK_CONVITE = `${SITE}/convite/`

const NO_LINK = /\/convites?\/([a-z\d-]{3,24})\/?$/i
/** A chosen code; the generated ones fit it too. */
const SOZINHO = /^[a-z\d][a-z\d-]{1,22}[a-z\d]$/i

/** The invite code in a pasted text. Of a link only the end counts: the service judges the code. */
export function codigoDoConvite(valor: string): string | null {
  const texto = valor.trim()
  return texto.match(NO_LINK)?.[1] ?? (SOZINHO.test(texto) ? texto : null)
}
