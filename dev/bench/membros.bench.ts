import { comPaginaVazia } from './app.ts'
import { tempoDeScript } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { empacotar } from './pacote.ts'

type Pagina = typeof import('./membros/pagina.ts')

const PESSOAS = 500
const MUDAM = 50
const PUXADAS = 100

export const medir = (): Promise<Medida[]> =>
  comPaginaVazia(async (pagina) => {
    // A bridge that never answers: nothing but the members changes.
    await pagina.evaluate(() => {
      Object.assign(window, { murelApp: new Proxy({}, { get: () => () => new Promise(() => {}) }) })
    })
    await pagina.addScriptTag({ content: await empacotar('../../dev/bench/membros/pagina.ts', 'membros') })
    const listas = await pagina.evaluateHandle(
      ([pessoas, mudam]) => (window as unknown as { membros: Pagina }).membros.montar(pessoas, mudam),
      [PESSOAS, MUDAM] as const,
    )
    const linhas = await pagina.locator('.mp-row').count()
    if (linhas !== 2 * PESSOAS) throw new Error(`As duas listas têm ${linhas} linhas.`)

    // From a timer, so that it runs as a script of the page's own.
    const puxar = (qual: 'painel' | 'simples') => async () =>
      (await tempoDeScript(pagina, () =>
        listas.evaluate((listas, [qual, vezes]) => new Promise((fim) => setTimeout(() => fim(listas[qual](vezes)))), [
          qual,
          PUXADAS,
        ] as const),
      )) / PUXADAS
    return [
      {
        id: 'membros.painel',
        nome: `painel de ${PESSOAS} membros, dos quais ${MUDAM} mudaram`,
        unidade: 'ms',
        ...(await intercalar(11, puxar('painel'), puxar('simples'))),
        baseNome: 'as mesmas linhas como elementos simples',
        meta: 2,
      },
    ]
  })
