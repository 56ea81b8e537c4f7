// Opens the app: `npm start [-- --oculto]`.
//   --exemplo     signed in to an example world, which is made anew at every start
//   --atraso=300  the example's service answers from that many milliseconds away
//   --pessoa=bia  another user of this machine, with data of their own
//   --vivo        pages from a development server, which change as their sources do (`npm run dev`)
import { spawn } from 'node:child_process'
import { join } from 'node:path'
import { createServer } from 'vite'
import { abreNaCasca, comandoDoApp } from './casca.ts'
import { construir, raiz } from './construir.ts'
import { entrarNoExemplo } from './dentro/exemplo.ts'
import { apontarLol, lugarDe } from './dentro/lugar.ts'
import { abrirFora } from './fora/index.ts'
import { abrirServicoDaqui } from './servico/daqui.ts'

const argumentos = process.argv.slice(2)
const vivo = argumentos.includes('--vivo')
const exemplo = argumentos.includes('--exemplo')
const pessoa = argumentos.find((arg) => arg.startsWith('--pessoa='))?.replace(/^.*=|[^\w-]/g, '')
const atrasoMs = Number(argumentos.find((arg) => arg.startsWith('--atraso='))?.replace(/^.*=/, '') ?? 0)
const doApp = argumentos.filter((arg) => !/^--(vivo$|exemplo$|pessoa=|atraso=)/.test(arg))
const env = { ...process.env }

const lugar = lugarDe({ exemplo, pessoa })
if (pessoa) env['MUREL_DADOS'] = lugar.dados

/** The local service plays the outside one, for every app that is started on this machine. */
async function servir() {
  if (exemplo) return Object.assign(env, await entrarNoExemplo(lugar, pessoa, atrasoMs))
  if (!process.env['MUREL_SERVICO']) await abrirServicoDaqui(lugar.banco)
}

/** The stand-in for Electron finds GIFs and sounds on this machine, without the internet. */
async function fingirSites() {
  if (!abreNaCasca() || process.env['MUREL_FORA']) return
  env['MUREL_FORA'] = (await abrirFora()).endereco
  // The local service hands this key out, and the local GIF site takes any.
  process.env['MUREL_GIPHY'] ??= 'local'
}

await Promise.all([construir(), servir(), fingirSites()])
apontarLol(lugar.dados)
if (vivo) {
  const paginas = await createServer({ root: join(raiz, 'renderer'), configFile: join(raiz, 'vite.config.ts') })
  await paginas.listen()
  env['MUREL_PAGINA'] = paginas.resolvedUrls?.local[0]
}

const { programa, args } = comandoDoApp()
const app = spawn(programa, [...args, ...doApp], { stdio: 'inherit', env })
process.on('SIGINT', () => {})
process.on('SIGTERM', () => app.kill('SIGTERM'))
app.on('exit', (codigo) => process.exit(codigo ?? 1))
