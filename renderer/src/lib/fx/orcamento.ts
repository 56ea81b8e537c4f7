import { useSyncExternalStore } from 'react'

/** A page keeps this many WebGL contexts: for one more, Chromium takes the oldest from its owner. */
const CONTEXTOS = 16

const abertos = new Set<WebGL2RenderingContext>()

/** A WebGL2 context for the canvas, unless there is none left. Who opens one gives it back with `soltarContexto`. */
export function abrirContexto(tela: HTMLCanvasElement, opcoes: WebGLContextAttributes): WebGL2RenderingContext | null {
  const vivos = [...abertos].filter((gl) => !gl.isContextLost())
  if (vivos.length >= CONTEXTOS) return null
  const gl = tela.getContext('webgl2', opcoes)
  if (gl) abertos.add(gl)
  return gl
}

export function soltarContexto(gl: WebGL2RenderingContext): void {
  // Left alone, it would live until its canvas is collected.
  gl.getExtension('WEBGL_lose_context')?.loseContext()
  abertos.delete(gl)
}

const menosMovimento = matchMedia('(prefers-reduced-motion: reduce)')

function ouvirMovimento(avisar: () => void) {
  menosMovimento.addEventListener('change', avisar)
  return () => menosMovimento.removeEventListener('change', avisar)
}

function ouvirFrente(avisar: () => void) {
  window.addEventListener('focus', avisar)
  window.addEventListener('blur', avisar)
  document.addEventListener('visibilitychange', avisar)
  return () => {
    window.removeEventListener('focus', avisar)
    window.removeEventListener('blur', avisar)
    document.removeEventListener('visibilitychange', avisar)
  }
}

/**
 * What animated pictures may do now. `parado`: stand still, for the machine is needed elsewhere, by a shared screen or by
 * the game in front of the window. `reduzido`: the person asked the system for less motion.
 */
export function useOrcamento(transmitindo: boolean): { parado: boolean; reduzido: boolean } {
  const naFrente = useSyncExternalStore(ouvirFrente, () => document.hasFocus() && !document.hidden)
  const reduzido = useSyncExternalStore(ouvirMovimento, () => menosMovimento.matches)
  return { parado: transmitindo || !naFrente, reduzido }
}
