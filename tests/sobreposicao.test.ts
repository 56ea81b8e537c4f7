import { execFileSync } from 'node:child_process'
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { EventoDeTecla } from '#comum/tipos/teclas.ts'
import { abrirMurel, esperar, testNaCasca } from './murel.ts'

type Murel = Awaited<ReturnType<typeof abrirMurel>>

const CHAMADA = {
  titulo: 'Sala',
  pessoas: ['Ana', 'Bia', 'Caio'].map((nome, i) => ({
    id: nome,
    nome,
    avatar: '',
    cor: '',
    falando: i === 1,
    mudo: false,
    eu: i === 0,
  })),
}

/** The overlay's window as the system knows it. */
const sobreposicao = (murel: Murel) =>
  murel.main(({ janelaCom }) => {
    const janela = janelaCom('overlay.html')
    return (
      janela && { visivel: janela.isVisible(), anotado: janela.anotado, opcoes: janela.opcoes, ...janela.getBounds() }
    )
  })
const visivel = async (murel: Murel) => (await sobreposicao(murel))?.visivel ?? false

/** Another program comes to the front, or the app does. */
const irParaOJogo = (murel: Murel) => murel.main(({ janelaCom }) => janelaCom()?.blur())
const voltarAoMurel = (murel: Murel) => murel.main(({ janelaCom }) => janelaCom()?.focus())

/** A page's messages keep their order: once a request is answered, what the page said before it has been heard. */
const ouvida = (pagina: Page) => pagina.evaluate(() => window.murelApp.version().catch(() => {}))

async function chamar(pagina: Page) {
  await pagina.evaluate((estado) => window.murelApp.sobreposicao.estado(estado), CHAMADA)
  await ouvida(pagina)
}

/** The process that watches the keys. */
function leitorDeTeclas({ processo }: Murel): number | undefined {
  const filhos = execFileSync('ps', ['-o', 'pid=,args=', '--ppid', String(processo.pid)], { encoding: 'utf8' })
  return Number(filhos.match(/(\d+) .*teclas\.ps1/)?.[1]) || undefined
}

testNaCasca('the call shows over other programs alone, and leaves them their clicks', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  await chamar(pagina)
  await esperar(async () => !(await visivel(murel)))
  await irParaOJogo(murel)
  await esperar(() => visivel(murel))
  const { anotado, opcoes } = (await sobreposicao(murel)) ?? {}
  expect(opcoes).toMatchObject({ focusable: false, skipTaskbar: true })
  expect(anotado).toMatchObject({
    setAlwaysOnTop: [true, 'screen-saver'],
    setIgnoreMouseEvents: [true],
    setContentProtection: [true],
  })
  const overlay = await murel.pagina('overlay.html')
  await esperar(async () => (await overlay.getByRole('listitem').count()) === 3)

  await voltarAoMurel(murel)
  await esperar(async () => !(await visivel(murel)))
  await irParaOJogo(murel)
  await esperar(() => visivel(murel))
  const prefs = await pagina.evaluate(() => window.murelApp.sobreposicao.mudar({ ativa: false }))
  expect(prefs).toEqual({ ativa: false, soFalando: false, telaCheia: true, nativo: { disponivel: false } })
  await esperar(async () => !(await visivel(murel)))

  await pagina.evaluate(() => window.murelApp.sobreposicao.mudar({ ativa: true }))
  await esperar(() => visivel(murel))
  const devtools = await pagina.context().newCDPSession(pagina)
  devtools.send('Page.crash').catch(() => {})
  await esperar(async () => !(await visivel(murel)))
})

testNaCasca('a picture reaches the overlay when it changes, and a page loaded anew gets all of them', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const foto = (cor: string) => `data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' fill='${cor}'/>`
  const vestir = (...cores: string[]) =>
    pagina.evaluate((estado) => window.murelApp.sobreposicao.estado(estado), {
      ...CHAMADA,
      pessoas: CHAMADA.pessoas.map((pessoa, i) => ({ ...pessoa, avatar: foto(cores[i] ?? 'red') })),
    })
  await vestir()
  await irParaOJogo(murel)
  const overlay = await murel.pagina('overlay.html')
  const rostos = () => overlay.locator('img').evaluateAll((fotos) => fotos.map((img) => img.getAttribute('src')))
  await esperar(async () => (await rostos()).length === 3)

  /** The pictures in the next thing that the page is told. */
  const contadas = () =>
    overlay.evaluate(
      () =>
        new Promise<unknown[]>((pronto) => {
          const parar = window.murelApp.sobreposicao.onEstado(({ estado }) => {
            parar()
            pronto(estado?.pessoas.map(({ avatar }) => avatar ?? 'a mesma') ?? [])
          })
        }),
    )
  await contadas() // may have been on its way
  expect(await contadas()).toEqual(['a mesma', 'a mesma', 'a mesma'])
  await vestir('red', 'blue')
  await esperar(async () => (await rostos())[1] === foto('blue'))

  await overlay.reload()
  await esperar(async () => (await rostos()).length === 3)
  expect(await rostos()).toEqual(['red', 'blue', 'red'].map(foto))
})

