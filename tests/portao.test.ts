import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { linhas } from '#comum/ponte/index.ts'
import { abrirMurel, esperar, testNaCasca } from './murel.ts'

const RECUSA = 'Origem não autorizada.'

test('the gate answers every request, to the main page alone', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()

  const atendidos = await murel.main(({ ipcMain }) => [...ipcMain.respostas.keys()])
  expect(linhas.filter(({ tipo, canal }) => tipo === 'pedido' && !atendidos.includes(canal))).toEqual([])

  // Another window of the program, with the same bridge and the same origin.
  const preload = join(import.meta.dirname, '../dist/preload/preload.cjs')
  await murel.main(
    ({ BrowserWindow }, url, preload) =>
      void new BrowserWindow({ width: 300, height: 200, webPreferences: { preload } }).loadURL(url),
    `${new URL(pagina.url()).origin}/avisos.html`,
    preload,
  )
  const outra = await murel.pagina('avisos.html')
  for (const pedido of ['loadConfig', 'version'] as const) {
    const falha = outra.evaluate((nome) => window.murelApp[nome]() as Promise<unknown>, pedido)
    await expect(falha).rejects.toThrow(RECUSA)
  }
  // Its one-way messages are dropped. A page's messages keep their order: the refusal comes after it.
  const diagnosticar = async () => {
    window.murelApp.diagnosticoTela({ t: 'x' })
    await window.murelApp.version().catch(() => {})
  }
  const anotou = () =>
    existsSync(join(murel.dados, 'diagnostico-tela', `${new Date().toISOString().slice(0, 10)}.jsonl`))
  await outra.evaluate(diagnosticar)
  expect(anotou()).toBe(false)
  await pagina.evaluate(diagnosticar)
  expect(anotou()).toBe(true)
})

testNaCasca('the gate refuses a frame inside the main page, even one that reached the transport', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  expect(await murel.main(({ janelaCom }) => janelaCom()?.opcoes.webPreferences)).toMatchObject({
    sandbox: true,
    contextIsolation: true,
    nodeIntegration: false,
  })
  await pagina.evaluate(() => {
    document.body.append(Object.assign(document.createElement('iframe'), { srcdoc: '<p>dentro' }))
  })
  const quadro = await esperar(() => pagina.frames().find((f) => f.url() === 'about:srcdoc'))
  expect(await quadro.evaluate(() => 'murelApp' in window)).toBe(false)

  const devtools = await pagina.context().newCDPSession(pagina)
  const { frameTree } = await devtools.send('Page.getFrameTree')
  const { executionContextId: contextId } = await devtools.send('Page.createIsolatedWorld', {
    frameId: frameTree.childFrames?.[0]?.frame.id ?? '',
    worldName: 'preload',
  })
  const { result } = await devtools.send('Runtime.evaluate', {
    contextId,
    awaitPromise: true,
    returnByValue: true,
    expression: `new Promise((pronto) => {
      globalThis.cascaReceber = pronto
      cascaEnviar(JSON.stringify({ tipo: 'invoke', id: 1, canal: 'cfg:save', args: [{ tema: 'invadido' }] }))
    })`,
  })
  expect(result.value).toContain(RECUSA)
  expect(await pagina.evaluate(() => window.murelApp.loadConfig())).not.toHaveProperty('tema')
})

test('a malformed request fails in plain words, and changes nothing', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  // The page brings a new record up to date first.
  await esperar(() => pagina.evaluate(async () => (await window.murelApp.loadConfig())?.videoCodecAuto))
  await pagina.evaluate(() => window.murelApp.saveConfig({ tema: 'neve' }))
  const falhas = await pagina.evaluate(async () => {
    const falha = (promessa: Promise<unknown>) =>
      promessa.then(
        () => 'respondeu',
        (erro: Error) => erro.message,
      )
    return Promise.all([
      falha(window.murelApp.saveConfig('tudo' as never)),
      falha(window.murelApp.saveConfig([] as never)),
      falha(window.murelApp.salvarFundo('x' as never)),
    ])
  })
  expect(falhas.map((texto) => texto.replace(/^.*': Error: /, ''))).toEqual([
    'Configuração inválida.',
    'Configuração inválida.',
    'Imagem inválida.',
  ])
  expect(await pagina.evaluate(() => window.murelApp.loadConfig())).toEqual({ tema: 'neve' })
})
