// What an action costs, asked of the browser. Times are in ms of processor time: waiting for a busy machine isn't counted.
import type { Browser, Page } from 'playwright-core'

type Acao = () => Promise<unknown>

export interface Custo {
  /** Running scripts. */
  script: number
  /** Working out styles and layout. */
  leiaute: number
  /** All that the page's main thread did, the two above included. */
  tarefas: number
  /** All threads of the page's process. */
  processo: number
}

/** What one page spends while the action runs. */
export async function custoDaPagina(pagina: Page, acao: Acao): Promise<Custo> {
  const devtools = await pagina.context().newCDPSession(pagina)
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const ler = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics')
    return (nome: string) => 1000 * (metrics.find(({ name }) => name === nome)?.value ?? Number.NaN)
  }
  const antes = await ler()
  await acao()
  const depois = await ler()
  await devtools.detach()
  const gasto = (nome: string) => depois(nome) - antes(nome)
  return {
    script: gasto('ScriptDuration'),
    leiaute: gasto('RecalcStyleDuration') + gasto('LayoutDuration'),
    tarefas: gasto('TaskDuration'),
    processo: gasto('ProcessTime'),
  }
}

export const tempoDeScript = async (pagina: Page, acao: Acao): Promise<number> =>
  (await custoDaPagina(pagina, acao)).script

/** What all processes of a browser spend while the action runs, drawing and sound included. Counted in steps of 10 ms. */
export async function tempoDeProcessador(navegador: Browser, acao: Acao): Promise<number> {
  const devtools = await navegador.newBrowserCDPSession()
  const ler = async () => (await devtools.send('SystemInfo.getProcessInfo')).processInfo
  const antes = new Map((await ler()).map(({ id, cpuTime }) => [id, cpuTime]))
  await acao()
  const depois = await ler()
  await devtools.detach()
  return 1000 * depois.reduce((soma, { id, cpuTime }) => soma + cpuTime - (antes.get(id) ?? 0), 0)
}

/** What a page still holds after a collection, in MB: its scripts' objects, their buffers, and its elements. */
export async function memoriaViva(pagina: Page): Promise<number> {
  const devtools = await pagina.context().newCDPSession(pagina)
  await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize, embedderHeapUsedSize, backingStorageSize } = await devtools.send('Runtime.getHeapUsage')
  await devtools.detach()
  return (usedSize + embedderHeapUsedSize + backingStorageSize) / 2 ** 20
}
