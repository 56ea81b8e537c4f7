import { juntos, naJanela } from '../../estado/gatilhos.ts'
import type { Ponto } from '../kit/numeros.ts'
import type { Area, Geo } from '../tipos.ts'
import { medirBlocos, observarBlocos, peDoCartao, posicaoNoCartao } from './blocos.ts'

/** How far the outside slot reaches beyond the popup. */
export const SANGRIA = 88

/** Round the close button, over which the outside slot lies. */
const FOLGA_DO_BOTAO = 4

/** Between the card's edge and its actions there is room for what runs along that edge. */
const BEIRA = 12

const AV_PADRAO = { x: 52, y: 66, r: 36 }
const CAPA_PADRAO = 68

/** What the outside slot lies round, and what tilts. */
export const caixaDoCartao = (cartao: HTMLElement): HTMLElement => cartao.closest<HTMLElement>('.uc-popup') ?? cartao

/** An element's corner in the window, by layout: as if nothing were transformed. */
export function posicaoNaJanela(el: HTMLElement): Ponto {
  let x = el.offsetLeft
  let y = el.offsetTop
  for (let pai = el.offsetParent; pai instanceof HTMLElement; pai = pai.offsetParent) {
    x += pai.offsetLeft + pai.clientLeft - pai.scrollLeft
    y += pai.offsetTop + pai.clientTop - pai.scrollTop
  }
  return [x, y]
}

/** Leaves the full card's close button free of whatever spills over it; the slot's corner is at `x`, `y`. */
function mascaraDoBotao(caixa: HTMLElement, x: number, y: number): string {
  const botao = caixa.closest('.uc-janela')?.querySelector<HTMLElement>('.uc-fechar')
  if (!botao) return ''
  const [bx, by] = posicaoNaJanela(botao)
  const r = botao.offsetWidth / 2
  const livre = r + FOLGA_DO_BOTAO
  return `radial-gradient(circle at ${bx + r - x}px ${by + r - y}px, transparent ${livre}px, #000 ${livre + 6}px)`
}

/** The actions while they stand over the body, whose drawings go on under them and below the popup. */
function buracoDoPe(pe: HTMLElement, x: number, y: number): string {
  const [px, py] = posicaoNaJanela(pe)
  const largura = pe.offsetWidth - 2 * BEIRA
  return `M${px - x + BEIRA} ${py - y}h${largura}V9999h${-largura}z`
}

/** The panel beside the user's own full card. */
function buracoDoPainel(caixa: HTMLElement, x: number, y: number): string {
  const painel = caixa.closest('.uc-janela')?.querySelector<HTMLElement>('.uc-painel')
  if (!painel) return ''
  const [px, py] = posicaoNaJanela(painel)
  return `M${px - x} ${py - y}h${painel.offsetWidth}v${painel.offsetHeight}h${-painel.offsetWidth}z`
}

/** A card's measures, and the two areas that layers draw in. */
export function criarGeometria(cartao: HTMLElement, slotDeFora: HTMLElement | null) {
  const geo: Geo = {
    w: 0,
    h: 0,
    av: { ...AV_PADRAO },
    capa: CAPA_PADRAO,
    fimDoCorpo: 0,
    blocos: [],
    versaoBlocos: 0,
    cartao,
  }
  const dentro: Area = { w: 0, h: 0, ox: 0, oy: 0 }
  const fora: Area = { w: 0, h: 0, ox: SANGRIA, oy: SANGRIA }
  const caixa = caixaDoCartao(cartao)
  let lugar = ''

  function medir() {
    geo.w = dentro.w = cartao.offsetWidth
    geo.h = dentro.h = geo.fimDoCorpo = cartao.offsetHeight
    const avatar = cartao.querySelector<HTMLElement>('.uc-av .avatar, .mini-av')
    const canto = avatar?.offsetWidth && posicaoNoCartao(avatar, cartao)
    if (canto) {
      const r = avatar.offsetWidth / 2
      Object.assign(geo.av, { x: canto[0] + r, y: canto[1] + avatar.offsetHeight / 2, r })
    }
    const capa = cartao.querySelector<HTMLElement>('.uc-banner, .mini-capa')
    if (capa?.offsetHeight) geo.capa = capa.offsetTop + capa.offsetHeight
    geo.blocos = medirBlocos(cartao)
    geo.versaoBlocos++
  }

  function posicionarFora() {
    if (!slotDeFora) return
    const [x, y] = posicaoNaJanela(caixa)
    const [cx, cy] = posicaoNaJanela(cartao)
    fora.w = caixa.offsetWidth + 2 * SANGRIA
    fora.h = caixa.offsetHeight + 2 * SANGRIA
    fora.ox = cx - x + SANGRIA
    fora.oy = cy - y + SANGRIA
    const maskImage = mascaraDoBotao(caixa, x - SANGRIA, y - SANGRIA)
    const pe = peDoCartao(cartao)
    const sobreOCorpo = pe && pe.erguido >= 1
    geo.fimDoCorpo = sobreOCorpo ? pe.el.offsetTop : geo.h
    // Art that stands along the foot in sight keeps off the actions by itself.
    const livre = sobreOCorpo && !getComputedStyle(cartao).getPropertyValue('--fx-rodape')
    const buracos =
      buracoDoPainel(caixa, x - SANGRIA, y - SANGRIA) + (livre ? buracoDoPe(pe.el, x - SANGRIA, y - SANGRIA) : '')
    const clipPath = buracos && `path(evenodd, "M0 0h9999v9999h-9999z ${buracos}")`
    const novo = `${x} ${y} ${fora.w} ${fora.h} ${maskImage} ${clipPath}`
    if (novo === lugar) return
    lugar = novo
    const [left, top, width, height] = [x - SANGRIA, y - SANGRIA, fora.w, fora.h].map((px) => `${px}px`)
    Object.assign(slotDeFora.style, { left, top, width, height, maskImage, clipPath })
  }

  /** Keeps all of it current, and tells when layers would draw something else; answers what stops it. */
  function acompanhar(aoMudar: () => void) {
    function remedir() {
      medir()
      posicionarFora()
      aoMudar()
    }
    function recolocar() {
      const { w, h, ox, oy } = fora
      posicionarFora()
      if (w !== fora.w || h !== fora.h || ox !== fora.ox || oy !== fora.oy) aoMudar()
    }
    const tamanho = new ResizeObserver(() =>
      cartao.offsetWidth === geo.w && cartao.offsetHeight === geo.h ? recolocar() : remedir(),
    )
    tamanho.observe(cartao)
    tamanho.observe(caixa)
    // The popup is moved through its style.
    const estilo = new MutationObserver(recolocar)
    estilo.observe(caixa, { attributeFilter: ['style'] })
    document.addEventListener('scroll', recolocar, true)
    return juntos(observarBlocos(cartao, remedir), naJanela(['resize'], recolocar), () => {
      tamanho.disconnect()
      estilo.disconnect()
      document.removeEventListener('scroll', recolocar, true)
    })
  }

  medir()
  posicionarFora()
  return { geo, dentro, fora, acompanhar }
}
