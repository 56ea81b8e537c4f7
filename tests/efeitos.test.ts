import { expect, test } from 'vitest'
import { compartilhar } from './gestos.ts'
import { abrirComo, mundoDeExemplo } from './murel.ts'

test('a member’s effect plays behind their row while the pointer is on it', async () => {
  const { pessoas } = await mundoDeExemplo()
  const { pagina, erros } = await abrirComo(pessoas.ana, { config: { tema: 'dark' } })
  const faixa = pagina.locator('.mp-fx')
  const pintada = () =>
    faixa.locator('canvas').evaluate((tela: HTMLCanvasElement) => {
      const pixel = tela.getContext('2d')?.getImageData(0.7 * tela.width, tela.height / 2, 1, 1)
      return Boolean(pixel?.data[3])
    })

  for (const efeito of ['tempestade-oni', 'gatos-goticos']) {
    const linha = pagina.locator(`.mp-row[data-efeito=${efeito}]`)
    await linha.hover()
    const { y = 0 } = (await linha.boundingBox()) ?? {}
    await expect.poll(async () => (await faixa.boundingBox())?.y).toBeCloseTo(y, -0.3)
    await expect.poll(pintada).toBe(true)
  }
  await pagina.locator('.mp-row:not([data-efeito])').first().hover()
  await expect.poll(pintada).toBe(false)
  expect(erros).toEqual([])
})

test('friends’ cards play on the GPU, and as their 2D twins while the user shares a screen', async () => {
  const { pessoas } = await mundoDeExemplo()
  await pessoas.duda.aparecer({ efeito: 'ouro-liquido' })
  await pessoas.enzo.aparecer({ efeito: 'purple-hellfire' })
  const { pagina, erros } = await abrirComo(pessoas.ana, { config: { tema: 'dark' } })
  pagina.on('console', (linha) => linha.text().startsWith('[fx]') && erros.push(linha.text()))

  // Asking a canvas for its kind of context would give it one.
  await pagina.evaluate(() => {
    HTMLCanvasElement.prototype.getContext = new Proxy(HTMLCanvasElement.prototype.getContext, {
      apply(abrir, tela: HTMLCanvasElement, pedido) {
        tela.dataset['contexto'] ??= pedido[0]
        return Reflect.apply(abrir, tela, pedido)
      },
    })
  })
  const camadas = async () => ({
    naGpu: (await pagina.locator('.fx-tela[data-contexto=webgl2]').count()) > 0,
    pintadas: await pagina
      .locator('.fx-tela[data-contexto="2d"]')
      .evaluateAll((telas: HTMLCanvasElement[]) =>
        telas.some((tela) => tela.getContext('2d')?.getImageData(0, 0, tela.width, tela.height).data.some(Boolean)),
      ),
  })
  async function verOsCartoes(esperado: { naGpu: boolean }) {
    for (const efeito of ['ouro-liquido', 'purple-hellfire']) {
      await pagina.locator(`.mp-row[data-efeito=${efeito}]`).click()
      await expect.poll(camadas).toEqual({ ...esperado, pintadas: true })
      await pagina.keyboard.press('Escape')
      await pagina.locator('.uc-popup').waitFor({ state: 'detached' })
    }
  }

  await verOsCartoes({ naGpu: true })
  await pagina.locator('[data-voice-channel="geral"] button').first().click()
  await compartilhar(pagina, 'Tela inteira')
  await pagina.getByRole('button', { name: 'Parar de compartilhar a tela', exact: true }).waitFor()
  await verOsCartoes({ naGpu: false })
  expect(erros).toEqual([])
})
