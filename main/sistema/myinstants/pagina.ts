import { type HTMLElement, parse } from 'node-html-parser'
import { soundboardSelection } from '#comum/soundboard.ts'
import type { BuscaDeSons, SoundboardSound } from '#comum/tipos/som.ts'

const MAIS_CAIXAS = 60
/** The site fills a page with this many sounds before it begins another. */
const PAGINA_CHEIA = 36

/** An element and all that it holds, in document order. On a hostile page the parser's own search takes minutes. */
function dentro(raiz: HTMLElement): HTMLElement[] {
  const nos: HTMLElement[] = []
  const fila = [raiz]
  for (let no = fila.pop(); no; no = fila.pop()) {
    nos.push(no)
    for (const filho of no.children.toReversed()) fila.push(filho)
  }
  return nos
}

/** The sound of one box; throws when the box holds none that can be trusted. */
function lerCaixa(caixa: HTMLElement): SoundboardSound {
  const nos = dentro(caixa)
  const link = nos.find((no) => no.classList.contains('instant-link') && no.localName === 'a')
  const botao = nos.find((no) => no.classList.contains('small-button') && no.localName === 'button')
  const id = link?.getAttribute('href')?.match(/^\/(?:[a-z]{2}\/)?instant\/([a-z0-9-]+)\/$/)?.[1]
  const arquivo = botao?.getAttribute('onclick')?.match(/^play\(\s*(['"])\/media\/sounds\/([^'"\r\n]+)\1\s*,/)?.[2]
  return soundboardSelection({ id, name: link?.text, file: arquivo && decodeURIComponent(arquivo) })
}

/** Reads the sounds out of a result page of the site. */
export function parseMyinstants(html: string): Pick<BuscaDeSons, 'sounds' | 'hasMore'> {
  const nos = dentro(parse(html, { parseNoneClosedTags: true }))
  if (!nos.some((no) => no.id === 'instants_container')) {
    throw new Error('O Myinstants não disponibilizou a busca agora. Tente novamente em instantes.')
  }
  const sons = new Map<string, SoundboardSound>()
  for (const caixa of nos.filter((no) => no.classList.contains('instant')).slice(0, MAIS_CAIXAS)) {
    try {
      const som = lerCaixa(caixa)
      sons.set(som.id, som)
    } catch {
      // The other boxes are still good.
    }
  }
  return { sounds: [...sons.values()], hasMore: sons.size >= PAGINA_CHEIA }
}
