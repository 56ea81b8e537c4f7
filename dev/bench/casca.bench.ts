/*
 * Compares the app with an empty window on the same shell in three ways: time to the first paint,
 * time of one request over the bridge, and memory once the window has settled. Paint and memory
 * start a new process for each sample, while the bridge keeps both apps open together and asks
 * each in turn. Memory is reported on Linux only.
 */
import type { Page } from 'playwright-core'
import { type Aberto, comApp, comPaginaVazia, JANELA_VAZIA, pausa } from './app.ts'
import { intercalar, type Medida } from './medida.ts'
import { memoriaDoPrograma, NO_LINUX } from './programa.ts'

/** From the start of the process to the page's first paint. */
async function primeiraPintura({ inicio, pagina }: Aberto, arquivo?: string): Promise<number> {
  // `buffered` also delivers a paint that happened before the observer was there; without it, a
  // page that had already painted would leave this waiting for ever.
  const pintou = await (await pagina(arquivo)).evaluate(
    () =>
      new Promise<number>((pronto) =>
        new PerformanceObserver((lista) => {
          const [primeira] = lista.getEntriesByName('first-contentful-paint')
          if (primeira) pronto(performance.timeOrigin + primeira.startTime)
        }).observe({ type: 'paint', buffered: true }),
      ),
  )
  // Both are in ms since the epoch: the page adds its `timeOrigin` to the entry's time, and
  // `inicio` came from `Date.now()` just before the process was started.
  return pintou - inicio
}

/**
 * Follows the dotted path from `window` to a function and calls it 600 times, one after the other.
 */
const pedidos = (pagina: Page, nome: 'murelApp.loadConfig' | 'vazio') =>
  pagina.evaluate(async (caminho) => {
    // biome-ignore lint/suspicious/noExplicitAny: the two pages expose different things
    const pedir = caminho.split('.').reduce((onde: any, parte) => onde[parte], window)
    const tempos: number[] = []
    for (let i = 0; i < 600; i++) {
      const inicio = performance.now()
      await pedir()
      // The first 100 calls only warm up.
      if (i >= 100) tempos.push(performance.now() - inicio)
    }
    // The middle of the 500 that were kept, so a few slow calls don't move the result.
    return tempos.sort((a, b) => a - b)[250] as number
  }, nome)

export async function medir(): Promise<Medida[]> {
  // The first thing to be seen is the splash.
  const pintura = await intercalar(
    5,
    () => comApp({}, (aberto) => primeiraPintura(aberto, 'splash.html')),
    () => comApp({ principal: JANELA_VAZIA }, (aberto) => primeiraPintura(aberto)),
  )
  // Waiting for the first paint gives both apps the same starting point for the pause, however
  // long each took to start.
  const assentada = async (aberto: Aberto) => {
    await primeiraPintura(aberto)
    await pausa(1500)
    return memoriaDoPrograma(aberto)
  }
  // One at a time: two browsers would share their pages of memory.
  const mb = { valor: await comApp({}, assentada), base: await comApp({ principal: JANELA_VAZIA }, assentada) }
  const ponte = await comPaginaVazia((vazia) =>
    comApp({}, async (aberto) => {
      const pagina = await aberto.pagina()
      // The sign-in's film, drawn in software, would be measured with the requests.
      await pagina.emulateMedia({ reducedMotion: 'reduce' })
      return intercalar(
        5,
        () => pedidos(pagina, 'murelApp.loadConfig'),
        () => pedidos(vazia, 'vazio'),
      )
    }),
  )
  const baseNome = 'janela vazia na mesma casca'
  return [
    { id: 'casca.pintura', meta: 1.25, nome: 'da partida à primeira pintura', ...pintura, unidade: 'ms', baseNome },
    {
      id: 'casca.ponte',
      meta: 1.25,
      nome: 'um pedido pela ponte',
      ...ponte,
      unidade: 'ms',
      baseNome: 'pedido vazio',
    },
    ...(NO_LINUX
      ? [
          {
            id: 'casca.memoria',
            meta: 1.5,
            nome: 'memória com a janela aberta',
            ...mb,
            unidade: 'MB',
            baseNome,
            porque: 'sem placa de vídeo, os dois filmes da entrada ocupam uns 160 MB da página',
          },
        ]
      : []),
  ]
}
