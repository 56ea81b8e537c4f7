import { execFileSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { abrirMurel, esperar, pastaNova, testNaCasca } from './murel.ts'

const janela = ({ janelaCom }: typeof import('../dev/electron/index.ts')) => {
  const win = janelaCom()
  return win && { visivel: win.isVisible(), minimizada: win.isMinimized(), telaCheia: win.isFullScreen() }
}

test('opens its own page in its own window, as a plain browser that keeps to itself', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  expect(await pagina.title()).toBe('Murel')
  expect(await pagina.evaluate(() => window.murelApp.version())).toBe('0.1.0')
  expect(await pagina.evaluate(() => navigator.userAgent)).toMatch(/^(?!.*(murel|electron)).*Chrome\/\d+/i)

  // The engine's own words, and with them the order of a date's fields, are Portuguese on any system.
  const queixa = () => Object.assign(document.createElement('input'), { required: true }).validationMessage
  expect(await pagina.evaluate(queixa)).toBe('Preencha este campo.')

  // The content policy is in force: no code, base address or form of a stranger's.
  await pagina.evaluate(() => {
    const recusadas = new Set<string>()
    Object.assign(window, { recusadas })
    document.addEventListener('securitypolicyviolation', (e) => recusadas.add(e.effectiveDirective))
    const estranho = document.createRange().createContextualFragment(`
      <script>window.entrou = true</script>
      <base href="https://exemplo.invalid/">
      <form action="https://exemplo.invalid/"></form>`)
    const form = estranho.querySelector('form')
    document.head.append(estranho)
    form?.submit()
  })
  const recusadas = () => pagina.evaluate(() => [...(window as unknown as { recusadas: Set<string> }).recusadas].sort())
  await expect.poll(recusadas).toEqual(['base-uri', 'form-action', 'script-src-elem'])
  expect(await pagina.evaluate(() => 'entrou' in window)).toBe(false)

  // A link for a new window goes to the browser, and the page never leaves its own origin.
  const endereco = pagina.url()
  await pagina.evaluate(() => {
    document.body.addEventListener('click', () => {
      location.href = 'http://localhost:1/fora'
      open('https://exemplo.invalid/ajuda')
    })
  })
  await pagina.mouse.click(1, 1)
  await esperar(async () => (await murel.main(({ abertosNoNavegador }) => abertosNoNavegador)).length)
  expect(await murel.main(({ abertosNoNavegador }) => abertosNoNavegador)).toEqual(['https://exemplo.invalid/ajuda'])
  expect(pagina.url()).toBe(endereco)
})

// DevTools' keys pass a real shell's menu by.
testNaCasca('its keys edit, zoom and fill the screen, and none of them loads the page anew', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  await pagina.evaluate(() => Object.assign(window, { mesma: true }))
  const mesma = () => pagina.evaluate(() => 'mesma' in window)
  for (const tecla of ['Control+r', 'Control+Shift+R', 'F5', 'Control+Shift+I', 'Control+w', 'F11']) {
    await pagina.keyboard.press(tecla)
  }
  await esperar(async () => (await murel.main(janela))?.telaCheia)
  expect(await mesma()).toBe(true)
  expect(await murel.main(({ janelaCom }) => janelaCom()?.webContents.isDevToolsOpened())).toBe(false)
})

test('an error that nobody caught is written down, and the program goes on', async () => {
  const murel = await abrirMurel()
  await murel.main(() => {
    setTimeout(() => {
      throw new Error('solto')
    })
  })
  await murel.disse(/erro que ninguém tratou: Error: solto/)
  expect(await (await murel.pagina()).evaluate(() => window.murelApp.version())).toBe('0.1.0')
})

testNaCasca('a page whose process ends comes back: that of a panel while it shows, and the main one', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const derrubar = async (qual: Page) => {
    const devtools = await qual.context().newCDPSession(qual)
    devtools.send('Page.crash').catch(() => {})
  }
  const visivel = () =>
    murel.main(({ janelaCom }) => {
      const overlay = janelaCom('overlay.html')
      return overlay?.isVisible() && overlay.id
    })
  await pagina.evaluate(() => window.murelApp.sobreposicao.posicionar(true))
  await derrubar(await murel.pagina('overlay.html'))
  const morta = await esperar(visivel)
  await esperar(async () => ![morta, false, undefined].includes(await visivel()))

  await derrubar(pagina)
  await murel.disse(/render-process-gone/)
  await esperar(() =>
    murel.main(({ janelaCom }) =>
      janelaCom()?.webContents.executeJavaScript('Boolean(document.querySelector("#root > *"))'),
    ),
  )
})

test('a second start ends at once and brings the first one back from the tray', async () => {
  const murel = await abrirMurel()
  await murel.main(({ janelaCom }) => janelaCom()?.close())
  await esperar(async () => !(await murel.main(janela))?.visivel)

  const segundo = await abrirMurel({ dados: murel.dados, semJanela: true })
  expect(await segundo.fim).toBe(0)
  expect(segundo.saida()).not.toContain('[murel]')
  await esperar(async () => (await murel.main(janela))?.visivel)
})

