import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished } from 'vitest'

/** An empty user data folder for a game to write in, which goes with the test. */
export function pastaDeTeste(): string {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-jogo-'))
  onTestFinished(() => rmSync(pasta, { recursive: true, force: true }))
  return pasta
}
