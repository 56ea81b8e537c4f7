// Takes a picture of each window of a running app, into dist/fotos: `npm run foto [-- another folder]`. `--exemplo` and
// `--pessoa=bia` are those that the app was started with.
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { chromium } from 'playwright-core'
import { raiz } from './construir.ts'
import { lugarDe } from './dentro/lugar.ts'

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { exemplo: { type: 'boolean' }, pessoa: { type: 'string' } },
})
const pasta = positionals[0] ?? join(raiz, 'dist/fotos')

/** Chromium writes its address there, unless it was told the port, and leaves it behind when it is killed. */
function enderecoDe(dados: string): string | undefined {
  const escolhida = process.env['MUREL_PORTA_DEVTOOLS']
  if (escolhida) return `http://127.0.0.1:${escolhida}`
  const arquivo = join(dados, 'Chromium/DevToolsActivePort')
  return existsSync(arquivo) ? `ws://127.0.0.1:${readFileSync(arquivo, 'utf8').replace('\n', '')}` : undefined
}

async function ligar() {
  const { dados } = lugarDe(values)
  const endereco = enderecoDe(dados)
  const navegador = endereco && (await chromium.connectOverCDP(endereco).catch(() => null))
  if (navegador) return navegador
  console.error(`[foto] nenhum Murel aberto no Chromium com os dados de ${dados}.`)
  console.error('[foto] Diga também o --exemplo e a --pessoa com que ele foi aberto.')
  process.exit(1)
}

const navegador = await ligar()
const [contexto] = navegador.contexts()
contexto?.on('dialog', () => {})
for (const pagina of contexto?.pages() ?? []) {
  if (!pagina.url().startsWith('http')) continue
  const nome = new URL(pagina.url()).pathname.replace(/^\/|\.html$/g, '') || 'index'
  const path = join(pasta, `${nome}.png`)
  try {
    await pagina.screenshot({ path })
    console.log(path)
  } catch (erro) {
    // The splash closes when the app has opened.
    if (!pagina.isClosed()) throw erro
  }
}
await navegador.close()
