// Passes every check: `npm test [-- what vitest takes]`.
import { spawn, spawnSync } from 'node:child_process'
import { construir, raiz } from './construir.ts'

const ISOLAR = 'ip link set lo up && exec "$0" "$@"'

/** Runs this script again inside a network namespace of its own, where only loopback exists. */
function isolar(): void {
  if (process.env['MUREL_ISOLADO'] || process.platform !== 'linux') return
  const opcoes = process.getuid?.() === 0 ? ['-n'] : ['-rn']
  if (spawnSync('unshare', [...opcoes, 'sh', '-c', 'ip link set lo up']).status !== 0) {
    console.warn('[testar] sem rede própria nesta máquina (unshare, ip): os testes usam o loopback comum.')
    return
  }
  const { status } = spawnSync('unshare', [...opcoes, 'sh', '-c', ISOLAR, process.execPath, ...process.argv.slice(1)], {
    stdio: 'inherit',
    env: { ...process.env, MUREL_ISOLADO: '1' },
  })
  process.exit(status ?? 1)
}

const passo = (nome: string, args: string[]) =>
  new Promise<boolean>((pronto) => {
    const inicio = performance.now()
    const filho = spawn('npm', ['exec', '--no', '--', ...args], {
      cwd: raiz,
      stdio: 'inherit',
      // A build leaves `production` behind, in which React can't be tested.
      env: { ...process.env, NODE_ENV: 'test' },
      shell: process.platform === 'win32',
    })
    filho.on('exit', (codigo) => {
      const segundos = ((performance.now() - inicio) / 1000).toFixed(1)
      console.log(`[testar] ${nome}: ${codigo === 0 ? 'certo' : 'ERRADO'} em ${segundos} s`)
      pronto(codigo === 0)
    })
  })

isolar()
await construir()
const certos = await Promise.all([passo('tipos', ['tsc', '-b']), passo('estilo', ['biome', 'ci', '.'])])
certos.push(await passo('testes', ['vitest', 'run', ...process.argv.slice(2)]))
process.exit(certos.every(Boolean) ? 0 : 1)
