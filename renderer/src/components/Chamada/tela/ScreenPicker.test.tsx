import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import type { ScreenSource } from '#comum/tipos/captura.ts'
import { aquecerTelas } from '../../../lib/chamada/tela/fontes.ts'
import { murelApp } from '../../../teste/ponte.ts'
import ScreenPicker from './ScreenPicker.tsx'

const janela = (id: number, name = `Janela ${id}`): ScreenSource => ({
  id: `window:${id}`,
  kind: 'window',
  name,
  thumbnail: '',
})
const botao = (name: string) => page.getByRole('button', { name, exact: true })

async function abrir() {
  const acoes = { onPick: vi.fn(), onClose: vi.fn() }
  await render(<ScreenPicker {...acoes} />)
  return acoes
}

test('among 200 windows with long names, one is picked with its sound and quality in the smallest window', async () => {
  await page.viewport(720, 520)
  const comprido = 'comprido'.repeat(40)
  murelApp.listScreens.mockResolvedValue([janela(0, comprido), ...Array.from({ length: 199 }, (_, i) => janela(i + 1))])
  const { onPick } = await abrir()
  await expect.element(botao('Fechar')).toHaveFocus()
  await expect.element(botao('Compartilhar')).toBeDisabled()

  await botao(comprido).click()
  await botao('Janela 199').click()
  await page.getByLabelText('Resolução máxima').selectOptions('1440')
  await page.getByRole('radio', { name: /^120 FPS/ }).click()
  await page.getByRole('checkbox').click()
  await expect.element(page.getByText('1440p · até 120 FPS')).toBeVisible()
  await expect.element(botao('Compartilhar')).toBeInViewport({ ratio: 1 })
  expect(page.getByRole('button', { pressed: true }).elements()).toHaveLength(1)
  await botao('Compartilhar').click()
  expect(onPick).toHaveBeenCalledExactlyOnceWith('window:199', true, { fps: 120, maxHeight: 1440 })
})

test('a warmed list shows at once, and a source that the fresh one lacks can’t be shared', async () => {
  const fresca = Promise.withResolvers<ScreenSource[]>()
  murelApp.listScreens.mockResolvedValueOnce([janela(1, 'Um jogo')]).mockReturnValueOnce(fresca.promise)
  aquecerTelas()
  await expect.poll(() => murelApp.listScreens).toHaveResolved()
  const { onClose } = await abrir()
  await botao('Um jogo').click()
  await expect.element(botao('Compartilhar')).toBeEnabled()

  fresca.reject(new Error('sem lista'))
  await expect.element(page.getByText('Nenhuma fonte encontrada.')).toBeVisible()
  await expect.element(botao('Compartilhar')).toBeDisabled()
  murelApp.listScreens.mockResolvedValue([janela(2, 'Um jogo aberto depois')])
  await expect.element(botao('Um jogo aberto depois')).toBeVisible()
  await userEvent.keyboard('{Escape}')
  expect(onClose).toHaveBeenCalledOnce()
})
