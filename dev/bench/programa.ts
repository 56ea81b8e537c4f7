// What a whole program costs: its privileged process and all that this started, as Linux tells it.
import { readdirSync, readFileSync } from 'node:fs'
import type { Aberto } from './app.ts'

export const NO_LINUX = process.platform === 'linux'

const TIQUE_MS = 10

/** A process may end at any moment, and then has nothing to tell. */
function ler<T>(leitura: () => T, reserva: T): T {
  try {
    return leitura()
  } catch {
    return reserva
  }
}

const doProcesso = (pid: string, arquivo: string) => ler(() => readFileSync(`/proc/${pid}/${arquivo}`, 'utf8'), '')

function somar(pid: string, medir: (pid: string) => number): number {
  const threads = ler(() => readdirSync(`/proc/${pid}/task`), [])
  const filhos = threads.flatMap((thread) => doProcesso(pid, `task/${thread}/children`).match(/\d+/g) ?? [])
  return filhos.reduce((soma, filho) => soma + somar(filho, medir), medir(pid))
}

/** In MB, shared pages counted once. */
export const memoriaDoPrograma = ({ processo }: Aberto): number =>
  somar(`${processo.pid}`, (pid) => Number(doProcesso(pid, 'smaps_rollup').match(/^Pss:\s+(\d+)/m)?.[1] ?? 0) / 1024)

/** Its own time and that of its ended children, as user and as system. */
function tiques(pid: string): number {
  const campos = doProcesso(pid, 'stat').replace(/.*\) /, '').split(' ')
  return campos.slice(11, 15).reduce((soma, campo) => soma + Number(campo), 0)
}

/** Processor time while the action runs, in ms. */
export async function tempoDoPrograma({ processo }: Aberto, acao: () => Promise<unknown>): Promise<number> {
  const antes = somar(`${processo.pid}`, tiques)
  await acao()
  return TIQUE_MS * (somar(`${processo.pid}`, tiques) - antes)
}
