import { type ChildProcessByStdio, execFile, spawn } from 'node:child_process'
import { join } from 'node:path'
import type { Readable, Writable } from 'node:stream'

const powershell = () =>
  join(process.env['SystemRoot'] ?? 'C:\\Windows', 'System32', 'WindowsPowerShell', 'v1.0', 'powershell.exe')

/** Starts one of the helper scripts in `native`: unseen, spoken to in lines, and told which process to end with. */
export function abrirScript(script: string): ChildProcessByStdio<Writable, Readable, null> {
  return spawn(
    powershell(),
    ['-NoProfile', '-NonInteractive', '-ExecutionPolicy', 'Bypass', '-File', script, '-Pai', String(process.pid)],
    { windowsHide: true, stdio: ['pipe', 'pipe', 'ignore'] },
  )
}

/** What one fixed command prints; nothing when it fails or takes too long, and on other systems. */
export function perguntarAoWindows(comando: string, prazoMs: number): Promise<string> {
  if (process.platform !== 'win32') return Promise.resolve('')
  return new Promise((pronto) => {
    const opcoes = { windowsHide: true, timeout: prazoMs }
    execFile(powershell(), ['-NoProfile', '-Command', comando], opcoes, (erro, saida) => pronto(erro ? '' : saida))
  })
}
