// Where a cat may sit: on top of a block, and on nothing of the card's content.
import { type Ponto, sorteioDoBloco } from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Geo, QuadroFx } from '../../../tipos.ts'

const MENOR_POLEIRO_PX = 54
const BEIRADA_PX = 12
const TENTATIVAS = 9
const FOLGA_DO_TEXTO_PX = 2
const INTOCAVEIS = '.uc-av, .mini-av, img, button, a'

/** The points that a seated cat covers, rightward and upward, in its own heights. Its tail is to its right. */
const SILHUETA = [-0.42, 0, 0.42, 0.7].flatMap((x) => [0.15, 0.5, 0.95].map((y): Ponto => [x, y]))

/** The wide blocks that lie in no other. */
export const onde = ({ blocos }: Geo): Bloco[] =>
  blocos.filter(
    (bloco) =>
      bloco.w > MENOR_POLEIRO_PX &&
      bloco.tipo !== 'chip' &&
      !blocos.some((outro) => outro !== bloco && outro.el.contains(bloco.el)),
  )

/** Only across its words: a heading is as wide as the card, and there is one over nearly every panel. */
function temTextoEm(el: Element, x: number): boolean {
  const trecho = new Range()
  return [...el.childNodes].some((no) => {
    if (!(no instanceof Text && no.data.trim())) return false
    trecho.selectNode(no)
    const { left, right } = trecho.getBoundingClientRect()
    return x > left - FOLGA_DO_TEXTO_PX && x < right + FOLGA_DO_TEXTO_PX
  })
}

/** Answers what of the card lies at a point of the screen. */
function criarTato(cartao: HTMLElement): (ponto: Ponto) => Element[] {
  let caixas: { el: Element; caixa: DOMRect }[] | undefined
  return ([x, y]) => {
    const tocado = document.elementFromPoint(x, y)
    if (tocado && cartao.contains(tocado)) return [tocado]
    // The page can't tell of a part that is scrolled away or covered, where a cat would then be found on a word.
    caixas ??= [...cartao.querySelectorAll('*')].map((el) => ({ el, caixa: el.getBoundingClientRect() }))
    return caixas
      .filter(({ caixa }) => x >= caixa.left && x < caixa.right && y >= caixa.top && y < caixa.bottom)
      .map(({ el }) => el)
  }
}

/** Hit-tests the card as it is now: for when a cat makes up its mind, never for every frame. */
export function sondar(f: QuadroFx) {
  const { cartao, blocos } = f.geo
  const tatear = criarTato(cartao)
  const caixa = cartao.getBoundingClientRect()
  const escala = caixa.width / cartao.offsetWidth || 1
  const naTela = (x: number, y: number): Ponto => [caixa.x + x * escala, caixa.y + y * escala]
  // A miniature lies in a button itself.
  const ehConteudo = (el: Element, [x]: Ponto) =>
    cartao.contains(el.closest(INTOCAVEIS)) || temTextoEm(el, x) || blocos.some((bloco) => bloco.el.contains(el))

  /** For a cat of size `s` on top of a block. */
  const livre = (bloco: Bloco, x: number, s: number): boolean =>
    SILHUETA.every(([dx, dy]) => {
      const ponto = naTela(x + dx * s, bloco.y - 2 - dy * s)
      return tatear(ponto).every((el) => bloco.el.contains(el) || !ehConteudo(el, ponto))
    })

  /** The same place for one person, block and `i`. */
  function xLivre(bloco: Bloco, s: number, i = 0): number | null {
    for (let vez = 0; vez < TENTATIVAS; vez++) {
      const x = bloco.x + BEIRADA_PX + sorteioDoBloco(f, bloco, 20 + vez + TENTATIVAS * i) * (bloco.w - 2 * BEIRADA_PX)
      if (livre(bloco, x, s)) return x
    }
    return null
  }

  return { livre, xLivre }
}
