import { createServer as criarHttp } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { acharChromium } from '../chromium.mjs'
import { raiz } from '../construir.ts'
import type { Medida } from './medida.ts'

const AQUECER_MS = 1000
const MEDIR_MS = 3000
const CORES = ['#7e58ff', '#b28fff', '#10151f']

const pausa = (ms: number) => new Promise((r) => setTimeout(r, ms))

/** Processor time of the whole browser for each picture, drawn in software, 30 times a second on 1280 × 800. */
export async function medir(): Promise<Medida[]> {
  const vite = await createServer({
    root: join(raiz, 'renderer'),
    configFile: join(raiz, 'vite.config.ts'),
    appType: 'custom',
    logLevel: 'warn',
    server: { middlewareMode: true, hmr: false, ws: false },
  })
  const servidor = criarHttp(vite.middlewares).listen(0, '127.0.0.1')
  const executablePath = acharChromium()
  const navegador = await chromium.launch({
    ...(executablePath && { executablePath }),
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  })
  const devtools = await navegador.newBrowserCDPSession()
  const processador = async () => {
    const { processInfo } = await devtools.send('SystemInfo.getProcessInfo')
    return processInfo.reduce((soma, { cpuTime }) => soma + 1000 * cpuTime, 0)
  }

  /** `cena` undefined: a blank canvas, cleared as often. */
  async function porQuadro(cena?: string): Promise<number> {
    const pagina = await navegador.newPage({ viewport: { width: 1280, height: 800 } })
    await pagina.goto(`http://127.0.0.1:${(servidor.address() as AddressInfo).port}/`)
    const quadros = await pagina.evaluateHandle(
      async ({ cena, cores, modulo }) => {
        const quadros = { total: 0 }
        const tela = document.createElement('canvas')
        tela.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%'
        document.body.append(tela)
        if (cena) {
          const { drawArrays } = WebGL2RenderingContext.prototype
          WebGL2RenderingContext.prototype.drawArrays = function (...args) {
            quadros.total++
            drawArrays.apply(this, args)
          }
          const { tocarFundo } = await import(modulo)
          tocarFundo(tela, cena, { cores })
          return quadros
        }
        tela.width = 640
        tela.height = 400
        const gl = tela.getContext('webgl2', { alpha: false, antialias: false, depth: false })
        let par = false
        const limpar = () => {
          requestAnimationFrame(limpar)
          par = !par
          if (par) return
          quadros.total++
          gl?.clear(gl.COLOR_BUFFER_BIT)
        }
        limpar()
        return quadros
      },
      { cena, cores: CORES, modulo: '/src/lib/fundoVivo/index.ts' },
    )
    await pausa(AQUECER_MS)
    const total = () => quadros.evaluate((q) => q.total)
    const [antes, gasto] = [await total(), await processador()]
    await pausa(MEDIR_MS)
    const valor = ((await processador()) - gasto) / ((await total()) - antes)
    await pagina.close()
    return valor
  }

  try {
    const base = await porQuadro()
    const medidas: Medida[] = []
    const { FUNDOS } = await vite.ssrLoadModule('/src/lib/fundoVivo/fundos.ts')
    for (const cena of Object.keys(FUNDOS)) {
      const valor = await porQuadro(cena)
      medidas.push({ nome: `um quadro de ${cena}`, valor, unidade: 'ms', base, baseNome: 'tela só apagada' })
    }
    return medidas
  } finally {
    await navegador.close()
    servidor.close()
    await vite.close()
  }
}
