import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { escutar } from '../dev/midia/ensaio/ouvido.ts'
import { abrirJogo, assistir, botao, compartilhar } from './gestos.ts'
import { abrirComo, esperar, mundoDeExemplo, testNaCasca } from './murel.ts'

const entrar = (pagina: Page) => pagina.locator('[data-voice-channel="geral"] button').first().click()

function linhasDoDia(dados: string) {
  const pasta = join(dados, 'diagnostico-tela')
  return readdirSync(pasta)
    .filter((nome) => nome.endsWith('.jsonl'))
    .flatMap((nome) => readFileSync(join(pasta, nome), 'utf8').split('\n').slice(0, -1))
    .map((linha) => JSON.parse(linha))
}

testNaCasca('a screen is shared whole and with its sound, watched on request, recorded, and ended', async () => {
  const { pessoas } = await mundoDeExemplo()
  const config = { tema: 'light', audio: { noise: 'off' }, prefsVersion: 4 }
  const [ana, bia] = await Promise.all([abrirComo(pessoas.ana, { config }), abrirComo(pessoas.bia, { config })])
  const ouvir = await escutar(bia.pagina)
  const doDia = (achar: (linha: Record<string, unknown>) => unknown) =>
    esperar(() => linhasDoDia(ana.murel.dados).find(achar))
  await abrirJogo(ana.murel, 'Um jogo')
  await Promise.all([entrar(ana.pagina), entrar(bia.pagina)])

  await compartilhar(ana.pagina, 'Tela inteira')
  expect(await doDia((linha) => linha['inicio'])).toMatchObject({
    sala: 'geral',
    quem: pessoas.ana.id,
    captura: { w: 1920, h: 1080, dica: 'motion', degradacao: 'maintain-resolution', maxKbps: 8000, maxFps: 30 },
  })
  expect(await doDia((linha) => linha['kbps'])).toMatchObject({ lado: 'envia', codec: 'VP8' })
  expect(linhasDoDia(bia.murel.dados).filter(({ lado }) => lado === 'assiste')).toEqual([])
  expect(await assistir(bia.pagina)).toEqual([1920, 1080])
  await botao(ana.pagina, 'Parar de compartilhar a tela').click()
  await bia.pagina.locator('.ladrilho[data-tipo=tela]').waitFor({ state: 'detached' })
  await doDia(({ tipo }) => tipo === 'resumo')
  await doDia(({ tipo, quem }) => tipo === 'voz' && quem === pessoas.bia.id)

  await ana.murel.main(({ maquina }) => void Object.assign(maquina, { codificaNaPlaca: true }))
  await compartilhar(ana.pagina, 'Um jogo', { comSom: true })
  expect(await assistir(bia.pagina)).toEqual([480, 270])
  await doDia(({ codec, kbps }) => codec === 'H264' && kbps)
  await esperar(async () => {
    const [grave, agudo, graveTrocado, agudoTrocado] = await Promise.all([
      ouvir(440, 'esquerda'),
      ouvir(660, 'direita'),
      ouvir(440, 'direita'),
      ouvir(660, 'esquerda'),
    ])
    return Math.min(grave, agudo) > 0.15 && Math.max(graveTrocado, agudoTrocado) < 0.03
  })

  await ana.murel.main(({ BrowserWindow }) =>
    BrowserWindow.getAllWindows()
      .find((janela) => janela.getTitle() === 'Um jogo')
      ?.destroy(),
  )
  await botao(ana.pagina, 'Compartilhar a tela').waitFor()
  await bia.pagina.locator('.ladrilho[data-tipo=tela]').waitFor({ state: 'detached' })
  await esperar(() => ana.murel.main(({ capturandoSom }) => !capturandoSom()))
  expect([...ana.erros, ...bia.erros]).toEqual([])
})
