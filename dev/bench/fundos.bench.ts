/*
 * Works out what one picture of each live background costs the whole browser in processor time,
 * beside a canvas that is only cleared. Each scene plays in a page of its own, in one shared
 * browser. After a second of warming up, the processor time and the pictures counted over two
 * seconds are divided. The blank canvas is measured once, first, and serves as the base of all
 * nine scenes.
 */
import { chromium } from 'playwright-core'
import { acharChromium } from '../chromium.mjs'
import type { Medida } from './medida.ts'
import { empacotar } from './pacote.ts'

const AQUECER_MS = 1000
const MEDIR_MS = 2000
const CORES = ['#7e58ff', '#b28fff', '#10151f']

const pausa = (ms: number) => new Promise((r) => setTimeout(r, ms))

/** Processor time of the whole browser for each picture: 1280 × 800, 30 times a second, drawn in software. */
export async function medir(): Promise<Medida[]> {
  const content = await empacotar('lib/fundoVivo/index.ts', 'fundos')
  const executablePath = acharChromium()
  const navegador = await chromium.launch({
    ...(executablePath && { executablePath }),
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'],
  })
  const devtools = await navegador.newBrowserCDPSession()
  // `cpuTime` is a running total in seconds for each process, so only the difference between two
  // readings, here in ms, says anything.
  const processador = async () => {
    const { processInfo } = await devtools.send('SystemInfo.getProcessInfo')
    return processInfo.reduce((soma, { cpuTime }) => soma + 1000 * cpuTime, 0)
  }

  /** Without a scene: a blank canvas, cleared as often. */
  async function porQuadro(cena?: string): Promise<number> {
    // The viewport sets the size of the picture, since the canvas is stretched over all of it.
    const pagina = await navegador.newPage({ viewport: { width: 1280, height: 800 } })
    await pagina.setContent('<canvas style="position: fixed; inset: 0; width: 100%; height: 100%"></canvas>')
    await pagina.addScriptTag({ content })
    const quadros = await pagina.evaluateHandle(
      ({ cena, cores }) => {
        const quadros = { total: 0 }
        const tela = document.querySelector('canvas') as HTMLCanvasElement
        if (cena) {
          // Counting wraps the prototype, so it needs no help from the scene, but it holds only
          // while a picture takes exactly one `drawArrays`. The wrapper is a plain function
          // because `this` must be the calling context.
          const { drawArrays } = WebGL2RenderingContext.prototype
          WebGL2RenderingContext.prototype.drawArrays = function (...args) {
            quadros.total++
            drawArrays.apply(this, args)
          }
          // Nobody waits for a picture, so none seems too slow to go on.
          WebGL2RenderingContext.prototype.readPixels = () => {}
          // biome-ignore lint/suspicious/noExplicitAny: left there by the script
          ;(window as any).fundos.tocarFundo(tela, cena, { cores })
          return quadros
        }
        // Half the viewport each way; the page's style stretches it to 1280 × 800.
        tela.width = 640
        tela.height = 400
        const gl = tela.getContext('webgl2', { alpha: false, antialias: false, depth: false })
        // Skips every other frame: at 60 frames a second the canvas is cleared, and counted, 30
        // times.
        let par = false
        const apagar = () => {
          requestAnimationFrame(apagar)
          par = !par
          if (par) return
          quadros.total++
          gl?.clear(gl.COLOR_BUFFER_BIT)
        }
        apagar()
        return quadros
      },
      { cena, cores: CORES },
    )
    const total = () => quadros.evaluate((q) => q.total)
    await pausa(AQUECER_MS)
    const [antes, gasto] = [await total(), await processador()]
    await pausa(MEDIR_MS)
    // Time spent over pictures drawn: 300 ms over 60 pictures would be 5 ms each.
    const valor = ((await processador()) - gasto) / ((await total()) - antes)
    // Closed before the next scene starts, or its drawing would be counted there too.
    await pagina.close()
    return valor
  }

  try {
    const base = await porQuadro()
    const medidas: Medida[] = []
    for (const cena of ['aurora', 'galaxia', 'veu', 'raios', 'olhos', 'veias', 'nevoa', 'estatica', 'sakura']) {
      const valor = await porQuadro(cena)
      // Each of the galaxy's stars is worked out for every pixel.
      const meta = cena === 'galaxia' ? 15 : 3
      medidas.push({
        id: `fundos.${cena}`,
        meta,
        nome: `um quadro de ${cena}`,
        valor,
        unidade: 'ms',
        base,
        baseNome: 'tela só apagada',
      })
    }
    return medidas
  } finally {
    // The browser is closed even when a scene fails.
    await navegador.close()
  }
}
