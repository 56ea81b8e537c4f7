// Plays a game beside the app that `npm start` opened: `npm run jogo -- lol`.
//   --pessoa=bia    beside that person's app
//   --velocidade=5  how many times faster than life
import { existsSync, mkdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import type { Configuracao } from '../../comum/tipos/configuracao.ts'
import { raiz } from '../construir.ts'
import { app } from '../electron/app.ts'
import { abrirBanco } from '../servico/banco.ts'
import type { Jogar } from './mesa.ts'

const JOGOS: Record<string, () => Promise<{ jogar: Jogar }>> = {
  cs2: () => import('./cs2/comando.ts'),
  lol: () => import('./lol/comando.ts'),
}

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { pessoa: { type: 'string' }, velocidade: { type: 'string', default: '10' } },
})
const carregar = JOGOS[positionals[0] ?? '']
if (!carregar) {
  console.error(`[jogo] escolha um: ${Object.keys(JOGOS).join(', ')}`)
  process.exit(1)
}

const locais = join(raiz, '.dados')
const dados = values.pessoa ? join(locais, values.pessoa) : (process.env['MUREL_DADOS'] ?? app.getPath('userData'))
for (const pasta of [locais, dados]) mkdirSync(pasta, { recursive: true })
const arquivo = join(dados, 'murel-config.json')
const config: Configuracao = existsSync(arquivo) ? JSON.parse(readFileSync(arquivo, 'utf8')) : {}

const banco = abrirBanco(join(locais, 'servico.db'))
const vida = new AbortController()
for (const sinal of ['SIGINT', 'SIGTERM']) process.on(sinal, () => vida.abort())

const { jogar } = await carregar()
try {
  await jogar({ dados, conta: config.name, banco, velocidade: Number(values.velocidade) || 1, fim: vida.signal })
} catch (erro) {
  if (!vida.signal.aborted) throw erro
}
banco.fechar()
process.exit()
