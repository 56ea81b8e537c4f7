import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { abrirFigurantes } from '../dev/midia/ensaio/figurantes.ts'
import { botao } from './gestos.ts'
import { abrirComo, esperar, mundoDeExemplo } from './murel.ts'

const sala = (pagina: Page, id: string) => pagina.locator(`[data-voice-channel="${id}"]`)
const ladrilho = (pagina: Page, nome: string, estado = '') => pagina.locator(`.ladrilho${estado}`, { hasText: nome })

test('people are seen joining, speaking, muting, on camera, being moved and leaving', async () => {
  const { pessoas } = await mundoDeExemplo()
  const figurantes = await abrirFigurantes()
  onTestFinished(figurantes.fechar)
  const { pagina: helo } = await abrirComo(pessoas.helo)
  const { pagina: bia } = await abrirComo(pessoas.bia)

  await sala(helo, 'geral').getByRole('button').first().click()
  await helo.getByText('só você').waitFor()
  await sala(bia, 'geral').getByText('Helô Prado').waitFor()
  expect(await sala(bia, 'geral').locator('[draggable=true]').count()).toBe(0)
  await sala(bia, 'geral').getByRole('button').first().click()
  const lia = await figurantes.entrar(pessoas.lia, 'geral', { tom: 440 })
  await helo.getByText('3 na call').waitFor()

  await ladrilho(helo, 'Lia Monteiro', '[data-speaking]').waitFor()
  await lia.mutar()
  await ladrilho(helo, 'Lia Monteiro', ':not([data-speaking])').getByLabel('microfone desligado').waitFor()
  await lia.mutar(false)
  const anelDeLia = helo.locator('.mp-row', { hasText: 'Lia Monteiro' }).locator('[data-speaking]')
  await anelDeLia.waitFor()
  await lia.sair()
  const kaue = await figurantes.entrar(pessoas.kaue, 'geral', { tom: 1000 })
  await ladrilho(helo, 'Kauê Lima', '[data-speaking]').waitFor()
  expect(await anelDeLia.count()).toBe(0)
  await kaue.sair()

  const telaCheia = helo.locator('.painel-voz').getByTitle('Tela cheia (F)')
  expect(await telaCheia.isDisabled()).toBe(true)
  await botao(bia, 'Ligar a câmera').click()
  await botao(bia, 'Desligar o áudio').click()
  await esperar(() => helo.locator('.ladrilho video').evaluate((video: HTMLVideoElement) => video.videoWidth))
  await ladrilho(helo, 'Bia Tanaka').getByLabel('áudio desligado').waitFor()
  await telaCheia.click()
  await helo.getByRole('dialog', { name: 'Visualização ampliada: Bia Tanaka' }).dblclick()
  await ladrilho(helo, 'Bia Tanaka').click({ button: 'right' })
  await helo.getByText('Desativar vídeo').click()
  await botao(helo, 'Perfil de Bia Tanaka').waitFor()
  await helo.keyboard.press('Escape')

  await helo.locator(`[data-voice-user="${pessoas.bia.id}"]`).dragTo(sala(helo, 'jogos'))
  await bia.getByRole('region', { name: 'Chamada: jogos' }).waitFor()
  await helo.getByText('só você').waitFor()
  await botao(helo, 'Sair da chamada').click()
  await helo.locator('.painel-voz').waitFor({ state: 'detached' })
  expect(await helo.locator('.chamada').count()).toBe(0)
})
