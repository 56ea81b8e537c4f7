// Plays a game beside the app that `npm start` opened: `npm run jogo -- lol`.
//   --exemplo       beside the app of the example world
//   --pessoa=bia    beside that person's app
//   --velocidade=5  how many times faster than life
import { parseArgs } from 'node:util'
import { lerConfig, lugarDe } from '../dentro/lugar.ts'
import { abrirBanco } from '../servico/banco.ts'
import { NOMES } from '../servico/exemplo/mundo.ts'
import type { Jogar } from './mesa.ts'

const outro = (nome: keyof typeof import('./outros.ts')) => async () => ({ jogar: (await import('./outros.ts'))[nome] })

const JOGOS: Record<string, () => Promise<{ jogar: Jogar }>> = {
  cs2: () => import('./cs2/comando.ts'),
  robrun: () => import('./robrun/comando.ts'),
  lol: () => import('./lol/comando.ts'),
  roblox: () => import('./roblox/comando.ts'),
  valorant: () => import('./valorant/comando.ts'),
  fortnite: outro('fortnite'),
  pubg: outro('pubg'),
  cod: outro('cod'),
  bf6: outro('bf6'),
  steam: outro('steam'),
}

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { exemplo: { type: 'boolean' }, pessoa: { type: 'string' }, velocidade: { type: 'string', default: '10' } },
})
const carregar = JOGOS[positionals[0] ?? '']
if (!carregar) {
  console.error(`[jogo] escolha um: ${Object.keys(JOGOS).join(', ')}`)
  process.exit(1)
}

const { dados, banco: arquivo } = lugarDe(values)
const banco = abrirBanco(arquivo)
// An app of the example never went through the sign-in, which is what writes the account into the configuration.
const morador = values.exemplo && Object.entries(NOMES).find(([quem]) => quem === (values.pessoa ?? 'ana'))?.[1]
const conta = morador
  ? banco.um<{ id: string }>('SELECT id FROM conta WHERE nome = ?', morador)?.id
  : lerConfig(dados).name
if (!conta) {
  console.error(`[jogo] ninguém entrou no Murel com os dados de ${dados}: entre numa conta primeiro.`)
  console.error('[jogo] Diga também o --exemplo e a --pessoa com que ele foi aberto.')
  process.exit(1)
}
const vida = new AbortController()
for (const sinal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(sinal, () => vida.abort())

const { jogar } = await carregar()
try {
  await jogar({ dados, conta, banco, velocidade: Number(values.velocidade) || 1, fim: vida.signal })
} catch (erro) {
  if (!vida.signal.aborted) throw erro
}
banco.fechar()
process.exit()
