import { expect, test } from 'vitest'
import { abrirMurel, esperar, sitesDeFora, testNaCasca } from './murel.ts'

test('the main page gets the microphone, the camera and a screen without its sound', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const faixas = await pagina.evaluate(async () => {
    const voz = await navigator.mediaDevices.getUserMedia({ audio: true, video: true })
    const tela = await navigator.mediaDevices.getDisplayMedia({ video: true, audio: true })
    return [voz, tela].map((fluxo) => fluxo.getTracks().map((faixa) => faixa.kind))
  })
  expect(faixas).toEqual([['audio', 'video'], ['video']])
})

testNaCasca('strangers may fill the screen, and nothing else', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const casos = ['media', 'display-capture', 'fullscreen', 'notifications', 'clipboard-read']
  /** What a page is told when it looks, and what it gets when it asks. */
  const permitidas = (origem: string) =>
    murel.main(
      ({ session: { defaultSession: sessao } }, nomes, url) => {
        const dadas: string[] = []
        for (const nome of nomes) {
          sessao.pedirPermissao(null, nome, (sim: boolean) => sim && dadas.push(nome), { requestingUrl: url })
        }
        return [nomes.filter((nome) => sessao.conferirPermissao(null, nome, url, { securityOrigin: url })), dadas]
      },
      casos,
      origem,
    )
  const doMurel = ['media', 'display-capture', 'fullscreen']
  expect(await permitidas(new URL(pagina.url()).origin)).toEqual([doMurel, doMurel])
  expect(await permitidas('https://www.youtube.com')).toEqual([['fullscreen'], ['fullscreen']])
})

/** The main page with an outside site's player over all of it. */
async function comPlayer() {
  const murel = await abrirMurel({ env: { MUREL_FORA: await sitesDeFora() } })
  const pagina = await murel.pagina()
  await pagina.evaluate(() => {
    const quadro = Object.assign(document.createElement('iframe'), { src: 'https://www.youtube.com/embed/curto000000' })
    quadro.style.cssText = 'position: fixed; inset: 0; z-index: 9999; width: 100%; height: 100%'
    document.body.append(quadro)
  })
  const player = await esperar(() => pagina.frames().find((quadro) => quadro.url().startsWith('https://www.youtube')))
  await player.waitForLoadState()
  const abertos = () => murel.main(({ abertosNoNavegador }) => abertosNoNavegador)
  return { murel, pagina, player, abertos }
}

test('without a click, a page inside a player opens no link and downloads nothing; the app does download', async () => {
  const { murel, pagina, player, abertos } = await comPlayer()
  const downloads = () => murel.main(() => Reflect.get(globalThis, 'downloads') as [string, boolean][])
  await murel.main(({ session }) => {
    const downloads: [string, boolean][] = []
    Object.assign(globalThis, { downloads })
    session.defaultSession.on('will-download', (evento, item) =>
      downloads.push([new URL(item.getURL()).origin, evento.defaultPrevented]),
    )
  })
  const baixar = () => {
    const href = URL.createObjectURL(new Blob(['MZ']))
    Object.assign(document.createElement('a'), { href, download: 'jogo.exe' }).click()
  }
  await player.evaluate(() => void open('https://exemplo.invalid/sem-clique'))
  await player.evaluate(baixar)
  await esperar(async () => (await downloads()).length === 1)
  await pagina.evaluate(baixar)
  await esperar(async () => (await downloads()).length === 2)
  expect(await downloads()).toEqual([
    ['https://www.youtube.com', true],
    [new URL(pagina.url()).origin, false],
  ])
  expect(await abertos()).toEqual([])
})

testNaCasca('a click inside a player opens one link', async () => {
  const { pagina, player, abertos } = await comPlayer()
  await player.evaluate(() => {
    addEventListener('click', () => {
      for (const nome of ['a', 'b', 'c']) open(`https://exemplo.invalid/${nome}`)
    })
    addEventListener('mousemove', () => document.body.setAttribute('data-apontado', ''))
  })
  for (const quantos of [1, 2]) {
    await player.evaluate(() => document.body.removeAttribute('data-apontado'))
    // The pointer reaches another site's frame only once the window has been drawn with it.
    await esperar(async () => {
      await pagina.mouse.move(200, 200)
      await pagina.mouse.move(300, 300)
      return player.locator('[data-apontado]').count()
    })
    await pagina.mouse.click(300, 300)
    await esperar(async () => (await abertos()).length === quantos)
  }
  expect(await abertos()).toEqual(['https://exemplo.invalid/a', 'https://exemplo.invalid/a'])
})