testNaCasca(
  'it is dragged in edit mode alone, keeps its place after a restart, and stays on the displays there are',
  async () => {
    const murel = await abrirMurel()
    const pagina = await murel.pagina()
    const edicao = pagina.evaluate(
      () => new Promise<boolean>((pronto) => window.murelApp.sobreposicao.onEditando((sim) => sim || pronto(sim))),
    )
    await chamar(pagina)
    await irParaOJogo(murel)
    await pagina.evaluate(() => window.murelApp.sobreposicao.mudar({ telaCheia: false }))
    await pagina.evaluate(() => window.murelApp.sobreposicao.posicionar(true))
    const overlay = await murel.pagina('overlay.html')
    const pronto = overlay.getByRole('button', { name: 'Pronto' })
    await pronto.waitFor()
    const arrastar = async () => {
      await overlay.mouse.move(20, 20)
      await overlay.mouse.down()
      await overlay.mouse.move(320, 620)
      await overlay.mouse.up()
    }
    await arrastar()
    await pronto.click()
    expect(await edicao).toBe(false)
    await arrastar()
    await ouvida(overlay)
    const lugar = { x: 24 + 300, y: 96 + 600 }
    expect(await sobreposicao(murel)).toMatchObject({ visivel: true, ...lugar })
    murel.processo.kill()
    await murel.fim

    const depois = await abrirMurel({ dados: murel.dados })
    const nova = await depois.pagina()
    expect(await nova.evaluate(() => window.murelApp.sobreposicao.prefs())).toMatchObject({ telaCheia: false })
    await chamar(nova)
    await irParaOJogo(depois)
    await depois.pagina('overlay.html')
    expect(await sobreposicao(depois)).toMatchObject(lugar)
    await depois.main(({ screen }) => screen.trocar([{ x: 0, y: 0, width: 500, height: 400 }]))
    const { x, y, height } = (await sobreposicao(depois)) ?? { x: 0, y: 0, height: 0 }
    expect([x, y + height]).toEqual([250, 400])
  },
)

test('the overlay’s page may say its own few words, and ask nothing', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  await chamar(pagina)
  await irParaOJogo(murel)
  const overlay = await murel.pagina('overlay.html')
  for (const pedido of ['loadConfig', 'version', 'lerSistema'] as const) {
    const falha = overlay.evaluate((nome) => window.murelApp[nome]() as Promise<unknown>, pedido)
    await expect(falha).rejects.toThrow('Origem não autorizada.')
  }
  // Neither page may speak for the other.
  await overlay.evaluate(() => window.murelApp.sobreposicao.estado(null))
  await pagina.evaluate(() => window.murelApp.sobreposicao.tamanho(700))
  await Promise.all([ouvida(overlay), ouvida(pagina)])
  expect((await sobreposicao(murel))?.height).not.toBe(700)
  // The page tells its own height once it has drawn the call.
  await esperar(async () => ((await sobreposicao(murel))?.height ?? 0) > 64)
  for (const [medida, altura] of [
    [5, 40],
    [2000, 900],
    [{ toString: 0, valueOf: 0 }, 900],
    ['x', 40],
  ] as const) {
    await overlay.evaluate((h) => window.murelApp.sobreposicao.tamanho(h as number), medida as unknown)
    await ouvida(overlay)
    expect(await sobreposicao(murel)).toMatchObject({ visivel: true, width: 250, height: altura })
  }
  expect(await pagina.evaluate(() => window.murelApp.sobreposicao.conectar(1))).toEqual({
    ok: false,
    erro: 'Módulo nativo indisponível.',
  })
  expect(await pagina.evaluate(() => window.murelApp.sobreposicao.jogos())).toEqual([])
})

test('closing the main window ends the program, overlay and all', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  await pagina.evaluate(() => window.murelApp.gravarSistema({ fecharParaBandeja: false }))
  await chamar(pagina)
  await irParaOJogo(murel)
  await murel.main(({ janelaCom }) => janelaCom()?.close())
  expect(await murel.fim).toBe(0)
})

test('a held push-to-talk is released when the process that watches the keys is killed', async () => {
  const murel = await abrirMurel({ env: { MUREL_COMO_WINDOWS: '1' } })
  const pagina = await murel.pagina()
  await pagina.evaluate(() => {
    const eventos: EventoDeTecla[] = []
    Object.assign(window, { eventos })
    window.murelApp.teclas.onEvento((evento) => eventos.push(evento))
  })
  const eventos = () => pagina.evaluate(() => (window as unknown as { eventos: EventoDeTecla[] }).eventos)
  expect(await pagina.evaluate(() => window.murelApp.teclas.definir({ ptt: [86] }))).toEqual({ ativo: true })
  writeFileSync(join(murel.dados, 'teclado'), '86')
  await esperar(async () => (await eventos()).length)
  process.kill(await esperar(() => leitorDeTeclas(murel)), 'SIGKILL')
  await esperar(async () => (await eventos()).length === 5)
  expect(await eventos()).toEqual([
    { tipo: 'apertou', id: 'ptt' },
    { tipo: 'soltou', id: 'ptt' },
    { tipo: 'soltou', id: 'mutar' },
    { tipo: 'soltou', id: 'ensurdecer' },
    { tipo: 'indisponivel' },
  ])
})

testNaCasca.each<[string, (murel: Murel, pagina: Page) => Promise<unknown>]>([
  ['the program quits', (murel) => murel.main(({ app }) => app.emit('before-quit', {}))],
  [
    'the main page crashes',
    async (_, pagina) => void (await pagina.context().newCDPSession(pagina)).send('Page.crash').catch(() => {}),
  ],
  ['the main page is loaded anew', (murel) => murel.main(({ janelaCom }) => janelaCom()?.webContents.reload())],
])('hotkeys and the capture of sound end when %s', async (_, acabar) => {
  const murel = await abrirMurel({ env: { MUREL_COMO_WINDOWS: '1' } })
  const pagina = await murel.pagina()
  const capturando = () => murel.main(({ capturandoSom }) => capturandoSom())
  await pagina.evaluate(async () => {
    await window.murelApp.teclas.definir({ ptt: [86] })
    await window.murelApp.screenAudio.start()
  })
  await esperar(async () => leitorDeTeclas(murel) && (await capturando()))
  await acabar(murel, pagina)
  await esperar(async () => !leitorDeTeclas(murel) && !(await capturando()))
})
