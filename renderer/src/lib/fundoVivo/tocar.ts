import { abrirContexto, soltarContexto } from '../fx/orcamento.ts'
import { FUNDOS } from './fundos.ts'
import { VERT } from './glsl.ts'

/** 30 frames a second; the 2 ms of slack let a 60 Hz display draw exactly every second frame. */
const ENTRE_QUADROS_MS = 1000 / 30 - 2
const MAIOR_PASSO_S = 0.1

/** A graphics card takes a few milliseconds for a picture. Without one, some scenes take the processor hundreds. */
const LENTO_MS = 50
/** So many slow pictures in a row are no hiccup. */
const PROVAS = 5

/** After crashes of its graphics process Chromium refuses contexts for some minutes. */
const RECUSADO_MS = 60_000

export interface Tocando {
  /** Keeps the last picture; `pausar(false)` moves on from it. */
  pausar(sim: boolean): void
  /** Ends it for good and gives its context back. */
  parar(): void
}

interface Opcoes {
  /** The theme's colours for `uCor1` to `uCor3`. */
  cores?: readonly string[]
  /** One still picture. */
  reduzido?: boolean
  /** The context is gone, or none came, and the canvas is of no use any more: start again on a fresh one. */
  onPerdido?: (() => void) | undefined
}

/** All it takes to fill a rectangle, and the cheap graphics card where there are two. */
const CONTEXTO: WebGLContextAttributes = {
  alpha: false,
  antialias: false,
  depth: false,
  stencil: false,
  powerPreference: 'low-power',
  preserveDrawingBuffer: false,
}

const INERTE: Tocando = { pausar() {}, parar() {} }

/** "#7e58ff" as red, green and blue from 0 to 1; white for anything else. */
export function hex(texto: string): [number, number, number] {
  if (!/^#?[0-9a-f]{6}$/i.test(texto)) return [1, 1, 1]
  const n = Number.parseInt(texto.replace('#', ''), 16)
  return [(n >> 16) / 255, ((n >> 8) & 255) / 255, (n & 255) / 255]
}

export function compilar(gl: WebGL2RenderingContext, tipo: GLenum, fonte: string): WebGLShader | null {
  const shader = gl.createShader(tipo)
  if (!shader) return null
  gl.shaderSource(shader, fonte)
  gl.compileShader(shader)
  if (gl.getShaderParameter(shader, gl.COMPILE_STATUS)) return shader
  console.warn('[fundo] shader:', gl.getShaderInfoLog(shader))
  gl.deleteShader(shader)
  return null
}

function montar(gl: WebGL2RenderingContext, frag: string): WebGLProgram | null {
  const vertices = compilar(gl, gl.VERTEX_SHADER, VERT)
  const pixels = compilar(gl, gl.FRAGMENT_SHADER, frag)
  if (!vertices || !pixels) return null
  const programa = gl.createProgram()
  gl.attachShader(programa, vertices)
  gl.attachShader(programa, pixels)
  gl.linkProgram(programa)
  return gl.getProgramParameter(programa, gl.LINK_STATUS) ? programa : null
}

/** Gets everything ready that stays the same from picture to picture; the answer paints one. */
function preparar(gl: WebGL2RenderingContext, programa: WebGLProgram, cores: readonly string[]) {
  // biome-ignore lint/correctness/useHookAtTopLevel: a word of WebGL's, not a hook
  gl.useProgram(programa)
  gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer())
  gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW)
  const position = gl.getAttribLocation(programa, 'position')
  gl.enableVertexAttribArray(position)
  gl.vertexAttribPointer(position, 2, gl.FLOAT, false, 0, 0)
  const [primeira = ''] = cores
  for (const i of [0, 1, 2]) gl.uniform3fv(gl.getUniformLocation(programa, `uCor${i + 1}`), hex(cores[i] ?? primeira))
  const uTime = gl.getUniformLocation(programa, 'uTime')
  const uResolution = gl.getUniformLocation(programa, 'uResolution')

  return (largura: number, altura: number, tempo: number) => {
    gl.viewport(0, 0, largura, altura)
    gl.uniform2f(uResolution, largura, altura)
    gl.uniform1f(uTime, tempo)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
  }
}

/** How long a picture takes until it is there, in ms: drawing is only a request, reading waits for it. */
function cronometrar(gl: WebGL2RenderingContext, desenhar: () => void): number {
  const inicio = performance.now()
  desenhar()
  gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4))
  return performance.now() - inicio
}

/**
 * Plays a scene of `FUNDOS` on a canvas. What can't be played leaves the canvas empty; what the machine draws so slowly
 * that the whole app would wait for it becomes a still picture, until the next start.
 */
export function tocarFundo(
  tela: HTMLCanvasElement,
  id: string,
  { cores = [], reduzido = false, onPerdido }: Opcoes = {},
): Tocando {
  const cena = FUNDOS[id]
  if (!cena) return INERTE
  /** Chromium shows a canvas without its context as a broken image. */
  const esconder = () => {
    tela.hidden = true
  }
  const gl = abrirContexto(tela, CONTEXTO)
  if (!gl) {
    esconder()
    const relogio = setTimeout(() => onPerdido?.(), RECUSADO_MS)
    return { ...INERTE, parar: () => clearTimeout(relogio) }
  }
  const programa = montar(gl, cena.frag)
  if (!programa) {
    soltarContexto(gl)
    esconder()
    return INERTE
  }
  const pintar = preparar(gl, programa, cores)

  let tempo = 20 + 200 * Math.random() // another moment at every start
  let ultimo: number | undefined
  let pedido = 0
  let vivo = true
  let parado = reduzido
  let provas = PROVAS

  /** Fits the buffer to the canvas; true when it had to change, which empties it. */
  const medir = () => {
    const largura = Math.max(1, Math.round(tela.clientWidth * cena.escala))
    const altura = Math.max(1, Math.round(tela.clientHeight * cena.escala))
    if (tela.width === largura && tela.height === altura) return false
    tela.width = largura
    tela.height = altura
    return true
  }
  const desenhar = () => {
    medir()
    pintar(tela.width, tela.height, tempo)
  }
  const quadro = (agora: number) => {
    pedido = requestAnimationFrame(quadro)
    const passou = agora - (ultimo ?? agora)
    if (ultimo !== undefined && passou < ENTRE_QUADROS_MS) return
    tempo += Math.min(passou / 1000, MAIOR_PASSO_S)
    ultimo = agora
    if (!provas) return desenhar()
    const lento = cronometrar(gl, desenhar) > LENTO_MS
    provas = lento ? provas - 1 : 0
    parado = lento && !provas
    if (parado) ficar()
  }
  const andar = () => {
    if (pedido || parado || !vivo) return
    ultimo = undefined
    pedido = requestAnimationFrame(quadro)
  }
  const ficar = () => {
    cancelAnimationFrame(pedido)
    pedido = 0
  }

  // A still picture follows the window.
  const tamanho = new ResizeObserver(() => {
    if (!pedido && medir()) desenhar()
  })
  const encerrar = () => {
    vivo = false
    ficar()
    tamanho.disconnect()
    esconder()
  }
  const aoPerder = () => {
    encerrar()
    onPerdido?.()
  }

  tela.addEventListener('webglcontextlost', aoPerder)
  tamanho.observe(tela)
  desenhar()
  andar()
  return {
    pausar: (sim) => (sim ? ficar() : andar()),
    parar() {
      encerrar()
      tela.removeEventListener('webglcontextlost', aoPerder)
      soltarContexto(gl)
    },
  }
}
