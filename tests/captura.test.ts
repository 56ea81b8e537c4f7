import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, onTestFinished } from 'vitest'
import { abrirFora } from '../dev/fora/index.ts'
import { abrirMurel, esperar, testNaCasca } from './murel.ts'

testNaCasca('the soundboard searches the site, turns its page and gets a sound that plays', async () => {
  const fora = await abrirFora()
  onTestFinished(() => fora.fechar())
  const murel = await abrirMurel({ env: { MUREL_FORA: fora.endereco } })
  const pagina = await murel.pagina()
  const achados = await pagina.evaluate(async () => {
    const { myinstantsSearch, myinstantsAudio } = window.murelApp
    const primeira = await myinstantsSearch('risada', 1)
    const segunda = await myinstantsSearch('risada', 2)
    const [som] = segunda.sounds
    const mp3 = som && (await myinstantsAudio(som))
    const { duration } = await new OfflineAudioContext(1, 1, 44_100).decodeAudioData(mp3?.slice().buffer as ArrayBuffer)
    const falha = await myinstantsSearch('x'.repeat(81), 1).catch((erro: Error) => erro.message)
    return { mais: [primeira.hasMore, segunda.hasMore], nome: som?.name, duration, falha }
  })
  expect(achados).toEqual({
    mais: [true, false],
    nome: 'risada 37',
    duration: expect.closeTo(0.7, 0),
    falha: 'Busca inválida. Use até 80 caracteres.',
  })
})

testNaCasca('a window is picked by its picture and captured, and the day’s diagnostics tell so', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  await murel.main(({ BrowserWindow }) =>
    new BrowserWindow({ title: 'Um jogo', width: 640, height: 360 }).loadURL('data:text/html,<body bgcolor=red>'),
  )
  const captura = await pagina.evaluate(async () => {
    const fontes = await window.murelApp.listScreens()
    const jogo = fontes.find(({ name }) => name === 'Um jogo')
    if (!jogo) throw new Error('o jogo não está na lista')
    const miniatura = Object.assign(new Image(), { src: jogo.thumbnail })
    await miniatura.decode()
    const tela = new OffscreenCanvas(1, 1).getContext('2d')
    tela?.drawImage(miniatura, 0, 0)
    const [vermelho = 0, verde = 255] = tela?.getImageData(0, 0, 1, 1).data ?? []

    await window.murelApp.selectScreen(jogo.id, true)
    const fluxo = await navigator.mediaDevices.getDisplayMedia({ video: true })
    const superficie = fluxo.getVideoTracks()[0]?.getSettings().displaySurface
    window.murelApp.diagnosticoTela({ t: '1', lado: 'envia', inicio: true })
    window.murelApp.diagnosticoTela({ t: '2', lado: 'envia', fps: 60 })
    window.murelApp.diagnosticoTela('estragado' as never)
    return {
      nomes: fontes.map(({ kind, name }) => `${kind}: ${name}`),
      tamanho: [miniatura.width, miniatura.height],
      ehVermelha: vermelho > 200 && verde < 50,
      superficie,
    }
  })
  expect(captura).toEqual({
    nomes: ['screen: Tela inteira', 'window: Um jogo'],
    tamanho: [320, 180],
    ehVermelha: true,
    superficie: 'window',
  })

  const pasta = join(murel.dados, 'diagnostico-tela')
  const linhas = () =>
    readdirSync(pasta)
      .filter((nome) => nome.endsWith('.jsonl'))
      .flatMap((nome) => readFileSync(join(pasta, nome), 'utf8').trimEnd().split('\n'))
      .map((linha) => JSON.parse(linha))
  // The engine's page and its log are read some seconds later.
  await esperar(() => linhas().length === 5)
  expect(linhas().filter(({ lado }) => lado)).toEqual([
    { t: '1', lado: 'envia', inicio: true },
    { t: '2', lado: 'envia', fps: 60, sis: expect.objectContaining({ cpuPct: null }) },
  ])
  const porTipo = Object.fromEntries(linhas().map((linha) => [linha.tipo, linha]))
  expect(porTipo['sistema'].fonte).toEqual({ tipo: 'janela', nome: 'Um jogo' })
  expect(porTipo['gpu']).toMatchObject({ placas: [{ ativa: true }], brcAmd: false, versao: '0.1.0' })
  expect(porTipo['logEncoder'].linhas).toBeInstanceOf(Array)
})

testNaCasca('the computer’s sound reaches the page until it is stopped', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  const som = await pagina.evaluate(async () => {
    const { screenAudio } = window.murelApp
    const blocos: Float32Array[] = []
    const formato = new Promise((pronto) => screenAudio.onFormat((...valores) => pronto(valores)))
    const bastante = new Promise<void>((pronto) =>
      screenAudio.onPcm((bloco) => {
        blocos.push(new Float32Array(bloco.buffer, bloco.byteOffset, bloco.byteLength / 4))
        if (blocos.length === 40) pronto()
      }),
    )
    const { ok } = await screenAudio.start()
    await bastante
    await screenAudio.stop()
    const esquerda = blocos.flatMap((bloco) => [...bloco]).filter((_, i) => i % 2 === 0)
    const subidas = esquerda.filter((amostra, i) => amostra >= 0 && (esquerda[i - 1] ?? 0) < 0).length
    return { ok, formato: await formato, hertz: (subidas * 48_000) / esquerda.length }
  })
  expect(som).toEqual({ ok: true, formato: [48_000, 2], hertz: expect.closeTo(440, -1) })
})
