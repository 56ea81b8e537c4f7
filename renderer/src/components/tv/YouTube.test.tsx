import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { useTv } from '../../lib/tv/useTv.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import { LinkDoYouTube } from './YouTube.tsx'

test('a link stays in its field until the room plays it', async () => {
  const escopo = escopoDeTeste()
  const tocarParaTodos = vi.fn(() => true)
  const { setState } = escopo.store(useTv)
  setState({ tocarParaTodos })
  await mostrar(escopo, <LinkDoYouTube />)
  const campo = page.getByRole('textbox')
  await campo.fill('https://youtu.be/abcdefghijk')
  await userEvent.keyboard('{Enter}')
  expect(tocarParaTodos).toHaveBeenCalledWith('abcdefghijk')
  setState({ state: { videoId: 'outrovideo0' } })
  await expect.element(campo).toHaveValue('https://youtu.be/abcdefghijk')
  setState({ state: { videoId: 'abcdefghijk' } })
  await expect.element(campo).toHaveValue('')
})
