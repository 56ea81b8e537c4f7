import { expect, test, vi } from 'vitest'
import { criarSomDoComputador } from './som.ts'

const aoOuvir = () => {}
const avisos = () => vi.spyOn(console, 'warn').mockImplementation(() => {})

test('without the addon there is no sound, and it is looked for once', () => {
  const aviso = avisos()
  const { iniciarCaptura, pararCaptura } = criarSomDoComputador()
  expect([iniciarCaptura(1, aoOuvir), iniciarCaptura(1, aoOuvir)]).toEqual([false, false])
  pararCaptura()
  expect(aviso).toHaveBeenCalledTimes(1)
  expect(aviso.mock.calls[0]?.[0]).toBe('[audio] captura nativa indisponível:')
})

test.each([
  ['starts', { disponivel: true, start: () => true }, true],
  ['is refused', { disponivel: true, start: () => false }, false],
  ['is not there on this Windows', { disponivel: false, start: () => true }, false],
  [
    'breaks',
    {
      disponivel: true,
      start() {
        throw new Error('sem dispositivo')
      },
    },
    false,
  ],
])('the capture %s', (_, addon, comecou) => {
  avisos()
  const stop = vi.fn(() => {
    throw new Error('nada a parar')
  })
  const { iniciarCaptura, pararCaptura } = criarSomDoComputador(() => ({ ...addon, stop }))
  expect(iniciarCaptura(7, aoOuvir)).toBe(comecou)
  pararCaptura()
  expect(stop).toHaveBeenCalled()
})
