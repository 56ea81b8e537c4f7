// Builds the Windows installer: `MUREL_SERVICO=https://… npm run pacote`. The packager is fetched when this runs: it is
// larger than everything else together, and no other command needs it.
import { spawnSync } from 'node:child_process'
import { rmSync } from 'node:fs'
import { join } from 'node:path'
import { construir, raiz } from './construir.ts'

const EMPACOTADOR = 'electron-builder@26.18.1'

if (!process.env['MUREL_SERVICO']?.startsWith('https://')) {
  console.error('[pacote] diga em MUREL_SERVICO o endereço https do serviço que esta versão oferece.')
  process.exit(1)
}
rmSync(join(raiz, 'dist'), { recursive: true, force: true })
await construir()
const { status } = spawnSync(
  'npm',
  ['exec', '--yes', `--package=${EMPACOTADOR}`, '--', 'electron-builder', '--win', '--publish', 'never'],
  {
    cwd: raiz,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  },
)
process.exit(status ?? 1)
