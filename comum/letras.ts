const fatiador = 'Segmenter' in Intl ? new Intl.Segmenter('pt-BR', { granularity: 'grapheme' }) : null

/** A name's letters as people see them: an emoji or a flag is one. */
export function letrasDoNome(nome: unknown): string[] {
  const texto = String(nome ?? '')
  return fatiador ? Array.from(fatiador.segment(texto), ({ segment }) => segment) : [...texto]
}

/** At most this many UTF-16 units of a text, in whole letters: an emoji that doesn't fit is left out altogether. */
export function cortar(texto: string, maior: number): string {
  if (texto.length <= maior) return texto
  let cabe = ''
  // Two units more tell whether the last letter goes on.
  for (const letra of letrasDoNome(texto.slice(0, maior + 2))) {
    if (cabe.length + letra.length > maior) break
    cabe += letra
  }
  return cabe
}
