import { existsSync, mkdirSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { join } from 'node:path'
import { expect, onTestFinished } from 'vitest'
import { abrirAtualizacoes, instalarEm, type Papel } from '../dev/fora/atualizacoes.ts'
import { abrirMurel, esperar, pastaNova, testNaCasca } from './murel.ts'

const RELOGIO = new URL('./relogio.ts', import.meta.url).href

/** An installed Murel that looks for updates at this feed, still behind its splash. The test winds its clock. */
async function abrirInstalado(papel: Papel, { devagar = false, args = [] as string[], dados = pastaNova() } = {}) {
  const feed = await abrirAtualizacoes(papel, { devagar })
  onTestFinished(feed.parar)
  const pasta = pastaNova()
  const env = {
    ...instalarEm(pasta, feed.endereco),
    NODE_OPTIONS: `--import ${RELOGIO}`,
    // Anybody may set it for the user: an installed program doesn't look.
    MUREL_PAGINA: 'http://127.0.0.1:1',
  }
  const murel = await abrirMurel({ env, args, dados, semJanela: true })
  return {
    ...murel,
    env,
    feed,
    adiantar: () => esperar(() => murel.main(() => globalThis.adiantar())),
    /** The arguments of each installer that was run. */
    instalou() {
      const arquivo = join(pasta, 'instalou')
      return existsSync(arquivo) ? readFileSync(arquivo, 'utf8').trim().split('\n') : []
    },
    async splashDiz(texto: string | RegExp) {
      const pagina = await murel.pagina('splash.html')
      await pagina.getByText(texto).waitFor()
      return pagina
    },
    /** The main window is there, and the splash gone. */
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

testNaCasca(
  'a newer version is installed before the app opens; an installer that changes nothing gets one try',
  async () => {
    const murel = await abrirInstalado('nova', { devagar: true })
    await murel.splashDiz('baixando a versão 9.9.9…')
    await murel.splashDiz(/^0\.\d de 2\.9 MB {2}· {2}0\.1 MB\/s$/)
    murel.feed.apressar()
    await murel.splashDiz('instalando — o Murel reabre sozinho')
    await murel.adiantar()
    expect(await murel.fim).toBe(0)
    await esperar(() => murel.instalou().length)
    expect(murel.instalou()).toEqual(['--updated /S --force-run'])

    const depois = await abrirInstalado('nova', { dados: murel.dados })
    await depois.splashDiz('não deu para atualizar agora')
    await depois.adiantar()
    await depois.abriu()
  },
)

testNaCasca.each<[string, Papel, string]>([
  ['has nothing newer', 'nenhuma', 'tudo em dia'],
  ['fails', 'erro', 'tudo em dia'],
  ['never answers', 'silencio', 'tudo em dia'],
  ['hangs up in the middle', 'quebra', 'não deu para atualizar agora'],
  ['lies about its file', 'mentira', 'não deu para atualizar agora'],
  ['offers a file that somebody else signed', 'estranho', 'não deu para atualizar agora'],
])('the app opens and nothing is installed when the feed %s', async (_, papel, aviso) => {
  const murel = await abrirInstalado(papel)
  if (papel === 'silencio') {
    await murel.feed.perguntada
    await murel.adiantar()
  }
  await murel.splashDiz(aviso)
  await murel.adiantar()
  await murel.abriu()
  await murel.sair()
  expect(murel.instalou()).toEqual([])
})

testNaCasca('a download that takes long may be left to itself; it is installed at quit', async () => {
  const murel = await abrirInstalado('nova', { devagar: true })
  const splash = await murel.splashDiz('baixando a versão 9.9.9…')

  // Meanwhile the splash may ask for the version, and for nothing else.
  expect(await splash.evaluate(() => window.murelApp.version())).toBe('0.1.0')
  await expect(splash.evaluate(() => window.murelApp.loadConfig())).rejects.toThrow('Origem não autorizada.')

  await murel.adiantar()
  await splash.getByRole('button', { name: 'continuar sem atualizar' }).dispatchEvent('click')
  await murel.abriu()
  expect(await murel.main(({ ipcMain }) => ipcMain.listenerCount('splash:pular'))).toBe(0)
  expect(murel.saida()).not.toContain('baixada')
  murel.feed.apressar()
  await murel.disse('versão 9.9.9 baixada; aplica ao fechar')
  await murel.sair()
  await esperar(() => murel.instalou().length)
  expect(murel.instalou()).toEqual(['--updated /S'])
})

testNaCasca(
  'started by Windows it updates unseen; a second start brings the splash forward, and the app after it',
  async () => {
    const murel = await abrirInstalado('nova', { devagar: true, args: ['--oculto'] })
    const visivel = () => murel.main(({ janelaCom }) => (janelaCom('splash.html') ?? janelaCom())?.isVisible())
    const splash = await murel.splashDiz('baixando a versão 9.9.9…')
    expect(await visivel()).toBe(false)
    await abrirMurel({ dados: murel.dados, env: murel.env, semJanela: true })
    await esperar(visivel)
    await splash.evaluate(() => window.murelApp.splash.pular())
    await murel.abriu()
    expect(await visivel()).toBe(true)
  },
)

testNaCasca('hidden before an update, it stays so when the installer starts it again, that one time', async () => {
  const murel = await abrirInstalado('nova', { args: ['--oculto'] })
  await murel.splashDiz('instalando — o Murel reabre sozinho')
  await murel.adiantar()
  expect(await murel.fim).toBe(0)

  for (const visivel of [false, true]) {
    const depois = await abrirInstalado('nenhuma', { dados: murel.dados, args: ['--updated'] })
    await depois.splashDiz('tudo em dia')
    await depois.adiantar()
    await depois.abriu()
    expect(await depois.main(({ BrowserWindow }) => BrowserWindow.getAllWindows()[0]?.isVisible())).toBe(visivel)
    await depois.sair()
  }
})

testNaCasca('the app opens when the update step breaks', async () => {
  const dados = pastaNova()
  mkdirSync(join(dados, 'atualizacao-tentada'))
  const murel = await abrirInstalado('nova', { dados })
  await murel.splashDiz('instalando — o Murel reabre sozinho')
  await murel.adiantar()
  await murel.abriu()
  expect(murel.saida()).toContain('[update] tela de abertura falhou: EISDIR')
})

testNaCasca('the splash goes nowhere else, and an installed program speaks to no service in plain http', async () => {
  const murel = await abrirInstalado('nova', { devagar: true })
  const splash = await murel.splashDiz('baixando a versão 9.9.9…')
  const barrada = splash.waitForEvent('requestfailed', (pedido) => pedido.isNavigationRequest())
  await splash.evaluate(() => location.assign('/overlay.html'))
  await barrada
  expect(splash.url()).toContain('splash.html')

  await murel.feed.parar()
  await murel.splashDiz('não deu para atualizar agora')
  await murel.adiantar()
  const pedido = (await murel.pagina()).evaluate(() => window.murelApp.authAction('http://127.0.0.1:1', 'config'))
  await expect(pedido).rejects.toThrow('Use o endereço HTTPS do servidor.')
})

testNaCasca('the app opens when no installer takes over', async () => {
  const murel = await abrirInstalado('nova')
  await murel.splashDiz('instalando — o Murel reabre sozinho')
  await murel.main(({ app }) => app.prependListener('before-quit', (evento) => evento.preventDefault()))
  await murel.adiantar()
  await murel.adiantar()
  await murel.abriu()
  expect(murel.saida()).toContain('[update] o instalador não assumiu; abrindo o Murel assim mesmo')
})

testNaCasca('the app opens when the splash’s page never comes', async () => {
  const paginas = createServer(({ url }, resposta) => {
    if (url !== '/splash.html') resposta.setHeader('content-type', 'text/html').end('<div id="root"><p>Murel')
  })
  onTestFinished(() => paginas.close().closeAllConnections())
  await new Promise<void>((r) => paginas.listen(0, '127.0.0.1', r))
  const { port } = paginas.address() as AddressInfo
  const murel = await abrirMurel({ env: { MUREL_PAGINA: `http://127.0.0.1:${port}` } })
  await (await murel.pagina()).getByText('Murel').waitFor()
})
