// Renders the moving logo of the splash and its first frame: `npm run abertura`. Needs ffmpeg.
import { spawn } from 'node:child_process'
import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { acharChromium } from '../chromium.mjs'
import { raiz } from '../construir.ts'
import { BRASAS, CENA, RASTRO } from './filme.glsl.ts'
import { GRADE } from './marca.ts'

/** The page shows it at 96 pixels: sharp on screens of up to three times that density. */
const LADO = 288
const QUADROS = 240
const POR_SEGUNDO = 48

interface Desenho {
  lado: number
  formas: string[]
  /** The lettering's font, as a data address. */
  letra: string
  cena: string
}

/** What moves, at one moment of the loop. */
interface Momento {
  rastro: number[]
  brasas: number[]
  folego: number
}

/** The way of the light through the iron, `x, y, dx, dy`: up a picket, through the M, down the other one and back. */
const TRECHOS = [
  [22, 77, 0, -39],
  [22, 38, 28, 28],
  [50, 66, 28, -28],
  [78, 38, 0, 39],
  [78, 77, -56, 0],
] as const
const CAMINHO = TRECHOS.reduce((soma, [, , dx, dy]) => soma + Math.hypot(dx, dy), 0)

function noCaminho(parte: number): number[] {
  let resta = (parte - Math.floor(parte)) * CAMINHO
  for (const [x, y, dx, dy] of TRECHOS) {
    const trecho = Math.hypot(dx, dy)
    if (resta <= trecho) return [x + (dx * resta) / trecho, y + (dy * resta) / trecho]
    resta -= trecho
  }
  return [22, 77]
}

/** Always the same for the same number, so that each run draws the same film. */
const acaso = (n: number) => Math.abs(Math.sin(n * 127.1) * 43758.5453) % 1

/** An ember rises from the ground and lives a whole number of times in the loop. */
function brasa(n: number, t: number): number[] {
  const vida = (t * (acaso(n) > 0.6 ? 2 : 1) + acaso(n + 40)) % 1
  const x = 12 + 76 * acaso(n + 7) + 5 * Math.sin(vida * 2 * Math.PI + n)
  const y = 92 - vida * (60 + 30 * acaso(n + 3))
  return [x, y, Math.min(1, vida * 8) * (1 - vida) ** 1.4, 0.5 + 1.1 * acaso(n + 11)]
}

const momento = (t: number): Momento => ({
  rastro: Array.from({ length: RASTRO }, (_, i) => noCaminho(t - (i / RASTRO) * 0.34)).flat(),
  brasas: Array.from({ length: BRASAS }, (_, i) => brasa(i + 1, t)).flat(),
  folego: 0.5 + 0.5 * Math.sin(t * 2 * Math.PI),
})

