/*
 * Draws animation frames with a fragment shader in a Chromium page and pipes their pixels into
 * ffmpeg. `abrirEstudio` starts a local server, opens a page from it, installs `abrirPintura`
 * there and runs the caller's setup, which must leave a `quadro` on the window. Each frame is then
 * asked for through Playwright but comes back as a POST to that server. One shared callback
 * receives it, so only one frame may be under way at a time; `filmar` keeps to this by awaiting
 * each before asking for the next.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { chromium } from 'playwright-core'
import { acharChromium } from '../chromium.mjs'

export interface Pintura {
  tela: OffscreenCanvas
  gl: WebGL2RenderingContext
  /**
   * Gives null for a name the linked program does not use; WebGL silently ignores values set
   * there.
   */
  lugar: (uniforme: string) => WebGLUniformLocation | null
}

declare global {
  interface Window {
    /** A canvas filled by a fragment shader, which sees the pictures under their names. */
    abrirPintura: typeof abrirPintura
    /** Set by the scene: one frame, as bare pixels or as a file of this type. */
    quadro: (momento: unknown, tipo?: string) => Promise<Blob>
  }
}

/** Runs in the page. */
function abrirPintura(
  largura: number,
  altura: number,
  cena: string,
  imagens: Record<string, OffscreenCanvas | ImageBitmap>,
): Pintura {
  const tela = new OffscreenCanvas(largura, altura)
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
    // Any text in the log stops the work, so a mere warning from the compiler counts as a failure
    // too.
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
  // Canvas rows come top first while texture coordinates start at the bottom. This must be set
  // before the uploads below.
  gl.pixelStorei(gl.UNPACK_FLIP_Y_WEBGL, true)
  const lugar = (uniforme: string) => gl.getUniformLocation(programa, uniforme)
  // Each picture gets the texture unit of its place in the record, and its key must be the
  // sampler's name in the shader.
  for (const [i, [nome, imagem]] of Object.entries(imagens).entries()) {
    gl.activeTexture(gl.TEXTURE0 + i)
    gl.bindTexture(gl.TEXTURE_2D, gl.createTexture())
    // The default filter expects smaller levels, which are not made here; without this line the
    // texture would read as black.
    gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR)
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, imagem)
    gl.uniform1i(lugar(nome), i)
  }
  return { tela, gl, lugar }
}

/** Opens a page and lets `preparar` set up its `quadro` there. */
export async function abrirEstudio<Desenho>(preparar: (desenho: Desenho) => Promise<void>, desenho: Desenho) {
  // Frames come by HTTP, as blobs: anything else goes through DevTools, which takes several times as long.
  let receber = (_quadro: Buffer) => {}
  // Every request gets an empty HTML answer, which is all the page needs to load. Port 0 lets the
  // system choose a free one.
  const correio = createServer(async (pedido, resposta) => {
    if (pedido.method === 'POST') receber(await buffer(pedido))
    resposta.setHeader('content-type', 'text/html').end()
  }).listen(0, '127.0.0.1')
  // The port is known only once the server listens.
  await once(correio, 'listening')

  const executablePath = acharChromium()
  const navegador = await chromium.launch({
    ...(executablePath && { executablePath }),
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  })
  const pagina = await navegador.newPage()
  // Loading the page from this server makes `fetch('/')` in it a same-origin request.
  await pagina.goto(`http://127.0.0.1:${(correio.address() as AddressInfo).port}`)
  // Pastes the function's source into the page, so it must not refer to anything outside itself.
  // The same holds for `preparar`, whose `desenho` must also be serialisable.
  await pagina.evaluate(`window.abrirPintura = ${abrirPintura}`)
  await pagina.evaluate(preparar as (desenho: unknown) => Promise<void>, desenho)
  return {
    async quadro(momento: unknown, tipo?: string): Promise<Buffer> {
      // The receiver is in place before the page is asked to draw, so the POST cannot arrive ahead
      // of it.
      const recebido = new Promise<Buffer>((pronto) => (receber = pronto))
      await pagina.evaluate(
        async ([m, tipo]) => void (await fetch('/', { method: 'POST', body: await window.quadro(m, tipo) })),
        [momento, tipo] as const,
      )
      return recebido
    },
    async fechar() {
      // Goes first because a closing server still waits for open connections, which end with the
      // browser.
      await navegador.close()
      correio.close()
    },
  }
}

/**
 * Each `quadro` must yield exactly largura × altura × 4 bytes, since ffmpeg cuts the raw stream by
 * size alone: 8,294,400 for 1920 × 1080.
 */
interface Filme {
  largura: number
  altura: number
  quadros: number
  porSegundo: number
  /** What ffmpeg is told about the encoding. */
  codec: string
  /** The pixels at a moment of the loop, from 0 to 1. */
  quadro: (t: number) => Promise<Buffer>
}

export async function filmar(
  arquivo: string,
  { largura, altura, quadros, porSegundo, codec, quadro }: Filme,
): Promise<void> {
  const entrada = `-f rawvideo -pix_fmt rgba -s ${largura}x${altura} -r ${porSegundo} -i -`
  const cores =
    '-vf scale=out_color_matrix=bt709:out_range=tv -colorspace bt709 -color_primaries bt709 -color_trc iec61966-2-1'
  const opcoes = `-v error -y ${entrada} ${cores} ${codec} -an -movflags +faststart`
  // Options are split at spaces, so none may contain one; the file name is added apart and may.
  const ffmpeg = spawn('ffmpeg', [...opcoes.split(' '), arquivo], { stdio: ['pipe', 'inherit', 'inherit'] })
  // Listens before the first write, so that an early exit is not missed. The code is null if a
  // signal ended ffmpeg, which also counts as failure.
  const fim = new Promise<number | null>((pronto) => ffmpeg.once('exit', pronto))
  // The moment never reaches 1: with 360 frames the last is 359/360, and the next would be the
  // first again, so the loop has no doubled frame.
  for (let i = 0; i < quadros; i++) {
    // A false `write` means the pipe's buffer is full; waiting keeps raw frames from piling up in
    // memory.
    if (!ffmpeg.stdin.write(await quadro(i / quadros))) await new Promise((r) => ffmpeg.stdin.once('drain', r))
  }
  // Ends the input, without which ffmpeg would wait for more frames and never exit.
  ffmpeg.stdin.end()
  if ((await fim) !== 0) throw new Error(`O ffmpeg não fez ${arquivo}.`)
}
