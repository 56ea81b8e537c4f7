import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { atalhosDe } from '../../../lib/preferencias/atalhos.ts'
import { DEFAULT_AUDIO } from '../../../lib/preferencias/audio.ts'
import { useConfig } from '../../../lib/preferencias/configuracao.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import Audio from '../Audio.tsx'

const botao = (name: string | RegExp) => page.getByRole('button', { name })
const abrir = () => mostrar(escopoDeTeste({}, { audio: { noise: 'off' } }), <Audio />)

afterEach(() => vi.restoreAllMocks())

test.each([
  ['{m>}{Shift>}{Control>}{/m}{/Control}{/Shift}', [17, 16, 77]],
  ['{a>}{b>}{c>}{d>}{e>}{/a}{/b}{/c}{/d}{/e}', [65, 66, 67, 68]],
  ['ab', [65]],
  ['{Tab}', [9]],
  ['{Enter}', [13]],
  [' ', [32]],
  ['{Shift>}{Escape}{/Shift}', [16, 27]],
  ['{Escape}a', [17, 16, 68]],
])('the recorder takes "%s" as %j', async (teclas, combo) => {
  await abrir()
  await botao(/^Ensurdecer/).click()
  await userEvent.keyboard(teclas)
  expect(atalhosDe(useConfig.getState()).ensurdecer).toEqual(combo)
  await expect.element(botao(/^Ensurdecer/)).toHaveFocus()
  await expect.element(botao(/^Ensurdecer/)).not.toHaveTextContent('Aperte')
})

test('a take outlives a change of output, but not of treatment', async () => {
  await abrir()
  await botao('Gravar teste de 8 segundos').click()
  await expect.poll(() => Number(page.getByRole('meter').element().ariaValueNow), { interval: 5 }).toBeGreaterThan(0)
  await botao('Concluir gravação').click()
  const gravacao = page.getByLabelText('Ouvir teste de voz')
  await expect.element(gravacao).toBeInTheDocument()

  await page.getByLabelText('Fone / alto-falante').selectOptions('Fake Audio Output 1')
  await expect.element(gravacao).toBeInTheDocument()
  await page.getByRole('switch', { name: 'Ganho automático' }).click()
  await expect.element(gravacao).not.toBeInTheDocument()
  expect(useConfig.getState().audio).toEqual({
    ...DEFAULT_AUDIO,
    noise: 'off',
    gain: false,
    outputId: expect.any(String),
  })
})

test('a test that is refused says so; one that is cancelled says nothing', async () => {
  const capturar = vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockRejectedValue(new Error('Permission denied'))
  await abrir()
  await botao('Gravar teste de 8 segundos').click()
  await expect.element(page.getByRole('alert')).toHaveTextContent('Não consegui testar o microfone: Permission denied')

  capturar.mockReturnValue(new Promise(() => {}))
  await botao('Gravar teste de 8 segundos').click()
  await botao('Cancelar teste').click()
  await expect.element(botao('Gravar teste de 8 segundos')).toHaveFocus()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})
