import { readFileSync, statSync } from 'node:fs'
import type * as Electron from 'electron'

const TIPOS: Record<string, Electron.ProcessMetric['type']> = {
  renderer: 'Tab',
  'gpu-process': 'GPU',
  utility: 'Utility',
  zygote: 'Zygote',
}
const TIQUES_POR_S = 100
const PAGINA_KB = 4

const ler = (pid: number, arquivo: string) => readFileSync(`/proc/${pid}/${arquivo}`, 'utf8')

/** A process and all that it started. One that ends meanwhile is left out; so is everything where there is no /proc. */
function familia(pid: number): number[] {
  try {
    const filhos = ler(pid, `task/${pid}/children`).trim().split(' ').filter(Boolean)
    return [pid, ...filhos.flatMap((filho) => familia(Number(filho)))]
  } catch {
    return []
  }
}

/** CPU seconds of each process at the last reading, and when that was. */
let antes = new Map<number, number>()
let quando = performance.now()

/** Node and Chromium's main process together are what Electron calls the browser process. */
export function medirProcessos(): Electron.ProcessMetric[] {
  const agora = performance.now()
  const segundos = (agora - quando) / 1000
  const lidos = new Map<number, number>()
  const medidas = familia(process.pid).flatMap((pid): Electron.ProcessMetric[] => {
    try {
      const tipo = ler(pid, 'cmdline').match(/--type=([\w-]+)/)?.[1]
      // After the name in parentheses, which may hold anything: fields 14 and 15 are the user and system time.
      const campos = ler(pid, 'stat')
        .replace(/^.*\) /s, '')
        .split(' ')
      const cpu = (Number(campos[11]) + Number(campos[12])) / TIQUES_POR_S
      const kb = Number(ler(pid, 'statm').split(' ')[1]) * PAGINA_KB
      lidos.set(pid, cpu)
      const gasto = cpu - (antes.get(pid) ?? cpu)
      return [
        {
          pid,
          type: tipo ? (TIPOS[tipo] ?? 'Unknown') : 'Browser',
          creationTime: statSync(`/proc/${pid}`).ctimeMs,
          cpu: { percentCPUUsage: segundos ? (gasto / segundos) * 100 : 0, idleWakeupsPerSecond: 0 },
          memory: { workingSetSize: kb, peakWorkingSetSize: kb },
        },
      ]
    } catch {
      return []
    }
  })
  antes = lidos
  quando = agora
  return medidas
}
