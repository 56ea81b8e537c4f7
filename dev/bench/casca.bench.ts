import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { type Aberto, comApp, pausa } from './app.ts'
import { type Medida, repetir } from './medida.ts'

const VAZIA = join(import.meta.dirname, 'janela-vazia.ts')

/** From the start of the process to the page's first paint. */
async function primeiraPintura({ inicio, pagina }: Aberto): Promise<number> {
  const pintou = await (await pagina()).evaluate(
    () =>
      new Promise<number>((pronto) =>
        new PerformanceObserver((lista) => {
          const [primeira] = lista.getEntriesByName('first-contentful-paint')
          if (primeira) pronto(performance.timeOrigin + primeira.startTime)
        }).observe({ type: 'paint', buffered: true }),
      ),
  )
  return pintou - inicio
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
  const pintura = await repetir(5, () => comApp({}, primeiraPintura))
  const pinturaVazia = await repetir(5, () => comApp({ principal: VAZIA }, primeiraPintura))
  const medidas = async (aberto: Aberto, nome: Parameters<typeof pedidos>[1]) => {
    await primeiraPintura(aberto)
    await pausa(1500)
    const mb = memoria(aberto.processo.pid ?? 0)
    return { mb, pedido: await pedidos(await aberto.pagina(), nome) }
  }
  const murel = await comApp({}, (aberto) => medidas(aberto, 'murelApp.loadConfig'))
  const vazia = await comApp({ principal: VAZIA }, (aberto) => medidas(aberto, 'vazio'))
  const baseNome = 'janela vazia na mesma casca'
  return [
    { nome: 'da partida à primeira pintura', valor: pintura, unidade: 'ms', base: pinturaVazia, baseNome },
    { nome: 'um pedido pela ponte', valor: murel.pedido, unidade: 'ms', base: vazia.pedido, baseNome: 'pedido vazio' },
    ...(process.platform === 'linux'
      ? [{ nome: 'memória com a janela aberta', valor: murel.mb, unidade: 'MB', base: vazia.mb, baseNome }]
      : []),
  ]
}
