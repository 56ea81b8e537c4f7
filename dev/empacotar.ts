// Builds the Windows installer and the list that offers it as an update: `MUREL_SERVICO=https://…
// MUREL_ATUALIZACOES=https://… npm run pacote`. The packager is fetched when this runs: it is larger than everything else
// together, and no other command needs it.
import { spawnSync } from 'node:child_process'
import { existsSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import pacote from '../package.json' with { type: 'json' }
import { construir, raiz } from './construir.ts'

const EMPACOTADOR = 'electron-builder@26.18.1'
const COMPILADOR = 'node-gyp@13.2.0'
const KOFFI_DO_WINDOWS = '@koromix/koffi-win32-x64'

/** Runs a program of a package that is fetched for it. */
function executar(doPacote: string, ...args: string[]): void {
  const { status } = spawnSync('npm', ['exec', '--yes', `--package=${doPacote}`, '--', ...args], {
    cwd: raiz,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) process.exit(status ?? 1)
}

const SEM_ASSINATURA = '--sem-assinatura'

const ENDERECOS = {
  MUREL_SERVICO: 'do serviço que esta versão oferece',
  MUREL_ATUALIZACOES: 'de onde esta versão busca as próximas',
}

for (const [nome, qual] of Object.entries(ENDERECOS)) {
  if (process.env[nome]?.startsWith('https://')) continue
  console.error(`[pacote] diga em ${nome} o endereço https ${qual}.`)
  process.exit(1)
}
const assinado = Boolean(process.env['WIN_CSC_LINK'])
if (!assinado && !process.argv.includes(SEM_ASSINATURA)) {
  console.error('[pacote] falta o certificado que assina o Murel: diga em WIN_CSC_LINK onde ele está, e em')
  console.error(
    '[pacote]   WIN_CSC_KEY_PASSWORD a sua senha. Sem assinatura, o Murel instalaria atualizações de qualquer um.',
  )
  console.error(`[pacote] Só para experimentar, faça um sem ela: npm run pacote -- ${SEM_ASSINATURA}`)
  process.exit(1)
}
// npm installs only this system's binaries.
if (!existsSync(join(raiz, 'node_modules', KOFFI_DO_WINDOWS))) {
  console.error(`[pacote] falta ${KOFFI_DO_WINDOWS}, com que o Murel chama o Windows. Empacote no Windows, ou traga-o:`)
  console.error(`[pacote]   npm install --no-save --force ${KOFFI_DO_WINDOWS}@${pacote.dependencies.koffi}`)
  process.exit(1)
}
// The packager runs the installer once, to have the uninstaller from it. On a Mac it brings a Wine of its own.
if (process.platform === 'linux' && spawnSync('wine', ['--version']).error) {
  console.error(
    '[pacote] falta o Wine, com que se faz o desinstalador fora do Windows. Empacote no Windows, ou instale-o',
  )
  console.error('[pacote]   com a parte de 32 bits (no Debian, os pacotes wine e wine32:i386).')
  process.exit(1)
}
rmSync(join(raiz, 'dist'), { recursive: true, force: true })
await construir()
if (process.platform === 'win32') {
  executar(COMPILADOR, 'node-gyp', 'rebuild', '--directory', 'native/murel-audio')
} else {
  console.warn('[pacote] só o Windows compila a captura de som: neste pacote as telas serão compartilhadas sem ela.')
}
const assinatura = `--config.forceCodeSigning=${assinado}`
executar(EMPACOTADOR, 'electron-builder', '--win', '--publish', 'never', assinatura)