test('closing hides in the tray and says so once; leaving really closes', async () => {
  const murel = await abrirMurel()
  const fechar = () => murel.main(({ janelaCom }) => janelaCom()?.close())
  const baloes = () => murel.main(({ Tray }) => [...Tray.todas].flatMap((tray) => tray.baloes.map((b) => b.title)))
  const escolher = (rotulo: string) =>
    murel.main(({ Tray }, label) => [...Tray.todas][0]?.menu?.items.find((i) => i.label === label)?.click?.(), rotulo)

  await fechar()
  expect((await murel.main(janela))?.visivel).toBe(false)
  await escolher('Abrir o Murel')
  expect((await murel.main(janela))?.visivel).toBe(true)
  await fechar()
  expect(await baloes()).toEqual(['O Murel continua aberto'])

  await escolher('Sair do Murel')
  expect(await murel.fim).toBe(0)
  expect(execFileSync('ps', ['ax', '-o', 'args'], { encoding: 'utf8' })).not.toContain(murel.dados)
})

test('with the tray rule off, closing the window ends the program', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const sistema = await pagina.evaluate(() => window.murelApp.gravarSistema({ fecharParaBandeja: false }))
  expect(sistema).toEqual({ inicioDisponivel: false, iniciarComWindows: false, fecharParaBandeja: false })
  await murel.main(({ janelaCom }) => janelaCom()?.close())
  expect(await murel.fim).toBe(0)
})

test('started by Windows, it stays hidden until it is asked for', async () => {
  const murel = await abrirMurel({ args: ['--oculto'] })
  await esperar(() => murel.main(({ Tray }) => Tray.todas.size))
  expect((await murel.main(janela))?.visivel).toBe(false)
  await abrirMurel({ dados: murel.dados, semJanela: true })
  await esperar(async () => (await murel.main(janela))?.visivel)
})

test('when Windows ends the session, the program lets it', async () => {
  const murel = await abrirMurel({ args: ['--oculto'] })
  await murel.main(({ janelaCom }) => {
    janelaCom()?.emit('query-session-end')
    janelaCom()?.close()
  })
  expect(await murel.fim).toBe(0)
})

test('full screen is told to the page that asked for it', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const avisos = await pagina.evaluate(async () => {
    const avisos: unknown[] = []
    const parar = window.murelApp.janela.onTelaCheia((ligada) => avisos.push(ligada))
    await window.murelApp.setFullscreen(true)
    avisos.push((await window.murelApp.janela.info()).telaCheia)
    await window.murelApp.setFullscreen(false)
    parar()
    parar()
    await window.murelApp.setFullscreen(true)
    return avisos
  })
  expect(avisos).toEqual([true, true, false])
})

testNaCasca('on Windows it goes by the installer’s id, and the page colours the caption buttons', async () => {
  const murel = await abrirMurel({ env: { MUREL_COMO_WINDOWS: '1' } })
  const pagina = await murel.pagina()
  const barra = (cor: string) =>
    pagina.evaluate((c) => window.murelApp.janela.barra({ cor: c, simbolo: '#ffffff' }), cor)
  expect(await pagina.evaluate(() => window.murelApp.janela.info())).toMatchObject({ barraPropria: true, altura: 32 })
  const pintada = () => murel.main(({ janelaCom }) => janelaCom()?.anotado['setTitleBarOverlay'])
  const { appId } = JSON.parse(readFileSync(new URL('../electron-builder.json', import.meta.url), 'utf8'))
  expect(await murel.main(({ app }) => app.idNoWindows)).toBe(appId)
  await esperar(pintada) // in the theme's colours
  expect(await barra('#fff')).toBe(false)
  expect(await barra('#A0B0C0')).toBe(true)
  expect(await pintada()).toEqual([{ color: '#A0B0C0', symbolColor: '#ffffff', height: 32 }])
})

testNaCasca('without any port to serve its pages it says so and ends', async () => {
  const murel = await abrirMurel({
    semJanela: true,
    env: { NODE_OPTIONS: `--import data:text/javascript,${encodeURIComponent(SEM_PORTAS)}` },
  })
  expect(await murel.fim).toBe(1)
  expect(murel.saida()).toContain('O Murel não conseguiu abrir')
})

const SEM_PORTAS = `import { Server } from 'node:net'
Server.prototype.listen = function () { setImmediate(() => this.emit('error', new Error('sem portas'))); return this }`

test('what a save was answered for outlives a kill, and a quit keeps even the change just before it', async () => {
  const dados = pastaNova()
  const bio = () => JSON.parse(readFileSync(join(dados, 'murel-config.json'), 'utf8')).bio
  const murel = await abrirMurel({ dados })
  await (await murel.pagina()).evaluate(async () => {
    await window.murelApp.saveConfig({ bio: 'x', avisoBandeja: true } as object)
    window.murelApp.saveConfig({ bio: 'y' })
  })
  murel.processo.kill('SIGKILL')
  await murel.fim
  expect(bio()).toBe('x')

  const depois = await abrirMurel({ dados })
  const pagina = await depois.pagina()
  const registro = await pagina.evaluate(async () => {
    window.murelApp.saveConfig({ bio: 'z' })
    return window.murelApp.loadConfig()
  })
  expect(registro).toEqual({ bio: 'z' }) // the page may not bring a kept key in
  await depois.main(({ app }) => app.quit())
  expect(await depois.fim).toBe(0)
  expect(bio()).toBe('z')
})
