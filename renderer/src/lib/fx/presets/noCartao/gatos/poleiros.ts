// Where a cat may sit: on top of a block, and on nothing of the card's content.
import { sorteioDoBloco } from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Geo, QuadroFx } from '../../../tipos.ts'

const MENOR_POLEIRO_PX = 54
const BEIRADA_PX = 12
const TENTATIVAS = 9
const INTOCAVEIS = '.uc-av, .mini-av, img, button, a'

type Caixa = Pick<Bloco, 'x' | 'y' | 'w' | 'h'>

/** The wide blocks that lie in no other. */
export const onde = ({ blocos }: Geo): Bloco[] =>
  blocos.filter(
    (bloco) =>
      bloco.w > MENOR_POLEIRO_PX &&
      bloco.tipo !== 'chip' &&
      !blocos.some((outro) => outro !== bloco && outro.el.contains(bloco.el)),
  )

function linhasDeTexto(cartao: HTMLElement): DOMRect[] {
  const linhas: DOMRect[] = []
  const textos = document.createTreeWalker(cartao, NodeFilter.SHOW_TEXT)
  const trecho = new Range()
  while (textos.nextNode()) {
    if (!textos.currentNode.textContent?.trim()) continue
    trecho.selectNodeContents(textos.currentNode)
    linhas.push(...trecho.getClientRects())
  }
  return linhas
}

/**
 * All that a cat mustn't cover. It goes by boxes: asked what lies at a point, the page knows nothing of a part that is
 * scrolled away, and takes a heading for as wide as the card.
 */
function conteudoDe({ cartao, blocos }: Geo): Caixa[] {
  const naTela = cartao.getBoundingClientRect()
  const escala = naTela.width / cartao.offsetWidth || 1
  const coisas = [...cartao.querySelectorAll(INTOCAVEIS)].map((el) => el.getBoundingClientRect())
  const noCartao = ({ x, y, width, height }: DOMRect) => ({
    x: (x - naTela.x) / escala,
    y: (y - naTela.y) / escala,
    w: width / escala,
    h: height / escala,
  })
  return [...blocos, ...[...coisas, ...linhasDeTexto(cartao)].map(noCartao)]
}

/** Measures the card as it is now: for when a cat makes up its mind, never for every frame. */
export function sondar(f: QuadroFx) {
  const conteudo = conteudoDe(f.geo)

  /** For a cat of size `s` on top of a block. Its tail is to its right. */
  function livre(bloco: Bloco, x: number, s: number): boolean {
    const [esquerda, direita] = [x - 0.42 * s, x + 0.7 * s]
    const [alto, baixo] = [bloco.y - 2 - 0.95 * s, bloco.y - 2 - 0.15 * s]
    return !conteudo.some(({ x, y, w, h }) => x < direita && x + w > esquerda && y < baixo && y + h > alto)
  }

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
