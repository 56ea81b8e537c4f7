import { create } from 'zustand'

/** A page keeps this many WebGL contexts: for one more, Chromium takes the oldest from its owner. */
const CONTEXTOS = 16

const abertos = new Set<WebGL2RenderingContext>()

/** The latest context came: after crashes of its graphics process Chromium refuses them all, for some minutes. */
let vieram = false

/** A WebGL2 context for the canvas, unless there is none left. Who opens one gives it back with `soltarContexto`. */
export function abrirContexto(tela: HTMLCanvasElement, opcoes: WebGLContextAttributes): WebGL2RenderingContext | null {
  const vivos = [...abertos].filter((gl) => !gl.isContextLost())
  const gl = vivos.length < CONTEXTOS ? tela.getContext('webgl2', opcoes) : null
  if (gl) abertos.add(gl)
  vieram = gl !== null
  return gl
}

export function soltarContexto(gl: WebGL2RenderingContext): void {
  // Left alone, it would live until its canvas is collected.
  gl.getExtension('WEBGL_lose_context')?.loseContext()
  abertos.delete(gl)
}

/** Whether contexts can be had now. */
export function suportaWebgl2(): boolean {
  if (vieram) return true
  const gl = abrirContexto(document.createElement('canvas'), {})
  if (gl) soltarContexto(gl)
  return gl !== null
}

interface Fatos {
  /** The user shares a screen. */
  transmitindo: boolean
  /** The settings lie over the main screen. */
  coberto: boolean
  /** The window has the focus and can be seen. */
  naFrente: boolean
  /** The person asked the system for less motion. */
  reduzido: boolean
}

interface Orcamento extends Fatos {
  /** Stand still: the machine is needed elsewhere, by a shared screen or by the game in front of the window. */
  parado: boolean
}

const menosMovimento = matchMedia('(prefers-reduced-motion: reduce)')

const daJanela = () => ({ naFrente: document.hasFocus() && !document.hidden, reduzido: menosMovimento.matches })
const orcar = (fatos: Fatos): Orcamento => ({ ...fatos, parado: fatos.transmitindo || !fatos.naFrente })

/** What animated pictures may do now. */
export const useOrcamento = create(() => orcar({ transmitindo: false, coberto: false, ...daJanela() }))

export const informarOrcamento = (fatos: Partial<Fatos>): void =>
  useOrcamento.setState((antes) => orcar({ ...antes, ...fatos }))

const olharJanela = () => informarOrcamento(daJanela())
window.addEventListener('focus', olharJanela)
window.addEventListener('blur', olharJanela)
document.addEventListener('visibilitychange', olharJanela)
menosMovimento.addEventListener('change', olharJanela)
