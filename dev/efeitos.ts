// Contact sheets of card effects, the same at every run: `npm run efeitos -- hanabi faixas --tema light`.
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import react from '@vitejs/plugin-react'
import { chromium, type Page } from 'playwright-core'
import { build, type InlineConfig, preview } from 'vite'
import { acharChromium } from './chromium.mjs'
import { raiz } from './construir.ts'

interface Foto {
  nome: string
  clip: Record<'x' | 'y' | 'width' | 'height', number>
}

/** What `galeria/efeitos/folha.ts` leaves in its page. */
declare const folha: {
  vestir(): void
  linhaDe(id: string, linha: string): AsyncGenerator<Foto, void>
  faixas(): void
  kit(): void
}

const PASTA = join(raiz, 'dist/efeitos')
const ESPERA_MS = 120_000

const { positionals: ids, values: opcoes } = parseArgs({
  allowPositionals: true,
  options: {
    tema: { type: 'string', default: 'dark' },
    capa: { type: 'string', default: '' },
    onde: { type: 'string', default: '' },
    linhas: { type: 'string', default: 'ultra,medio,baixo,fase1,fase2,fase3' },
  },
})
if (!ids.length) {
  console.error('Diga quais: npm run efeitos -- ensaio faixas kit')
  process.exit(2)
}
const { linhas, ...aparencia } = opcoes

const config: InlineConfig = {
  configFile: false,
  logLevel: 'error',
  root: join(raiz, 'dev/galeria'),
  plugins: [react()],
  build: {
    outDir: join(raiz, 'dist/folha'),
    emptyOutDir: true,
    minify: false,
    rolldownOptions: { input: join(raiz, 'dev/galeria/folha.html') },
  },
  preview: { host: '127.0.0.1', port: 0 },
}
await build(config)
const servidor = await preview(config)
const executablePath = acharChromium()
const navegador = await chromium.launch({
  ...(executablePath && { executablePath }),
  args: ['--enable-unsafe-swiftshader'],
})

async function abrirPagina(largura: number, deviceScaleFactor = 1): Promise<Page> {
  const pagina = await navegador.newPage({ viewport: { width: largura, height: 1200 }, deviceScaleFactor })
  pagina.setDefaultTimeout(ESPERA_MS)
  // A broken layer is otherwise just an empty one.
  pagina.on('console', (linha) => {
    if (!linha.text().startsWith('[fx]')) return
    console.error(linha.text())
    process.exitCode = 1
  })
  await pagina.goto(`${servidor.resolvedUrls?.local[0]}folha.html?${new URLSearchParams(aparencia)}`)
  await pagina.evaluate(() => folha.vestir())
  return pagina
}

/** A row's pictures, as the cells of a table. */
async function fotografar(id: string, linha: string): Promise<string> {
  const pagina = await abrirPagina(aparencia.onde === 'completo' ? 860 : 560)
  const fotos = await pagina.evaluateHandle(([id, linha]) => folha.linhaDe(id, linha), [id, linha] as const)
  const proxima = () => fotos.evaluate(async (fotos) => (await fotos.next()).value)
  let celulas = ''
  for (let foto = await proxima(); foto; foto = await proxima()) {
    const imagem = await pagina.screenshot({ clip: foto.clip, animations: 'disabled', type: 'jpeg', quality: 92 })
    celulas += `<td>${linha} · ${foto.nome}<br><img src="data:image/jpeg;base64,${imagem.toString('base64')}">`
  }
  await pagina.close()
  return celulas
}

async function folhaDe(id: string): Promise<Page> {
  let tabela = '<body style="background: #111; color: #ddd; font: 20px sans-serif"><table>'
  for (const linha of linhas.split(',')) tabela += `<tr>${await fotografar(id, linha)}`
  const pagina = await navegador.newPage()
  await pagina.setContent(tabela)
  return pagina
}

async function folhaEmGrade(qual: 'faixas' | 'kit'): Promise<Page> {
  const pagina = await abrirPagina(1464, 1.5)
  await pagina.evaluate((qual) => folha[qual](), qual)
  await pagina.evaluate(() => document.fonts.ready)
  return pagina
}

try {
  mkdirSync(PASTA, { recursive: true })
  for (const id of ids) {
    const pagina = await (id === 'faixas' || id === 'kit' ? folhaEmGrade(id) : folhaDe(id))
    const path = join(PASTA, `${[id, ...Object.values(aparencia)].filter(Boolean).join('-')}.png`)
    await pagina.screenshot({ path, fullPage: true, timeout: ESPERA_MS })
    await pagina.close()
    console.log(path)
  }
} catch (erro) {
  // The rest is the page's stack.
  console.error(String(erro).split('\n')[0])
  process.exitCode = 1
} finally {
  await navegador.close()
  await servidor.close()
}
