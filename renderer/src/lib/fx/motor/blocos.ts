// The card's real content, as effects see it: by layout, which neither a tilt nor a scale changes.
import type { Ponto } from '../kit/numeros.ts'

export type TipoDeBloco = 'painel' | 'botao' | 'chip' | 'nome'

export interface Bloco {
  x: number
  y: number
  w: number
  h: number
  /** The radius of its corners. */
  r: number
  tipo: TipoDeBloco
  el: HTMLElement
}

export const MAX_BLOCOS = 32

const PULAR = 'img, canvas, video, i'
const PULAR_CLASSES = '.fx-slot, .fx-dom, .uc-banner, .uc-av, .efeito-camadas-raiz'
const MAIOR_FUNDURA = 9
const ALTURA_DE_CHIP = 34
const REMEDIR_MS = 120

/** An element's corner in the card, or null if it doesn't lie in it. */
export function posicaoNoCartao(el: HTMLElement, cartao: HTMLElement): Ponto | null {
  let x = 0
  let y = 0
  for (let atual = el; atual !== cartao; ) {
    const pai = atual.offsetParent
    if (!(pai instanceof HTMLElement)) return null
    x += atual.offsetLeft
    y += atual.offsetTop
    for (let meio = atual.parentElement; meio && meio !== cartao; meio = meio === pai ? null : meio.parentElement) {
      x -= meio.scrollLeft
      y -= meio.scrollTop
    }
    if (pai !== cartao) {
      x += pai.clientLeft
      y += pai.clientTop
    }
    atual = pai
  }
  return [x, y]
}

/** The alpha of a computed colour: `rgba(…, a)`, or any notation with a slash, as `color-mix` yields. */
export function alfaDe(cor: string): number {
  if (!cor || cor === 'transparent') return 0
  const alfa = /\/\s*([\d.e-]+)\s*\)$/.exec(cor) ?? /^rgba?\((?:[\d.]+[,\s]+){3}([\d.e-]+)\)$/.exec(cor)
  return alfa ? Number(alfa[1]) : 1
}

const ehBotao = (el: Element) => el.matches('button, a')

export function tipoDe(el: Element, w: number, h: number): TipoDeBloco {
  if (ehBotao(el)) return 'botao'
  return h <= ALTURA_DE_CHIP && w < 170 ? 'chip' : 'painel'
}

const mostraCaixa = ({ borderTopWidth, borderTopColor, backgroundColor, backgroundImage }: CSSStyleDeclaration) =>
  (Number.parseFloat(borderTopWidth) > 0 && alfaDe(borderTopColor) > 0.04) ||
  alfaDe(backgroundColor) > 0.025 ||
  (backgroundImage !== 'none' && !backgroundImage.startsWith('url'))

type Caixa = Omit<Bloco, 'x' | 'y'> & { recuo?: number }

/** The box that an element shows, unless it has none, is too small or too large, or is a round badge. */
function caixaDe(el: HTMLElement, maiorArea: number): Caixa | null {
  const { offsetWidth: w, offsetHeight: h } = el
  if (w < 20 || h < 14 || w * h >= maiorArea) return null
  const estilo = getComputedStyle(el)
  const canto = estilo.borderTopLeftRadius
  const raio = Number.parseFloat(canto) * (canto.endsWith('%') ? w / 100 : 1) || 0
  if (!mostraCaixa(estilo) || (Math.abs(w - h) < 3 && raio >= w / 2 - 1)) return null
  return { w, h, r: Math.min(raio, w / 2, h / 2), tipo: tipoDe(el, w, h), el }
}

/** Only as wide as the name and its badge. Text has no offsets, so this alone asks the screen, and undoes its scale. */
function caixaDoNome(el: HTMLElement): Caixa {
  const conteudo = new Range()
  conteudo.selectNodeContents(el)
  const texto = conteudo.getBoundingClientRect()
  const titulo = el.getBoundingClientRect()
  const escala = titulo.width / el.offsetWidth || 1
  const w = Math.min(el.offsetWidth, texto.width / escala)
  return { recuo: Math.max(0, texto.left - titulo.left) / escala, w, h: el.offsetHeight, r: 4, tipo: 'nome', el }
}

/** The card's actions, and how far above their own place they stay in sight while the body scrolls under them. */
export function peDoCartao(cartao: HTMLElement) {
  const el = cartao.querySelector<HTMLElement>(':scope > .direct-profile-action')
  return el && { el, erguido: cartao.clientHeight - el.offsetTop - el.offsetHeight }
}

/** At most `MAX_BLOCOS`, the first in the page's order. Wherever the card is scrolled to, its actions are at its end. */
export function medirBlocos(cartao: HTMLElement): Bloco[] {
  const { offsetWidth: largura, offsetHeight: altura } = cartao
  const blocos: Bloco[] = []
  if (!largura || !altura) return blocos
  const pe = peDoCartao(cartao)

  function guardar({ recuo = 0, ...caixa }: Caixa) {
    const lugar = posicaoNoCartao(caixa.el, cartao)
    if (!lugar) return
    const [x, y] = [lugar[0] + recuo, lugar[1] + (pe?.el.contains(caixa.el) ? pe.erguido : 0)]
    if (x < largura && y < altura && x + caixa.w > 0 && y + caixa.h > 0) blocos.push({ x, y, ...caixa })
  }

  function medirCaixa(el: HTMLElement) {
    // The actions' own ground, which they have while they stand over the body, is no panel.
    if (el === pe?.el) return null
    return el.matches('.uc-identity h3') ? caixaDoNome(el) : caixaDe(el, 0.45 * largura * altura)
  }

  function entrar(pai: Element, fundura: number) {
    for (const el of pai.children) {
      if (blocos.length >= MAX_BLOCOS) return
      if (!(el instanceof HTMLElement) || el.matches(PULAR) || el.matches(PULAR_CLASSES)) continue
      if (!el.offsetWidth || !el.offsetHeight) continue
      const caixa = medirCaixa(el)
      if (caixa) guardar(caixa)
      const inteiro = caixa && (caixa.tipo === 'nome' || ehBotao(el) || caixa.h <= ALTURA_DE_CHIP)
      if (!inteiro && fundura < MAIOR_FUNDURA) entrar(el, fundura + 1)
    }
  }

  if (cartao.querySelector('.uc-body')) entrar(cartao, 0)
  else {
    // A miniature: its bars stand for panels.
    for (const el of cartao.querySelectorAll<HTMLElement>(':scope > i')) {
      guardar({ w: el.offsetWidth, h: el.offsetHeight, r: 4, tipo: 'painel', el })
    }
  }
  return blocos.sort((a, b) => a.y - b.y || a.x - b.x)
}

/** Tells once of each burst of changes in the card, leaving out the effect's own; answers what stops it. */
export function observarBlocos(cartao: HTMLElement, aoMudar: () => void): () => void {
  let espera: ReturnType<typeof setTimeout> | undefined
  const observador = new MutationObserver((mudancas) => {
    if (espera || mudancas.every(({ target }) => target instanceof Element && target.closest('.fx-slot'))) return
    espera = setTimeout(() => {
      espera = undefined
      aoMudar()
    }, REMEDIR_MS)
  })
  observador.observe(cartao, { subtree: true, childList: true, attributeFilter: ['class'] })
  return () => {
    observador.disconnect()
    clearTimeout(espera)
  }
}
