// Films the mist in the scene behind the sign-in: `npm run abertura`. Needs ffmpeg with SVT-AV1.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { raiz } from '../construir.ts'
import { abrirEstudio, filmar } from './filme.ts'
import { NEBLINA } from './neblina.glsl.ts'

const LARGURA = 1920
const ALTURA = 1080

/** Runs in the page. */
async function prepararNave({
  largura,
  altura,
  cena,
  neblina,
}: Record<'cena' | 'neblina', string> & Record<'largura' | 'altura', number>) {
  const imagem = await createImageBitmap(await (await fetch(cena)).blob())
  const pintar = (desfoque: number) => {
    const tela = new OffscreenCanvas(largura, altura)
    const c = tela.getContext('2d') as OffscreenCanvasRenderingContext2D
    c.imageSmoothingQuality = 'high'
    if (desfoque) c.filter = `blur(${desfoque}px)`
    c.drawImage(imagem, -desfoque, -desfoque, largura + 2 * desfoque, altura + 2 * desfoque)
    return tela
  }
  const { tela, gl, lugar } = window.abrirPintura(largura, altura, neblina, {
    cena: pintar(0),
    ar: pintar(altura / 18),
  })
  const copia = new OffscreenCanvas(largura, altura)
  const c = copia.getContext('2d', { willReadFrequently: true }) as OffscreenCanvasRenderingContext2D
  window.quadro = async (t) => {
    gl.uniform1f(lugar('t'), t as number)
    gl.drawArrays(gl.TRIANGLES, 0, 3)
    c.drawImage(tela, 0, 0)
    return new Blob([c.getImageData(0, 0, largura, altura).data])
  }
}

const cena = readFileSync(join(raiz, 'renderer/src/assets/scene.webp'), 'base64')
const estudio = await abrirEstudio(prepararNave, {
  largura: LARGURA,
  altura: ALTURA,
  cena: `data:image/webp;base64,${cena}`,
  neblina: NEBLINA,
})
await filmar(join(raiz, 'renderer/src/assets/scene.mp4'), {
  largura: LARGURA,
  altura: ALTURA,
  quadros: 360,
  porSegundo: 30,
  // Ten bits: with eight, slow light in the dark falls into steps. One key frame: each is a small jolt.
  codec: '-pix_fmt yuv420p10le -c:v libsvtav1 -preset 5 -crf 11 -g 360',
  quadro: estudio.quadro,
})
await estudio.fechar()
