import { type ChildProcess, spawn } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { type Browser, chromium, type Page } from 'playwright-core'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import { comandoDaCasca, porDentro } from '../casca.ts'
import { prepararComo } from '../dentro/index.ts'
import type { Morador } from '../servico/exemplo/morador.ts'

/** The barest app on the same shell, for `comApp`'s `principal`. */
export const JANELA_VAZIA = join(import.meta.dirname, 'janela-vazia.ts')

export const pausa = (ms: number) => new Promise((r) => setTimeout(r, ms))

export interface Aberto {
  processo: ChildProcess
  /** Its user data folder. */
  dados: string
  /** When its process was started, in ms since the epoch. */
  inicio: number
  /** The driver. It makes every page believe that it is in front and in sight, until it is closed; the app goes on. */
  navegador: Browser
  main: ReturnType<typeof porDentro>
  /** The page of one window, found by the file it shows. */
  pagina(arquivo?: string): Promise<Page>
}

interface Opcoes {
  principal?: string | undefined
  args?: string[]
  env?: Record<string, string>
  /** Signed in as somebody of an example world, with this configuration. */
  como?: Morador
  config?: Configuracao
}

/** Opens the app, or another one on the same shell, hands out its pages, and ends it. */
export async function comApp<T>(
  { principal, args = [], env: ambiente, como, config }: Opcoes,
  medir: (aberto: Aberto) => Promise<T>,
): Promise<T> {
  const dados = mkdtempSync(join(tmpdir(), 'murel-bench-'))
  const comando = comandoDaCasca()
  const partida = principal ? [...comando.args.slice(0, -1), principal] : comando.args
  const env = {
    ...process.env,
    ...ambiente,
    MUREL_DADOS: dados,
    ...(como && (await prepararComo(como, dados, config))),
  }
  const inicio = Date.now()
  const processo = spawn(comando.programa, [...partida, ...args], { env, stdio: ['ignore', 'pipe', 'ignore', 'ipc'] })
  try {
    await new Promise<void>((pronto) =>
      processo.stdout?.on('data', (t) => String(t).includes('servido em') && pronto()),
    )
    const [porta, caminho] = readFileSync(join(dados, 'Chromium/DevToolsActivePort'), 'utf8').split('\n')
    const navegador = await chromium.connectOverCDP(`ws://127.0.0.1:${porta}${caminho}`)
    const contexto = navegador.contexts()[0]
    contexto?.on('dialog', () => {})
    const pagina = async (arquivo = 'index.html') => {
      for (;;) {
        const achada = contexto?.pages().find((p) => p.url().includes(arquivo))
        if (!achada) {
          await pausa(10)
          continue
        }
        await achada.waitForLoadState()
        return achada
      }
    }
    const resultado = await medir({ processo, dados, inicio, navegador, main: porDentro(processo), pagina })
    await navegador.close()
    return resultado
  } finally {
    const fim = new Promise((r) => processo.once('exit', r))
    processo.kill('SIGKILL')
    await fim
    await pausa(200)
    rmSync(dados, { recursive: true, force: true, maxRetries: 5, retryDelay: 100 })
  }
}

/** A page with nothing in it, in a window of the main one's size on the same shell: where a baseline is built. */
export const comPaginaVazia = <T>(medir: (pagina: Page, aberto: Aberto) => Promise<T>): Promise<T> =>
  comApp({ principal: JANELA_VAZIA }, async (aberto) => medir(await aberto.pagina(), aberto))

/** Every page of a browser without a screen has the focus, so this one is told otherwise. */
export const tirarFoco = (pagina: Page): Promise<void> =>
  pagina.evaluate(() => {
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    document.hasFocus = () => false
    window.dispatchEvent(new Event('blur'))
  })
