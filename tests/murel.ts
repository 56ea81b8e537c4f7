import { spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, chromium, type Page } from 'playwright-core'
import { onTestFailed, onTestFinished, test } from 'vitest'
import type { MurelApp } from '#comum/ponte/index.ts'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import { comandoDeTeste, porDentro } from '../dev/casca.ts'
import { prepararComo } from '../dev/dentro/index.ts'
import { abrirFora } from '../dev/fora/index.ts'
import { abrirExemplo } from '../dev/servico/exemplo/index.ts'
import type { Morador } from '../dev/servico/exemplo/morador.ts'
import { abrirServico } from '../dev/servico/index.ts'

declare global {
  interface Window {
    readonly murelApp: MurelApp
  }
}

interface Opcoes {
  /** An existing user data folder, to start again with. */
  dados?: string
  args?: string[]
  env?: Record<string, string>
  /** Ends before its window is there: a second start, or one that fails. */
  semJanela?: boolean
}

/** A test of what only the stand-in shows or plays: it has nothing to look at on a real Electron. */
export const testNaCasca: ReturnType<typeof test.skipIf> = test.skipIf(process.env['MUREL_REAL'])

export const pastaNova = (): string => {
  const pasta = mkdtempSync(join(tmpdir(), 'murel-'))
  onTestFinished(() => rmSync(pasta, { recursive: true, force: true, maxRetries: 5, retryDelay: 100 }))
  return pasta
}

/** Only a failure waits this long; a busy machine takes a good part of it to open an app. */
const PACIENCIA_MS = 120_000

/** Looks again until there is an answer. A look that never ends counts as none. */
export async function esperar<T>(olhar: () => T | Promise<T>, limite = PACIENCIA_MS): Promise<NonNullable<T>> {
  let relogio: NodeJS.Timeout | undefined
  const tarde = new Promise<never>((_, falhou) => {
    relogio = setTimeout(() => falhou(new Error(`Nada em ${limite} ms: ${olhar}`)), limite)
  })
  try {
    for (;;) {
      const achado = await Promise.race([olhar(), tarde])
      if (achado) return achado
      await Promise.race([new Promise((r) => setTimeout(r, 20)), tarde])
    }
  } finally {
    clearTimeout(relogio)
  }
}

/** The real app in a process of its own, driven from outside as a person would. */
export async function abrirMurel({ dados = pastaNova(), args = [], env = {}, semJanela = false }: Opcoes = {}) {
  const { programa, args: partida } = comandoDeTeste(env)
  const processo = spawn(programa, [...partida, ...args], {
    // On Linux a real Electron takes its pages' language from here alone.
    env: { ...process.env, LANGUAGE: 'pt_BR', MUREL_DADOS: dados, ...env },
    stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
  })
  let saida = ''
  for (const fluxo of [processo.stdout, processo.stderr]) {
    fluxo?.on('data', (texto) => {
      saida += texto
    })
  }
  const fim = new Promise<number | null>((pronto) => processo.once('exit', pronto))
  onTestFailed(() => console.error(`O que o app disse:\n${saida}`))
  let navegador: Browser | undefined
  onTestFinished(async () => {
    await navegador?.close().catch(() => {})
    processo.kill('SIGKILL')
    await fim
  })

  const main = porDentro(processo)

  /** Waits until the app has printed this. */
  async function disse(texto: string | RegExp) {
    await esperar(() => saida.match(texto) || processo.exitCode !== null)
    if (!saida.match(texto)) throw new Error(`O app acabou sem dizer "${texto}":\n${saida}`)
  }

  /** The page of one window, found by the file it shows. */
  async function pagina(arquivo = 'index.html'): Promise<Page> {
    if (!navegador) {
      await disse(/\[murel\] (renderer servido|Widevine)/)
      const real = Boolean(process.env['MUREL_REAL'])
      const perfil = real ? dados : join(dados, 'Chromium')
      const [porta, caminho] = readFileSync(join(perfil, 'DevToolsActivePort'), 'utf8').split('\n')
      // Electron refuses Playwright's own settings for a browser.
      navegador = await chromium.connectOverCDP(`ws://127.0.0.1:${porta}${caminho}`, { noDefaults: real })
      navegador.contexts()[0]?.setDefaultTimeout(PACIENCIA_MS)
      // Without a listener Playwright answers the page's objection to closing, and may beat the app to it.
      navegador.contexts()[0]?.on('dialog', () => {})
    }
    const achada = await esperar(() =>
      navegador
        ?.contexts()[0]
        ?.pages()
        .find((p) => URL.parse(p.url())?.pathname.replace(/\/$/, '/index.html').endsWith(arquivo)),
    )
    await achada.waitForLoadState()
    // The main page saves its record as it starts, before it shows a screen.
    if (arquivo === 'index.html') {
      await esperar(() =>
        achada.evaluate(() => document.querySelector('#root > *') && !document.querySelector('.carregando')),
      )
    }
    return achada
  }

  const murel = { dados, processo, fim, main, disse, pagina, saida: () => saida }
  if (!semJanela) {
    await murel.pagina()
    // The splash fades over the main window before it goes.
    await esperar(() =>
      main(({ BrowserWindow }) =>
        BrowserWindow.getAllWindows().every(({ webContents }) => !webContents.getURL().endsWith('/splash.html')),
      ),
    )
  }
  return murel
}

export type Murel = Awaited<ReturnType<typeof abrirMurel>>

/** A service without anybody, which ends with the test, and a user data folder that already points at it. */
export async function mundoVazio(config: Configuracao = {}, opcoes: { duracaoMs?: number } = {}) {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0, ...opcoes })
  onTestFinished(() => servico.fechar())
  const dados = pastaNova()
  writeFileSync(join(dados, 'murel-config.json'), JSON.stringify({ ...config, tokenUrl: servico.endereco }))
  return { servico, dados }
}

/** The example world, on a service that ends with the test. */
export async function mundoDeExemplo(opcoes?: Parameters<typeof abrirExemplo>[0]) {
  const mundo = await abrirExemplo(opcoes)
  onTestFinished(() => mundo.servico.fechar())
  return mundo
}

/** The address of the outside sites, played until the test ends. */
export async function sitesDeFora(): Promise<string> {
  const fora = await abrirFora()
  onTestFinished(fora.fechar)
  return fora.endereco
}

/** Gathers what a page's console complains of. */
export function errosDe(pagina: Page): string[] {
  const erros: string[] = []
  pagina.on('pageerror', (erro) => erros.push(String(erro)))
  pagina.on('console', (linha) => {
    if (linha.type() === 'error') erros.push(`${linha.text()} ${linha.location().url}`)
  })
  return erros
}

/** The app on its main screen, signed in as somebody of an example world. */
export async function abrirComo(morador: Morador, { config, ...opcoes }: Opcoes & { config?: Configuracao } = {}) {
  const dados = opcoes.dados ?? pastaNova()
  const MUREL_FORA = opcoes.env?.['MUREL_FORA'] ?? (await sitesDeFora())
  const murel = await abrirMurel({
    ...opcoes,
    dados,
    env: { ...opcoes.env, MUREL_FORA, ...(await prepararComo(morador, dados, config)) },
  })
  const pagina = await murel.pagina()
  const erros = errosDe(pagina)
  await pagina.locator('.room').waitFor()
  return { murel, pagina, erros }
}
