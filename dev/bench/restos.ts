// What a screen could leave behind in its page.
import type { CDPSession, Page } from 'playwright-core'

/** Which objects of a class count as still open. */
const ABERTOS = {
  WebGL2RenderingContext: '(gl) => !gl.isContextLost()',
  AudioContext: '({ state }) => state !== "closed"',
  ResizeObserver: '() => true',
  MutationObserver: '() => true',
}

/** The objects of a class that the page still holds, or those of them that a function of the page accepts. */
async function contar(devtools: CDPSession, classe: string, filtro = '() => true'): Promise<number> {
  const { result } = await devtools.send('Runtime.evaluate', { expression: `${classe}.prototype` })
  const { objects } = await devtools.send('Runtime.queryObjects', { prototypeObjectId: result.objectId ?? '' })
  const functionDeclaration = `function () { return this.filter(${filtro}).length }`
  const objectId = objects.objectId ?? ''
  return (await devtools.send('Runtime.callFunctionOn', { objectId, functionDeclaration })).result.value
}

async function aposColeta<T>(pagina: Page, olhar: (devtools: CDPSession) => Promise<T>): Promise<T> {
  const devtools = await pagina.context().newCDPSession(pagina)
  await devtools.send('HeapProfiler.collectGarbage')
  return olhar(devtools).finally(() => devtools.detach())
}

export const contarOuvintes = (pagina: Page): Promise<number> =>
  aposColeta(pagina, async (devtools) => (await devtools.send('Memory.getDOMCounters')).jsEventListeners)

/** Closed ones too: whatever holds one holds all that was made in it. */
export const contarObjetos = (pagina: Page, classe: string): Promise<number> =>
  aposColeta(pagina, (devtools) => contar(devtools, classe))

/** How many listeners, observers and open contexts a page still has. */
export const contarRestos = (pagina: Page): Promise<number> =>
  aposColeta(pagina, async (devtools) => {
    let restos = (await devtools.send('Memory.getDOMCounters')).jsEventListeners
    for (const [classe, aberto] of Object.entries(ABERTOS)) restos += await contar(devtools, classe, aberto)
    return restos
  })

interface Retrato {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]] } }
  /** The fields of every object in a row, beginning with its kind, name, id and size. */
  nodes: number[]
  strings: string[]
}

/** The driver has the browser remember every request. */
const DO_CONDUTOR = 'blink::NetworkResourcesData'

/** What a page holds, in MB: all of it, and without the code that the engine compiles as functions grow hot. */
export const pesarMemoria = (pagina: Page): Promise<{ memoria: number; dados: number }> =>
  aposColeta(pagina, async (devtools) => {
    const pedacos: string[] = []
    devtools.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => pedacos.push(chunk))
    await devtools.send('HeapProfiler.takeHeapSnapshot')
    const { snapshot, nodes, strings }: Retrato = JSON.parse(pedacos.join(''))
    const peso = { memoria: 0, dados: 0 }
    for (let i = 0; i < nodes.length; i += snapshot.meta.node_fields.length) {
      const [tipo = 0, nome = 0, , bytes = 0] = nodes.slice(i, i + 4)
      if (strings[nome]?.startsWith(DO_CONDUTOR)) continue
      peso.memoria += bytes / 2 ** 20
      if (snapshot.meta.node_types[0][tipo] !== 'code') peso.dados += bytes / 2 ** 20
    }
    return peso
  })

/** Runs in the page: the timers that are started from now on, by any script or by these, while they are pending. */
export function vigiarRelogios(scripts?: RegExp): Set<number> {
  const vivos = new Set<number>()
  const { setTimeout, setInterval, clearTimeout } = window
  function anotar(id: number) {
    if (!scripts || scripts.test(new Error().stack ?? '')) vivos.add(id)
    return id
  }
  function parar(id: number) {
    vivos.delete(id)
    clearTimeout(id)
  }
  Object.assign(window, {
    setInterval: (...args: Parameters<Window['setInterval']>) => anotar(setInterval(...args)),
    setTimeout(agir: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) {
      const id: number = setTimeout(() => {
        vivos.delete(id)
        agir(...args)
      }, ms)
      return anotar(id)
    },
    clearTimeout: parar,
    clearInterval: parar,
  })
  return vivos
}
