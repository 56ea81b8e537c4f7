import type { Locator, Page } from 'playwright-core'
import { pausa } from './app.ts'
import { mediana } from './medida.ts'

const TECLAS = 15

declare global {
  interface Window {
    /** Resolves once the next frame is painted. */
    pintado(): Promise<void>
    esperas: number[]
  }
}

export const instrumentar = (pagina: Page) =>
  pagina.evaluate(() => {
    window.pintado = () =>
      new Promise((pronto) => requestAnimationFrame(() => scheduler.postTask(pronto, { priority: 'user-blocking' })))
    window.esperas = []
    addEventListener('keydown', ({ timeStamp }) =>
      window.pintado().then(() => window.esperas.push(performance.now() - timeStamp)),
    )
  })

/** The median wait from a key to its paint, in a box of an instrumented page. */
export async function digitar(caixa: Locator) {
  const pagina = caixa.page()
  await caixa.fill('')
  for (let i = 0; i < TECLAS; i++) {
    await pagina.keyboard.press('a')
    await pausa(30 + Math.random() * 40)
  }
  return mediana(await pagina.evaluate(() => window.esperas.splice(0)))
}
