import type { Mencao } from '#comum/mencoes.ts'

/** A stretch of a message's text: plain, a link, or somebody's name. */
export interface Trecho {
  texto: string
  link?: true
  mencao?: Mencao
}

/** Captured, so that splitting by it leaves the links at the odd places. */
const URL_RE = /(https?:\/\/[^\s<]+)/

const linkify = (texto: string): Trecho[] =>
  texto.split(URL_RE).flatMap((parte, i) => (parte ? { texto: parte, ...(i % 2 && { link: true }) } : []))

/** A span that overlaps the one before it or leaves the text is skipped. */
export function messageText(texto: string, mentions: readonly Mencao[] = []): Trecho[] {
  const trechos: Trecho[] = []
  let fim = 0
  for (const mencao of mentions) {
    const { start, end } = mencao
    if (!Number.isInteger(start) || !Number.isInteger(end) || start < fim || end <= start || end > texto.length)
      continue
    trechos.push(...linkify(texto.slice(fim, start)), { texto: texto.slice(start, end), mencao })
    fim = end
  }
  return [...trechos, ...linkify(texto.slice(fim))]
}