/** Runs in the page: keeps the scene ready there as `quadro(momento)`, which answers the frame's pixels. */
async function prepararCena({ lado, formas, letra, cena }: Desenho) {
  const grande = lado * 2
  document.fonts.add(await new FontFace('Letra', `url(${letra})`).load())
  const pintar = (desfoque: number, vezes = 1) => {
    const tela = new OffscreenCanvas(grande, grande)
    const c = tela.getContext('2d') as OffscreenCanvasRenderingContext2D
    c.fillRect(0, 0, grande, grande)
    c.scale(grande / 100, grande / 100)
    c.filter = desfoque ? `blur(${(desfoque * grande) / 100}px)` : 'none'
    c.fillStyle = '#fff'
    c.font = '17.5px Letra'
    c.letterSpacing = '3px'
    c.textAlign = 'center'
    const grade = new Path2D()
    for (const d of formas) grade.addPath(new Path2D(d), new DOMMatrix([0.78, 0, 0, 0.78, 11, -3]))
    for (let i = 0; i < vezes; i++) {
      c.fill(grade)
      c.fillText('MUREL', 51.5, 92)
    }
    return tela
  }

  const tela = new OffscreenCanvas(grande, grande)
  const gl = tela.getContext('webgl2') as WebGL2RenderingContext
  const programa = gl.createProgram()
  const vertices = '#version 300 es\nin vec2 p; void main() { gl_Position = vec4(p, 0, 1); }'
  for (const [tipo, fonte] of [
    [gl.VERTEX_SHADER, vertices],
    [gl.FRAGMENT_SHADER, cena],
  ] as const) {
    const parte = gl.createShader(tipo) as WebGLShader
    gl.shaderSource(parte, fonte)
    gl.compileShader(parte)
    const queixa = gl.getShaderInfoLog(parte)
    if (queixa) throw new Error(queixa)
    gl.attachShader(programa, parte)
  }
  gl.linkProgram(programa)
  // biome-ignore lint/correctness/useHookAtTopLevel: WebGL's own name, not a hook
  gl.useProgram(programa)
  gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer())
  gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 3, -1, -1, 3]), gl.STATIC_DRAW)
  gl.enableVertexAttribArray(0)
  gl.vertexAttribPointer(0, 2, gl.FLOAT, false, 0, 0)
  gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, true)
  for (const [i, [nome, imagem]] of Object.entries({
    formas: pintar(0),
    relevo: pintar(1.1),
    halo: pintar(6, 2),
  }).entries()) {
    gl.activeTexture(gl.TEXTURE0 + i)
    gl.bindTexture(gl.TEXTURE_2D, gl.createTexture())
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR)
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, imagem)
    gl.uniform1i(gl.getUniformLocation(programa, nome), i)
  }

  const copia = new OffscreenCanvas(lado, lado)
  const c = copia.getContext('2d', { willReadFrequently: true }) as OffscreenCanvasRenderingContext2D
  c.imageSmoothingQuality = 'high'

  /**
   * The page shows the film with brightness 0.9 and contrast 2.8, so that whatever a codec leaves in the dark vanishes.
   * Each value is set so that it comes out of that as it was painted; black is the darkest grey that still turns black.
   */
  const revelar = (v: number) => 88 + v / 2.52

  const quadro = async ({ rastro, brasas, folego }: Momento, tipo?: string) => {
    gl.uniform2fv(gl.getUniformLocation(programa, 'rastro'), rastro)
    gl.uniform4fv(gl.getUniformLocation(programa, 'brasas'), brasas)
    gl.uniform1f(gl.getUniformLocation(programa, 'folego'), folego)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
    c.drawImage(tela, 0, 0, lado, lado)
    const imagem = c.getImageData(0, 0, lado, lado)
    imagem.data.set(imagem.data.map((v, i) => (i % 4 === 3 ? v : revelar(v))))
    if (!tipo) return new Uint8Array(imagem.data.buffer)
    c.putImageData(imagem, 0, 0)
    return new Uint8Array(await (await copia.convertToBlob({ type: tipo, quality: 0.92 })).arrayBuffer())
  }
  const emTexto = (bytes: Uint8Array) => (bytes as unknown as { toBase64(): string }).toBase64()
  Object.assign(window, { quadro: async (m: Momento, tipo?: string) => emTexto(await quadro(m, tipo)) })
}

const executablePath = acharChromium()
const navegador = await chromium.launch({
  ...(executablePath && { executablePath }),
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
})
const pagina = await navegador.newPage()
const letra = readFileSync(join(raiz, 'node_modules/@fontsource/cinzel/files/cinzel-latin-700-normal.woff2'), 'base64')
await pagina.evaluate(prepararCena, {
  lado: LADO,
  formas: [...GRADE.barras, ...GRADE.lancas],
  letra: `data:font/woff2;base64,${letra}`,
  cena: CENA,
})

type Quadro = (m: Momento, tipo?: string) => Promise<string>
async function quadro(t: number, tipo?: string) {
  const pedido = [momento(t), tipo] as const
  const texto = await pagina.evaluate(([m, tipo]) => (window as unknown as { quadro: Quadro }).quadro(m, tipo), pedido)
  return Buffer.from(texto, 'base64')
}

const pasta = join(raiz, 'renderer/src/paginas/splash')
writeFileSync(join(pasta, 'splash-logo.webp'), await quadro(0, 'image/webp'))

const entrada = `-f rawvideo -pix_fmt rgba -s ${LADO}x${LADO} -r ${POR_SEGUNDO} -i -`
const cores =
  '-vf scale=out_color_matrix=bt709:out_range=tv,format=yuv420p -colorspace bt709 -color_primaries bt709 -color_trc iec61966-2-1'
const codec = '-c:v libvpx-vp9 -crf 14 -b:v 0 -row-mt 1 -an -movflags +faststart'
const ffmpeg = spawn(
  'ffmpeg',
  [...`-v error -y ${entrada} ${cores} ${codec}`.split(' '), join(pasta, 'splash-logo.mp4')],
  { stdio: ['pipe', 'inherit', 'inherit'] },
)
const fim = new Promise<number | null>((pronto) => ffmpeg.once('exit', pronto))
for (let i = 0; i < QUADROS; i++) {
  if (!ffmpeg.stdin.write(await quadro(i / QUADROS))) await new Promise((r) => ffmpeg.stdin.once('drain', r))
}
ffmpeg.stdin.end()
await navegador.close()
process.exitCode = (await fim) ?? 1
