// What an action costs, asked of the browser. Times are in ms of processor time: waiting for a busy machine isn't counted.
import type { Browser, Page } from 'playwright-core'

type Acao = () => Promise<unknown>

export interface Custo {
  /** Working out styles and layout. */
  leiaute: number
  /** All that the page's main thread did, the above included. */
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
    leiaute: gasto('RecalcStyleDuration') + gasto('LayoutDuration'),
    tarefas: gasto('TaskDuration'),
    processo: gasto('ProcessTime'),
  }
}

/** An event of a trace; `tts` and `tdur` are µs on its thread's own clock. */
interface Trecho {
  name: string
  pid: number
  tid: number
  tts?: number
  tdur?: number
}

const MARCA = 'tempoDeScript'
const SCRIPTS = new Set(['FunctionCall', 'EvaluateScript', 'RunMicrotasks'])

/**
 * What a page's scripts take while the action runs; one page of a browser at a time. Read from a trace, because the
 * browser's own `ScriptDuration` leaves out whatever follows an `await`.
 */
export async function tempoDeScript(pagina: Page, acao: Acao): Promise<number> {
  const devtools = await pagina.context().newCDPSession(pagina)
  const trechos: Trecho[] = []
  devtools.on('Tracing.dataCollected', ({ value }) => trechos.push(...(value as unknown as Trecho[])))
  await devtools.send('Tracing.start', {
    traceConfig: { includedCategories: ['devtools.timeline', 'v8.execute', 'blink.user_timing'] },
  })
  await pagina.evaluate((nome) => void performance.mark(nome), MARCA)
  await acao()
  const entregue = new Promise((pronto) => devtools.once('Tracing.tracingComplete', pronto))
  await devtools.send('Tracing.end')
  await entregue
  await devtools.detach()

  const marca = trechos.find(({ name }) => name === MARCA)
  if (!marca) throw new Error('O rastro não tem a página.')
  const scripts = trechos.filter(({ name, pid, tid }) => SCRIPTS.has(name) && pid === marca.pid && tid === marca.tid)
  let [gasto, ate] = [0, marca.tts ?? 0]
  // They lie inside one another: each moment counts once.
  for (const { tts = 0, tdur = 0 } of scripts.sort((a, b) => (a.tts ?? 0) - (b.tts ?? 0))) {
    gasto += Math.max(0, tts + tdur - Math.max(tts, ate))
    ate = Math.max(ate, tts + tdur)
  }
  return gasto / 1000
}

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
