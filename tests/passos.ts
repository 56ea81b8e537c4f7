import { readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, afterEach } from 'vitest'

// A test that hangs says no more than that its time is up. So Playwright writes down what it is asked for: it reads
// these as it loads, and the app under test isn't to have them.
const arquivo = join(tmpdir(), `murel-passos-${process.pid}.log`)
Object.assign(process.env, { DEBUG: 'pw:api', DEBUG_FILE: arquivo })
await import('playwright-core')
delete process.env['DEBUG']
delete process.env['DEBUG_FILE']

afterEach(({ task }) => {
  if (task.result?.state !== 'fail') return
  const passos = readFileSync(arquivo, 'utf8').trim().split('\n')
  console.error(`Os últimos passos de "${task.name}":\n${passos.slice(-8).join('\n')}`)
})
afterAll(() => rmSync(arquivo, { force: true }))
