// The owner's name arrives letter by letter: copies lie over the heading, whose own text hides meanwhile.
import { letrasDoNome } from '#comum/letras.ts'
import type { Letras } from '../ficha.ts'
import { clamp01 } from '../kit/numeros.ts'
import { posicaoNoCartao } from './blocos.ts'
import { type Curva, curvaDe, type Linha } from './linha.ts'

const ENTRE_LETRAS_S = 0.035
/** What the last letter needs to arrive and to take the heading's colour. */
const ULTIMA_LETRA_S = 0.42 + 0.35
const ALFABETO = '!<>_\\/[]{}=+*^?#01-'
const EMBARALHO_S = 0.4
const TROCAS_POR_S = 20

interface Letra {
  el: HTMLElement
  texto: string
  cor: string
}

const fase = (t: number, em: number, dura: number, curva: Curva = 'outQuad') => curvaDe(curva)(clamp01((t - em) / dura))
const entre = (de: string, para: string, k: number) => `color-mix(in srgb, ${de}, ${para} ${(100 * k).toFixed(1)}%)`

/** A letter at `t` seconds after its own start; `currentColor` is the heading's. */
const ESTILOS: Record<NonNullable<Letras['estilo']>, (letra: Letra, t: number) => void> = {
  subir({ el: { style }, cor }, t) {
    const k = fase(t, 0, 0.42, 'outQuart')
    style.opacity = `${k}`
    style.translate = `0 ${9 * (1 - k)}px`
    style.filter = `blur(${4 * (1 - k)}px)`
    style.color = entre(cor, 'currentColor', fase(t, 0.25, 0.35))
  },
  acender({ el: { style }, cor }, t) {
    const acesa = fase(t, 0, 0.18, 'outCubic')
    const volta = fase(t, 0.3, 0.5, 'inQuad')
    style.opacity = `${acesa}`
    style.textShadow = `0 0 ${10 * acesa * (1 - volta)}px ${entre(cor, 'transparent', volta)}`
    style.color = entre(cor, 'currentColor', volta)
  },
  embaralhar({ el, texto, cor }, t) {
    const ruido = Math.abs(Math.sin(Math.floor(t * TROCAS_POR_S) * 12.99 + Number.parseFloat(el.style.left)) * 4375)
    el.textContent = t < EMBARALHO_S ? ALFABETO.charAt(ruido % ALFABETO.length) : texto
    el.style.opacity = `${fase(t, 0, 0.05)}`
    el.style.color = entre(cor, 'currentColor', fase(t, 0.32, 0.25))
  },
}

/** A copy of each visible letter of the heading's own text; a styled name lies in an element, and has none. */
function copiarLetras(titulo: HTMLElement, cor: string): Letra[] {
  const caixa = titulo.getBoundingClientRect()
  const escala = caixa.width / titulo.offsetWidth || 1
  const letras: Letra[] = []
  const trecho = new Range()
  for (const no of titulo.childNodes) {
    if (!(no instanceof Text)) continue
    let inicio = 0
    for (const texto of letrasDoNome(no.data)) {
      trecho.setStart(no, inicio)
      inicio += texto.length
      trecho.setEnd(no, inicio)
      const [lugar] = trecho.getClientRects()
      if (!texto.trim() || !lugar?.width) continue
      const el = Object.assign(document.createElement('span'), { textContent: texto })
      el.style.left = `${(lugar.left - caixa.left) / escala}px`
      el.style.top = `${(lugar.top - caixa.top) / escala}px`
      el.style.height = el.style.lineHeight = `${lugar.height / escala}px`
      letras.push({ el, texto, cor })
    }
  }
  return letras
}

interface Pedido extends Letras {
  cartao: HTMLElement
  slot: HTMLElement
  tl: Pick<Linha, 'durante'>
}

/** Adds the name to an intro, if it is plain text; `parar` gives the heading back at once. */
export function animarNome({ cartao, slot, tl, estilo = 'subir', cor = '#ffffff', em = 0.35 }: Pedido) {
  const titulo = cartao.querySelector<HTMLElement>('.uc-identity h3')
  const canto = titulo && posicaoNoCartao(titulo, cartao)
  const letras = canto ? copiarLetras(titulo, cor) : []
  if (!canto || !letras.length) return null

  const { fontFamily, fontSize, fontStyle, fontWeight, letterSpacing, textTransform, color } = getComputedStyle(titulo)
  const copia = Object.assign(document.createElement('div'), { className: 'fx-nome', ariaHidden: 'true' })
  Object.assign(copia.style, { fontFamily, fontSize, fontStyle, fontWeight, letterSpacing, textTransform, color })
  const [left, top, width, height] = [...canto, titulo.offsetWidth, titulo.offsetHeight].map((px) => `${px}px`)
  Object.assign(copia.style, { left, top, width, height })
  copia.append(...letras.map(({ el }) => el))
  slot.append(copia)
  const oculto = titulo.animate({ color: 'transparent' }, { fill: 'forwards' })

  function parar() {
    oculto.cancel()
    copia.remove()
  }

  const fim = em + ULTIMA_LETRA_S + letras.length * ENTRE_LETRAS_S
  tl.durante(0, fim, (k) => {
    // A card that is laid out anew would leave the copies behind.
    if (k === 1 || `${titulo.offsetWidth}px` !== width) return parar()
    for (const [i, letra] of letras.entries()) ESTILOS[estilo](letra, k * fim - em - i * ENTRE_LETRAS_S)
  })
  return { parar }
}
