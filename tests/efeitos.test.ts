import { expect, test } from 'vitest'
import { abrirComo, mundoDeExemplo } from './murel.ts'

const ESPERA = { timeout: 60_000 }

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
    await expect.poll(async () => (await faixa.boundingBox())?.y, ESPERA).toBeCloseTo(y, -0.3)
    await expect.poll(pintada, ESPERA).toBe(true)
  }
  await pagina.locator('.mp-row:not([data-efeito])').first().hover()
  await expect.poll(pintada, ESPERA).toBe(false)
  expect(erros).toEqual([])
})
