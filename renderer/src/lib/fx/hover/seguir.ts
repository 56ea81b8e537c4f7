import { animate, type JSAnimation } from 'animejs/animation'
import { spring } from 'animejs/easings/spring'
import { useOrcamento } from '../orcamento.ts'
import { fichaDe } from '../presets/index.ts'
import { criarHoverFx, SANGRIA_LISTA } from './index.ts'

/** The pointer may cross a title or a gap for this long without the strip going. */
const ENTRE_LINHAS_MS = 120
/** After this long out of sight the box appears in its place, and doesn't glide there. */
const AINDA_DESLIZA_MS = 250

/** Has one strip follow the pointer over a list's rows, from the row that it is on now; answers what stops it. */
export function seguirPonteiro(lista: HTMLElement, caixa: HTMLElement, tela: HTMLCanvasElement): () => void {
  const faixa = criarHoverFx(tela)
  const lugar = { y: 0 }
  let mostrada: HTMLElement | null = null
  let escondidaEm = Number.NEGATIVE_INFINITY
  let mola: JSAnimation | undefined
  let espera: ReturnType<typeof setTimeout> | undefined
  tela.style.inset = `${-SANGRIA_LISTA}px`
  tela.style.width = tela.style.height = `calc(100% + ${2 * SANGRIA_LISTA}px)`

  function colocar() {
    caixa.style.translate = `0 ${lugar.y}px`
  }

  function esconder() {
    clearTimeout(espera)
    if (mostrada) escondidaEm = performance.now()
    mostrada = null
    faixa.esconder()
  }

  function irPara(linha: HTMLElement) {
    clearTimeout(espera)
    const ficha = fichaDe(linha.dataset['efeito'])
    if (!ficha) return esconder()
    if (linha === mostrada) return
    const desliza = mostrada || performance.now() - escondidaEm < AINDA_DESLIZA_MS
    const { offsetLeft, offsetTop: y, offsetWidth, offsetHeight } = linha
    mostrada = linha
    Object.assign(caixa.style, { left: `${offsetLeft}px`, width: `${offsetWidth}px`, height: `${offsetHeight}px` })
    mola?.cancel()
    if (desliza && !useOrcamento.getState().reduzido) {
      mola = animate(lugar, { y, ease: spring({ stiffness: 520, damping: 38 }), onUpdate: colocar })
    } else {
      lugar.y = y
      colocar()
    }
    faixa.mostrar(ficha.lista, offsetWidth, offsetHeight)
  }

  function sobre(alvo: EventTarget | null) {
    const linha = alvo instanceof Element && alvo.closest<HTMLElement>('.mp-row')
    if (linha) return irPara(linha)
    clearTimeout(espera)
    espera = setTimeout(esconder, ENTRE_LINHAS_MS)
  }

  const fim = new AbortController()
  lista.addEventListener('pointerover', ({ target }) => sobre(target), { signal: fim.signal })
  lista.addEventListener('pointerleave', esconder, { signal: fim.signal })
  sobre(lista.querySelector('.mp-row:hover'))
  return () => {
    fim.abort()
    clearTimeout(espera)
    mola?.cancel()
    faixa.parar()
  }
}
