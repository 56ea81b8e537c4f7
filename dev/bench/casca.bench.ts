import { type ChildProcess, spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Page } from 'playwright-core'
import { comandoDaCasca } from '../casca.ts'
import { type Medida, repetir } from './medida.ts'

const VAZIA = join(import.meta.dirname, 'janela-vazia.ts')
const pausa = (ms: number) => new Promise((r) => setTimeout(r, ms))

interface Aberto {
  processo: ChildProcess
  pagina: Page
  /** From the start of the process to the page's first paint. */
  pintura: number
}

/** Opens an app, measures it through one of its pages, and ends it. */
async function comApp<T>(
  principal: string | undefined,
  medir: (aberto: Aberto) => Promise<T>,
  arquivo = 'index.html',
): Promise<T> {
  const dados = mkdtempSync(join(tmpdir(), 'murel-bench-'))
  const { programa, args } = comandoDaCasca()
  const inicio = Date.now()
  const processo = spawn(programa, principal ? [...args.slice(0, -1), principal] : args, {
    env: { ...process.env, MUREL_DADOS: dados },
  })
  try {
    await new Promise<void>((pronto) => processo.stdout.on('data', (t) => String(t).includes('servido em') && pronto()))
    const [porta, caminho] = readFileSync(join(dados, 'Chromium/DevToolsActivePort'), 'utf8').split('\n')
    const navegador = await chromium.connectOverCDP(`ws://127.0.0.1:${porta}${caminho}`)
    navegador.contexts()[0]?.on('dialog', () => {})
    let pagina: Page | undefined
    while (!pagina) {
      await pausa(10)
      pagina = navegador
        .contexts()[0]
        ?.pages()
        .find((p) => p.url().includes(arquivo))
    }
    const pintou = await pagina.evaluate(
      () =>
        new Promise<number>((pronto) =>
          new PerformanceObserver((lista) => {
            const [primeira] = lista.getEntriesByName('first-contentful-paint')
            if (primeira) pronto(performance.timeOrigin + primeira.startTime)
          }).observe({ type: 'paint', buffered: true }),
        ),
    )
    const resultado = await medir({ processo, pagina, pintura: pintou - inicio })
    await navegador.close()
    return resultado
  } finally {
    const fim = new Promise((r) => processo.once('exit', r))
    processo.kill('SIGKILL')
    await fim
    await pausa(200)
    rmSync(dados, { recursive: true, force: true, maxRetries: 5, retryDelay: 100 })
  }
}

/** Private and shared memory of a process and all that it started, in MB, shared pages counted once. */
function memoria(pid: number): number {
  let filhos: number[] = []
  let kb = 0
  try {
    const tarefas = readFileSync(`/proc/${pid}/task/${pid}/children`, 'utf8')
    filhos = tarefas.trim().split(/\s+/).filter(Boolean).map(Number)
    kb = Number(readFileSync(`/proc/${pid}/smaps_rollup`, 'utf8').match(/^Pss:\s+(\d+)/m)?.[1] ?? 0)
  } catch {
    // It ended meanwhile.
  }
  return kb / 1024 + filhos.reduce((soma, filho) => soma + memoria(filho), 0)
}

const pedidos = (pagina: Page, nome: 'murelApp.loadConfig' | 'vazio') =>
  pagina.evaluate(async (caminho) => {
    // biome-ignore lint/suspicious/noExplicitAny: the two pages expose different things
    const pedir = caminho.split('.').reduce((onde: any, parte) => onde[parte], window)
    const tempos: number[] = []
    for (let i = 0; i < 600; i++) {
      const inicio = performance.now()
      await pedir()
      if (i >= 100) tempos.push(performance.now() - inicio)
    }
    return tempos.sort((a, b) => a - b)[250] as number
  }, nome)

export async function medir(): Promise<Medida[]> {
  // The first thing to be seen is the splash.
  const pintura = await repetir(5, () => comApp(undefined, async ({ pintura }) => pintura, 'splash.html'))
  const pinturaVazia = await repetir(5, () => comApp(VAZIA, async ({ pintura }) => pintura))
  const medidas = async ({ processo, pagina }: Aberto, nome: Parameters<typeof pedidos>[1]) => {
    await pausa(1500)
    const mb = memoria(processo.pid ?? 0)
    return { mb, pedido: await pedidos(pagina, nome) }
  }
  const murel = await comApp(undefined, (aberto) => medidas(aberto, 'murelApp.loadConfig'))
  const vazia = await comApp(VAZIA, (aberto) => medidas(aberto, 'vazio'))
  const baseNome = 'janela vazia na mesma casca'
  return [
    { nome: 'da partida à primeira pintura', valor: pintura, unidade: 'ms', base: pinturaVazia, baseNome },
    { nome: 'um pedido pela ponte', valor: murel.pedido, unidade: 'ms', base: vazia.pedido, baseNome: 'pedido vazio' },
    ...(process.platform === 'linux'
      ? [{ nome: 'memória com a janela aberta', valor: murel.mb, unidade: 'MB', base: vazia.mb, baseNome }]
      : []),
  ]
}
