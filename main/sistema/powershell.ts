import { type ChildProcessWithoutNullStreams, execFile, spawn } from 'node:child_process'
import { join } from 'node:path'

/** One of Windows' own programs, by its whole path: a bare name is looked for in the working folder first. */
export const doSistema = (...partes: string[]): string =>
  join(process.env['SystemRoot'] ?? 'C:\\Windows', 'System32', ...partes)

export const powershell = (): string => doSistema('WindowsPowerShell', 'v1.0', 'powershell.exe')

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

/** What one fixed command prints; nothing when it fails or takes too long, and on other systems. */
export function perguntarAoWindows(comando: string, prazoMs: number): Promise<string> {
  if (process.platform !== 'win32') return Promise.resolve('')
  return new Promise((pronto) => {
    const opcoes = { windowsHide: true, timeout: prazoMs }
    execFile(powershell(), ['-NoProfile', '-Command', comando], opcoes, (erro, saida) => pronto(erro ? '' : saida))
  })
}
