// Opens the app: `npm start [-- --oculto]`. With `--vivo` the pages come from a development server and change as
// their sources do (`npm run dev`).
import { spawn } from 'node:child_process'
import { join } from 'node:path'
import { createServer } from 'vite'
import { comandoDoApp } from './casca.ts'
import { construir, raiz } from './construir.ts'

const vivo = process.argv.includes('--vivo')
const argumentos = process.argv.slice(2).filter((arg) => arg !== '--vivo')
const env = { ...process.env }

await construir()
if (vivo) {
  const paginas = await createServer({ root: join(raiz, 'renderer'), configFile: join(raiz, 'vite.config.ts') })
  await paginas.listen()
  env['MUREL_PAGINA'] = paginas.resolvedUrls?.local[0]
}

const { programa, args } = comandoDoApp()
const app = spawn(programa, [...args, ...argumentos], { stdio: 'inherit', env })
process.on('SIGINT', () => {})
process.on('SIGTERM', () => app.kill('SIGTERM'))
app.on('exit', (codigo) => process.exit(codigo ?? 1))
