/*
 * Compares the main-thread time of opening a 400-item shop in the app's own screen with that of
 * the same cards as plain elements. Both are built once in a blank page, and each sample opens and
 * closes one of them through a handle to the page's functions.
 */
import { comPaginaVazia } from './app.ts'
import { custoDaPagina } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { empacotarComEstilo } from './pacote.ts'

declare const fortnite: typeof import('./fortnite/pagina.ts')

const ITENS = 400

export const medir = (): Promise<Medida[]> =>
  comPaginaVazia(async (pagina) => {
    // A bridge that never answers: nothing but the shop happens.
    await pagina.evaluate(() => {
      // Whatever property is asked for, the proxy gives a function whose promise stays pending; it
      // is in place before the bundle loads.
      Object.assign(window, { murelApp: new Proxy({}, { get: () => () => new Promise(() => {}) }) })
    })
    const { script, estilo } = await empacotarComEstilo('../../dev/bench/fortnite/pagina.ts', 'fortnite')
    await pagina.addStyleTag({ content: estilo })
    await pagina.addScriptTag({ content: script })
    const telas = await pagina.evaluateHandle((itens) => fortnite.montar(itens), ITENS)

    // `tarefas` counts processor time, so the frames waited for while the shop opens add no idle
    // time.
    const abrir = (qual: 'loja' | 'simples') => async () =>
      (await custoDaPagina(pagina, () => telas.evaluate((telas, qual) => telas[qual](), qual))).tarefas
    return [
      {
        id: 'fortnite.loja',
        nome: `abrir uma loja de ${ITENS} itens`,
        unidade: 'ms',
        ...(await intercalar(21, abrir('loja'), abrir('simples'))),
        baseNome: 'os mesmos cartões como elementos simples',
        meta: 1.5,
      },
    ]
  })
