import type { Page } from 'playwright-core'
import { abrirExemplo } from '../servico/exemplo/index.ts'
import { comApp, pausa } from './app.ts'
import { abrirComFichas, espiar } from './catalogoDeEfeitos.ts'
import { memoriaViva, tempoDeScript } from './custo.ts'
import { intercalar, type Medida } from './medida.ts'
import { instrumentar } from './pintura.ts'

const META = 1.25
const REPOUSO_MS = 12_000
const SOBRE_MS = 60
/** An opening takes one to three frames, so the median of a few is a whole frame off by chance. */
const ABERTURAS = 31

const aba = (app: Page, name: string) => app.getByRole('tab', { name, exact: true })
const emRepouso = (app: Page) => tempoDeScript(app, () => pausa(REPOUSO_MS))

async function abrir(app: Page, fichas: 'todas' | 'nenhuma'): Promise<number> {
  await aba(app, 'Mascote').click()
  return abrirComFichas(aba(app, 'Efeitos'), fichas)
}

/** Hovers every tile, and answers what the page holds afterwards. */
async function passar(app: Page, vezes: number) {
  await app.locator('.efeito-opcao').first().waitFor()
  const fichas = await app.locator('.efeito-opcao').all()
  for (let i = 0; i < vezes; i++) {
    for (const ficha of fichas) {
      await ficha.hover({ force: true })
      await pausa(SOBRE_MS)
    }
  }
  await app.mouse.move(0, 0)
  await pausa(2000)
  const contextos = await app.evaluate(() => {
    window.contextos = window.contextos.filter((gl) => !gl.isContextLost())
    return window.contextos.length
  })
  return { contextos, memoria: await memoriaViva(app) }
}

async function comparar(app: Page): Promise<Medida[]> {
  const loja = app.getByRole('button', { name: 'Loja', exact: true })
  await loja.waitFor()
  await pausa(3000)
  const ocio = await emRepouso(app)
  await loja.click()
  await aba(app, 'Efeitos').waitFor()
  await Promise.all([instrumentar(app), espiar(app)])
  const abertura = await intercalar(
    ABERTURAS,
    () => abrir(app, 'todas'),
    () => abrir(app, 'nenhuma'),
  )
  await abrir(app, 'todas')
  const antes = await passar(app, 1)
  const depois = await passar(app, 2)
  const repouso = await emRepouso(app)
  const baseNome = 'depois da primeira'
  return [
    {
      id: 'loja.abrir',
      nome: 'abrir "Efeitos"',
      unidade: 'ms',
      ...abertura,
      baseNome: 'a aba sem os efeitos',
      meta: META,
    },
    {
      id: 'loja.repouso',
      nome: 'script em repouso em "Efeitos"',
      unidade: 'ms',
      valor: repouso,
      base: ocio,
      baseNome: 'a tela principal parada',
      meta: META,
    },
    {
      id: 'loja.memoria',
      nome: 'memória depois de três passadas por todos os efeitos',
      unidade: 'MB',
      valor: depois.memoria,
      base: antes.memoria,
      baseNome,
      meta: META,
    },
    // One is added to both, so that none against none is a ratio.
    {
      id: 'loja.contextos',
      nome: 'contextos WebGL depois das três passadas, mais um',
      unidade: '',
      valor: depois.contextos + 1,
      base: antes.contextos + 1,
      baseNome,
      meta: 1,
    },
  ]
}

export async function medir(): Promise<Medida[]> {
  const mundo = await abrirExemplo()
  try {
    // With a stored effect the try-on is there with and without the tiles.
    const config = { tema: 'dark', efeito: 'supernova' }
    return await comApp({ como: mundo.pessoas.ana, config }, async ({ pagina }) => comparar(await pagina()))
  } finally {
    await mundo.servico.fechar()
  }
}
