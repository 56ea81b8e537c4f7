/*
 * Times the app's own listing of screens and windows, thumbnails included, against photographing
 * the same number of pages straight through CDP. It waits until the shell has twenty pages loaded
 * and opens one session on each, then hands both timings to `intercalar`.
 */
import { join } from 'node:path'
import { comApp, pausa } from './app.ts'
import { intercalar, type Medida } from './medida.ts'

const JANELAS = join(import.meta.dirname, 'dezenove-janelas.ts')
const FONTES = 20
/** An older list is made anew. */
const LISTA_VELHA_MS = 4100
const MINIATURA = { format: 'jpeg', quality: 76, clip: { x: 0, y: 0, width: 1280, height: 720, scale: 0.25 } } as const

export const medir = (): Promise<Medida[]> =>
  comApp({ principal: JANELAS }, async (aberto) => {
    const pagina = await aberto.pagina()
    const contexto = pagina.context()
    // The first page counts too, so nineteen others must show 'outra' in their address before the
    // loop below ends.
    const janelas = () => contexto.pages().filter((p) => p === pagina || p.url().includes('outra'))
    while (janelas().length < FONTES) await pausa(50)
    await Promise.all(janelas().map((p) => p.waitForLoadState()))
    const sessoes = await Promise.all(janelas().map((p) => contexto.newCDPSession(p)))

    // The clock runs inside the page, so the wait for the old list to expire is left out.
    async function listar() {
      await pausa(LISTA_VELHA_MS)
      const { tempo, fontes } = await pagina.evaluate(async () => {
        const { murelApp } = window as unknown as { murelApp: { listScreens(): Promise<{ thumbnail: string }[]> } }
        const inicio = performance.now()
        const lista = await murelApp.listScreens()
        return { tempo: performance.now() - inicio, fontes: lista.filter(({ thumbnail }) => thumbnail).length }
      })
      // A list with a missing thumbnail would be quicker for the wrong reason, so it ends the
      // bench.
      if (fontes !== FONTES) throw new Error(`${fontes} fontes com miniatura, e não ${FONTES}`)
      return tempo
    }
    async function soFotografar() {
      const inicio = performance.now()
      // All sessions are asked at once, each for a picture of 1280 × 720 at 0.25, which is 320 ×
      // 180.
      await Promise.all(sessoes.map((sessao) => sessao.send('Page.captureScreenshot', MINIATURA)))
      return performance.now() - inicio
    }
    return [
      {
        id: 'captura.lista',
        meta: 1.5,
        nome: `lista de ${FONTES} telas e janelas`,
        ...(await intercalar(5, listar, soFotografar)),
        unidade: 'ms',
        baseNome: 'só as imagens',
      },
    ]
  })
