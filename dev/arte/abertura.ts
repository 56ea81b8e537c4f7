// Renders the moving logo of the splash and its first frame: `npm run abertura`. Needs ffmpeg.
import { readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { raiz } from '../construir.ts'
import { BRASAS, CENA, RASTRO } from './abertura.glsl.ts'
import { abrirEstudio, filmar } from './filme.ts'
import { GRADE } from './marca.ts'

/** The page shows it at 96 pixels: sharp on screens of up to three times that density. */
const LADO = 288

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

/** Runs in the page. */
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

  const { tela, gl, lugar } = window.abrirPintura(grande, grande, cena, {
    formas: pintar(0),
    relevo: pintar(1.1),
    halo: pintar(6, 2),
  })
  const copia = new OffscreenCanvas(lado, lado)
  const c = copia.getContext('2d', { willReadFrequently: true }) as OffscreenCanvasRenderingContext2D
  c.imageSmoothingQuality = 'high'

  /**
   * The page shows the film with brightness 0.9 and contrast 2.8, so that whatever a codec leaves in the dark vanishes.
   * Each value is set so that it comes out of that as it was painted; black is the darkest grey that still turns black.
   */
  const revelar = (v: number) => 88 + v / 2.52

  window.quadro = async (momento, tipo) => {
    const { rastro, brasas, folego } = momento as Momento
    gl.uniform2fv(lugar('rastro'), rastro)
    gl.uniform4fv(lugar('brasas'), brasas)
    gl.uniform1f(lugar('folego'), folego)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
    c.drawImage(tela, 0, 0, lado, lado)
    const imagem = c.getImageData(0, 0, lado, lado)
    imagem.data.set(imagem.data.map((v, i) => (i % 4 === 3 ? v : revelar(v))))
    if (!tipo) return new Blob([imagem.data])
    c.putImageData(imagem, 0, 0)
    return copia.convertToBlob({ type: tipo, quality: 0.92 })
  }
}

const letra = readFileSync(join(raiz, 'node_modules/@fontsource/cinzel/files/cinzel-latin-700-normal.woff2'), 'base64')
const estudio = await abrirEstudio(prepararCena, {
  lado: LADO,
  formas: [...GRADE.barras, ...GRADE.lancas],
  letra: `data:font/woff2;base64,${letra}`,
  cena: CENA,
})
const pasta = join(raiz, 'renderer/src/paginas/splash')
writeFileSync(join(pasta, 'splash-logo.webp'), await estudio.quadro(momento(0), 'image/webp'))
await filmar(join(pasta, 'splash-logo.mp4'), {
  largura: LADO,
  altura: LADO,
  quadros: 240,
  porSegundo: 48,
  codec: '-pix_fmt yuv420p -c:v libvpx-vp9 -crf 14 -b:v 0 -row-mt 1',
  quadro: (t) => estudio.quadro(momento(t)),
})
await estudio.fechar()
