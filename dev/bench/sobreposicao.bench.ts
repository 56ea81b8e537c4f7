import type { Browser, Page } from 'playwright-core'
import type { MurelApp } from '../../comum/ponte/index.ts'
import { comApp, pausa } from './app.ts'
import type { Medida } from './medida.ts'

const SEGUNDOS = 10

/** Ten people with pictures, of whom another one starts or stops speaking twice a second. */
const conversar = (pagina: Page) =>
  pagina.evaluate(() => {
    const { sobreposicao } = (window as unknown as { murelApp: MurelApp }).murelApp
    const avatar = `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"><!--${'x'.repeat(10_000)}--></svg>`
    const pessoas = Array.from({ length: 10 }, (_, i) => ({
      id: String(i),
      nome: `Pessoa ${i}`,
      avatar,
      cor: '#7e58ff',
      falando: i < 2,
      mudo: i > 7,
      eu: i === 0,
    }))
    let vez = 0
    setInterval(() => {
      const pessoa = pessoas[(vez++ * 3) % 8]
      if (pessoa) pessoa.falando = !pessoa.falando
      sobreposicao.estado({ titulo: 'Sala', pessoas })
    }, 500)
  })

/** Processor time of all that Chromium runs, in ms for each minute. */
async function gasto(navegador: Browser): Promise<number> {
  const devtools = await navegador.newBrowserCDPSession()
  const agora = async () => {
    const { processInfo } = await devtools.send('SystemInfo.getProcessInfo')
    return processInfo.reduce((soma, { cpuTime }) => soma + cpuTime, 0)
  }
  await pausa(6000) // the first frames are dear: shaders are compiled
  const antes = await agora()
  await pausa(SEGUNDOS * 1000)
  return ((await agora()) - antes) * 1000 * (60 / SEGUNDOS)
}

export const medir = (): Promise<Medida[]> =>
  // Out of sight, the main window is never in front of the overlay.
  comApp({ args: ['--oculto'] }, async ({ navegador, pagina }) => {
    await conversar(await pagina())
    const overlay = await pagina('overlay.html')
    const valor = await gasto(navegador)
    await overlay.goto('about:blank')
    const base = await gasto(navegador)
    return [
      {
        id: 'sobreposicao.call',
        meta: 1.25,
        nome: 'processador com a sobreposição numa call de 10 pessoas',
        valor,
        unidade: 'ms por minuto',
        base,
        baseNome: 'com uma página vazia na mesma janela',
      },
    ]
  })
