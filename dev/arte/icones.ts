// Renders the app's icons: for the system into resources/icones, for the pages into renderer/src/assets/icones.
// `npm run icones`
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { acharChromium } from '../chromium.mjs'
import { raiz } from '../construir.ts'
import { marca, VARIANTES } from './marca.ts'

const TAMANHO = 512
/**
 * `ico` finds each picture's side by its index here, so the PNGs must be handed over in this same
 * order.
 */
const TAMANHOS_DO_ICO = [16, 24, 32, 48, 64, 128, 256]

/** An icon file is a list of PNGs with a directory before them. */
function ico(pngs: Buffer[]): Buffer {
  // Six bytes of header and 16 for each picture: seven make 118. `alloc` fills with zeros, so the
  // reserved fields need no writing.
  const cabecalho = Buffer.alloc(6 + 16 * pngs.length)
  // Type 1 marks an icon, as opposed to a cursor.
  cabecalho.writeUInt16LE(1, 2)
  cabecalho.writeUInt16LE(pngs.length, 4)
  let posicao = cabecalho.length
  for (const [i, png] of pngs.entries()) {
    const linha = 6 + 16 * i
    const lado = (TAMANHOS_DO_ICO[i] ?? 0) % 256 // 0 stands for 256
    cabecalho.writeUInt8(lado, linha)
    cabecalho.writeUInt8(lado, linha + 1)
    cabecalho.writeUInt16LE(1, linha + 4)
    cabecalho.writeUInt16LE(32, linha + 6)
    cabecalho.writeUInt32LE(png.length, linha + 8)
    // Offsets count from the start of the file: the first PNG lies at 118, the second at 118 plus
    // the first one's length.
    cabecalho.writeUInt32LE(posicao, linha + 12)
    posicao += png.length
  }
  return Buffer.concat([cabecalho, ...pngs])
}

const executablePath = acharChromium()
const navegador = await chromium.launch({ ...(executablePath && { executablePath }) })
const pagina = await navegador.newPage()

/**
 * Draws the SVG afresh at each size instead of shrinking a large one, which lets `marca` choose
 * the simpler shape for small sides. All calls share one page, so each must finish before the next
 * starts.
 */
async function desenhar(id: string, lado: number): Promise<Buffer> {
  await pagina.setViewportSize({ width: lado, height: lado })
  await pagina.setContent(`<style>body { margin: 0 } svg { display: block }</style>${marca(id, lado)}`)
  // Without `omitBackground` the corners outside the rounded square would come out white.
  return pagina.screenshot({ omitBackground: true })
}

/** The same picture as a small WebP, which the pages load faster. */
async function webp(id: string, lado: number): Promise<Buffer> {
  const endereco = await pagina.evaluate(
    async ([svg, tamanho]) => {
      const imagem = new Image()
      imagem.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
      // Drawing before the image is decoded would leave the canvas empty.
      await imagem.decode()
      const tela = Object.assign(document.createElement('canvas'), { width: tamanho, height: tamanho })
      tela.getContext('2d')?.drawImage(imagem, 0, 0, tamanho, tamanho)
      return tela.toDataURL('image/webp', 0.92)
    },
    [marca(id, lado), lado] as const,
  )
  return Buffer.from(endereco.split(',')[1] ?? '', 'base64')
}

// One pass per variant, with its key as the file name. The folders must already exist, as
// `writeFileSync` does not create them.
for (const id of Object.keys(VARIANTES)) {
  const pasta = join(raiz, 'resources/icones')
  writeFileSync(join(pasta, `${id}.png`), await desenhar(id, TAMANHO))
  writeFileSync(join(raiz, 'renderer/src/assets/icones', `${id}.webp`), await webp(id, 168))
  const pngs: Buffer[] = []
  for (const lado of TAMANHOS_DO_ICO) pngs.push(await desenhar(id, lado))
  writeFileSync(join(pasta, `${id}.ico`), ico(pngs))
}
await navegador.close()
