import { cpus, freemem, totalmem } from 'node:os'
import { app } from 'electron'
import { umaCasa } from '#comum/numeros.ts'

const somar = (numeros: number[]) => numeros.reduce((soma, n) => soma + n, 0)

/** Measures the load of the machine and of the app, each time since the time before. */
export function medidorDeCarga() {
  // The platform counts from its last reading on: this one begins the first sample.
  app.getAppMetrics()
  let antes: { total: number; parado: number } | undefined

  return () => {
    const tempos = cpus().map(({ times }) => times)
    const agora = { total: somar(tempos.flatMap(Object.values)), parado: somar(tempos.map(({ idle }) => idle)) }
    const total = antes ? agora.total - antes.total : 0
    const parado = antes ? agora.parado - antes.parado : 0
    antes = agora

    const processos = app.getAppMetrics()
    const uso = (medidos: Electron.ProcessMetric[]) =>
      umaCasa(somar(medidos.map(({ cpu }) => cpu.percentCPUUsage)) / (tempos.length || 1))
    return {
      cpuPct: total > 0 ? Math.round((1 - parado / total) * 100) : null,
      murelPct: uso(processos),
      murelGpuPct: uso(processos.filter(({ type }) => type === 'GPU')),
      ramLivrePct: Math.round((freemem() / totalmem()) * 100),
    }
  }
}
