import { existsSync, mkdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { abrirAtualizacoes, instalarEm, type Papel } from '../dev/fora/atualizacoes.ts'
import { abrirMurel, esperar, pastaNova } from './murel.ts'

/** Runs first in the app: waits from this length on pass 20 times as fast. */
const comPressa = (menor: number) => `import timers from 'node:timers/promises'
import { syncBuiltinESMExports } from 'node:module'
const curto = (ms) => (ms >= ${menor} && ms < 60_000 ? ms / 20 : ms)
const { setTimeout } = globalThis
const { setTimeout: pausa } = timers
globalThis.setTimeout = (f, ms, ...resto) => setTimeout(f, curto(ms), ...resto)
timers.setTimeout = (ms, ...resto) => pausa(curto(ms), ...resto)
syncBuiltinESMExports()`

interface Opcoes {
  /** Milliseconds between two pieces of the installer. */
  ritmo?: number
  args?: string[]
  dados?: string
  pressa?: number
}

/** An installed Murel that looks for updates at this feed, still behind its splash. */
async function abrirInstalado(
  papel: Papel,
  { ritmo = 0, args = [], dados = pastaNova(), pressa = 15_000 }: Opcoes = {},
) {
  const feed = await abrirAtualizacoes(papel, ritmo)
  onTestFinished(feed.parar)
  const pasta = pastaNova()
  const env = {
    ...instalarEm(pasta, feed.endereco),
    NODE_OPTIONS: `--import data:text/javascript,${encodeURIComponent(comPressa(pressa))}`,
  }
  const murel = await abrirMurel({ env, args, dados, semJanela: true })
  return {
    ...murel,
    env,
    /** The arguments of each installer that was run. */
    instalou() {
      const arquivo = join(pasta, 'instalou')
      return existsSync(arquivo) ? readFileSync(arquivo, 'utf8').trim().split('\n') : []
    },
    /** Waits until the splash says this. */
    async splashDiz(texto: string | RegExp) {
      const pagina = await murel.pagina('splash.html')
      await pagina.getByText(texto).waitFor()
      return pagina
    },
    async abriu() {
      await murel.pagina()
      await esperar(() => murel.main(({ BrowserWindow }) => BrowserWindow.getAllWindows().length === 1))
    },
    async sair() {
      await murel.main(({ app }) => app.quit())
      expect(await murel.fim).toBe(0)
    },
  }
}

test('a newer version is installed before the app opens; an installer that changes nothing gets one try', async () => {
  const murel = await abrirInstalado('nova', { ritmo: 100 })
  await murel.splashDiz('baixando a versão 9.9.9…')
  await murel.splashDiz(/^\d\.\d de 2\.9 MB {2}· {2}\d+\.\d MB\/s$/)
  await murel.splashDiz('instalando — o Murel reabre sozinho')
  expect(await murel.fim).toBe(0)
  await esperar(() => murel.instalou().length)
  expect(murel.instalou()).toEqual(['--updated /S --force-run'])

  const depois = await abrirInstalado('nova', { dados: murel.dados })
  await depois.splashDiz('não deu para atualizar agora')
  await depois.abriu()
})

test.each<[string, Papel, string]>([
  ['has nothing newer', 'nenhuma', 'tudo em dia'],
  ['fails', 'erro', 'tudo em dia'],
  ['never answers', 'silencio', 'tudo em dia'],
  ['hangs up in the middle', 'quebra', 'não deu para atualizar agora'],
  ['lies about its file', 'mentira', 'não deu para atualizar agora'],
  ['offers a file that somebody else signed', 'estranho', 'não deu para atualizar agora'],
])('the app opens and nothing is installed when the feed %s', async (_, papel, aviso) => {
  const murel = await abrirInstalado(papel)
  await murel.splashDiz(aviso)
  await murel.abriu()
  await murel.sair()
  expect(murel.instalou()).toEqual([])
})

test('a download that takes long may be left to itself; it is installed at quit', async () => {
  const murel = await abrirInstalado('nova', { ritmo: 200 })
  const splash = await murel.splashDiz('baixando a versão 9.9.9…')

  // Meanwhile the splash may ask for the version, and for nothing else.
  expect(await splash.evaluate(() => window.murelApp.version())).toBe('0.1.0')
  await expect(splash.evaluate(() => window.murelApp.loadConfig())).rejects.toThrow('Origem não autorizada.')

  await splash.getByRole('button', { name: 'continuar sem atualizar' }).click()
  await murel.abriu()
  expect(await murel.main(({ ipcMain }) => ipcMain.listenerCount('splash:pular'))).toBe(0)
  expect(murel.saida()).not.toContain('baixada')
  await murel.disse('[update] versão 9.9.9 baixada; aplica ao fechar')
  await murel.sair()
  await esperar(() => murel.instalou().length)
  expect(murel.instalou()).toEqual(['--updated /S'])
})

test('started by Windows it updates unseen, until a second start brings the splash forward', async () => {
  const murel = await abrirInstalado('nova', { ritmo: 150, args: ['--oculto'] })
  const visivel = () => murel.main(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]?.isVisible())
  await murel.splashDiz('baixando a versão 9.9.9…')
  expect(await visivel()).toBe(false)
  await abrirMurel({ dados: murel.dados, env: murel.env, semJanela: true })
  await esperar(visivel)
  expect(await murel.fim).toBe(0)
})

test.each<[string, (dados: string) => void, RegExp]>([
  [
    'the update step breaks',
    (dados) => mkdirSync(join(dados, 'atualizacao-tentada')),
    /tela de abertura falhou: EISDIR/,
  ],
  ['no installer takes over', () => {}, /o instalador não assumiu/],
])('the app opens when %s', async (_, preparar, mensagem) => {
  const dados = pastaNova()
  preparar(dados)
  const murel = await abrirInstalado('nova', { dados, pressa: 12_000 })
  await murel.splashDiz('instalando — o Murel reabre sozinho')
  await murel.main(({ app }) => app.prependListener('before-quit', (evento) => evento.preventDefault()))
  await murel.abriu()
  expect(murel.saida()).toMatch(mensagem)
})
