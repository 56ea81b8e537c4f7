import { type ChildProcessByStdio, spawn } from 'node:child_process'
import { join } from 'node:path'
import type { Readable, Writable } from 'node:stream'

/** Starts one of the helper scripts in `native`: unseen, spoken to in lines, and told which process to end with. */
export function abrirScript(script: string): ChildProcessByStdio<Writable, Readable, null> {
  const windows = process.env['SystemRoot'] ?? 'C:\\Windows'
  return spawn(
    join(windows, 'System32', 'WindowsPowerShell', 'v1.0', 'powershell.exe'),
    ['-NoProfile', '-NonInteractive', '-ExecutionPolicy', 'Bypass', '-File', script, '-Pai', String(process.pid)],
    { windowsHide: true, stdio: ['pipe', 'pipe', 'ignore'] },
  )
}
