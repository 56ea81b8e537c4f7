/*
 * Runs the watcher against a shell script placed where it looks for PowerShell under `SystemRoot`,
 * so the output and exit of a real process drive its callbacks. The set-up before each test makes
 * the process pass for Windows and points `SystemRoot` at a fresh folder; `observar` then writes
 * the script there, so it depends on that set-up.
 */
import { spawn } from 'node:child_process'
import { chmodSync, mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { criarObservador } from '../../main/sobreposicao/observador.ts'
import { screen } from '../electron/telas.ts'
import { pastaDeTeste } from './pasta.ts'

// With `spy`, `spawn` still starts real processes while its calls are counted.
vi.mock('node:child_process', { spy: true })

let windows: string

beforeEach(() => {
  windows = pastaDeTeste()
  const { platform } = process
  // `process.platform` is read-only, so it is redefined rather than assigned, and put back the
  // same way.
  Object.defineProperty(process, 'platform', { value: 'win32' })
  vi.stubEnv('SystemRoot', windows)
  onTestFinished(() => {
    Object.defineProperty(process, 'platform', { value: platform })
    vi.unstubAllEnvs().useRealTimers()
  })
})

/** A watcher whose PowerShell does this. */
function observar(corpo: string) {
  const programa = join(windows, 'System32/WindowsPowerShell/v1.0/powershell.exe')
  mkdirSync(join(programa, '..'), { recursive: true })
  writeFileSync(programa, `#!/bin/sh\n${corpo}`)
  // Without the execute bit the script could not be spawned.
  chmodSync(programa, 0o755)
  const ouvidos = { aoMudar: vi.fn(), aoApertar: vi.fn(), aoFalhar: vi.fn() }
  const observador = criarObservador({ script: 'tab.ps1', ...ouvidos })
  onTestFinished(observador.desligar)
  return { ...observador, ...ouvidos }
}

test('the game’s window is known in the coordinates of scaled displays', async () => {
  screen.trocar([{ x: 0, y: 0, width: 1280, height: 720, scaleFactor: 1.5 }])
  onTestFinished(() => screen.trocar([{ x: 0, y: 0, width: 1920, height: 1080 }]))
  // `exec` puts `sleep` in the shell's own process, so stopping that process leaves no child
  // behind.
  const { ligar, aoApertar, retanguloDoJogo } = observar('echo "1 1 300 150 1920 1080"; exec sleep 60')
  ligar()
  await vi.waitFor(() => expect(aoApertar).toHaveBeenCalledOnce(), 60_000)
  // The corners are divided by 1.5: 300, 150 becomes 200, 100 and 1920, 1080 becomes 1280, 720,
  // hence 1080 by 620.
  expect(retanguloDoJogo()).toEqual({ x: 200, y: 100, width: 1080, height: 620 })
})

test.each([
  ['can’t run', 'Add-Type : proibido', ''],
  ['can’t even start', 'spawn nada ENOENT', 'nada'],
])('a watcher that %s is started less and less often, and complains once', async (_, queixa, programa) => {
  // Just `performance` is faked: the child process and its events still need real time.
  vi.useFakeTimers({ toFake: ['performance'] })
  const { ligar, aoMudar, aoFalhar } = observar('echo "At line 1\nAdd-Type : proibido\n" >&2; exit 1')
  // The real `spawn`, since calling the mocked one from its own implementation would recurse.
  const { spawn: abrir } = await vi.importActual<typeof import('node:child_process')>('node:child_process')
  vi.mocked(spawn).mockClear()
  if (programa) vi.mocked(spawn).mockImplementation(() => abrir(programa))
  onTestFinished(() => void vi.mocked(spawn).mockReset())
  // The wait doubles after each failure. One millisecond before it ends, `ligar` must start
  // nothing; the next round's `ligar`, at the full wait, must.
  for (const [vezes, esperaMs] of [2000, 4000, 8000].entries()) {
    // `vi.waitFor` would turn the clock.
    const acabou = new Promise<void>((pronto) => aoMudar.mockImplementationOnce(pronto))
    ligar()
    await acabou
    vi.advanceTimersByTime(esperaMs - 1)
    ligar()
    expect(spawn).toHaveBeenCalledTimes(vezes + 1)
    vi.advanceTimersByTime(1)
  }
  // Three failures give one complaint, without the line that tells the position.
  expect(aoFalhar).toHaveBeenCalledExactlyOnceWith(new Error(queixa))
})
