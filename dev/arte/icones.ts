// Renders the app's icons into resources/icones: `npm run icones`.
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { acharChromium } from '../chromium.mjs'
import { raiz } from '../construir.ts'
import { marca, VARIANTES } from './marca.ts'

const TAMANHO = 512
const TAMANHOS_DO_ICO = [16, 24, 32, 48, 64, 128, 256]

/** An icon file is a list of PNGs with a directory before them. */
function ico(pngs: Buffer[]): Buffer {
  const cabecalho = Buffer.alloc(6 + 16 * pngs.length)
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
    cabecalho.writeUInt32LE(posicao, linha + 12)
    posicao += png.length
  }
  return Buffer.concat([cabecalho, ...pngs])
}

const executablePath = acharChromium()
const navegador = await chromium.launch({ ...(executablePath && { executablePath }) })
const pagina = await navegador.newPage()

async function desenhar(id: string, lado: number): Promise<Buffer> {
  await pagina.setViewportSize({ width: lado, height: lado })
  await pagina.setContent(`<style>body { margin: 0 } svg { display: block }</style>${marca(id, lado)}`)
  return pagina.screenshot({ omitBackground: true })
}

for (const id of Object.keys(VARIANTES)) {
  const pasta = join(raiz, 'resources/icones')
  writeFileSync(join(pasta, `${id}.png`), await desenhar(id, TAMANHO))
  const pngs: Buffer[] = []
  for (const lado of TAMANHOS_DO_ICO) pngs.push(await desenhar(id, lado))
  writeFileSync(join(pasta, `${id}.ico`), ico(pngs))
}
await navegador.close()
