import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { app } from 'electron'
import { afterAll } from 'vitest'

// Modules of the privileged process read their folder once, when they load.
const dados = mkdtempSync(join(tmpdir(), 'murel-'))
process.env['MUREL_DADOS'] = dados
app.setPath('userData', dados)
afterAll(() => rmSync(dados, { recursive: true, force: true }))
