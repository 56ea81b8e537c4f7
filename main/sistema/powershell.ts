import { type ChildProcessWithoutNullStreams, spawn } from 'node:child_process'
import { doSistema } from './programas.ts'

export const POWERSHELL = 'WindowsPowerShell/v1.0/powershell'

export const powershell = (): string => doSistema(POWERSHELL)

export const argumentosDoScript = (script: string): string[] => [
  '-NoProfile',
  '-NonInteractive',
  '-ExecutionPolicy',
  'Bypass',
  '-File',
  script,
]

/** Starts one of the helper scripts in `native`, unseen. Unless given other arguments, it is told which process to end with. */
export function abrirScript(script: string, args = ['-Pai', String(process.pid)]): ChildProcessWithoutNullStreams {
  const processo = spawn(powershell(), [...argumentosDoScript(script), ...args], { windowsHide: true })
  // A pipe that nobody reads fills up, and the script would wait on it for ever.
  if (processo.pid) processo.stderr.resume()
  return processo
}
