import { afterEach, expect, test, vi } from 'vitest'
import { cdp, page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { Cenario } from './Cenario.tsx'

const devtools = cdp() as unknown as { send(pedido: string, opcoes: object): Promise<void> }
const menosMovimento = (value: 'reduce' | '') =>
  devtools.send('Emulation.setEmulatedMedia', { features: [{ name: 'prefers-reduced-motion', value }] })

/** Of the scene and of the brand. */
const tocando = () => Array.from(document.querySelectorAll('video'), (filme) => !filme.paused && filme.currentTime > 0)

afterEach(() => menosMovimento(''))

test('its films run while the window is seen, and stay pictures for who asked for less motion', async () => {
  vi.spyOn(document, 'hasFocus').mockReturnValue(true)
  const oculto = vi.spyOn(document, 'hidden', 'get').mockReturnValue(false)
  const mudarVista = (valor: boolean) => {
    oculto.mockReturnValue(valor)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  mudarVista(false)
  await render(<Cenario>conta</Cenario>)
  await expect.poll(tocando).toEqual([true, true])
  mudarVista(true)
  await expect.poll(tocando).toEqual([false, false])
  mudarVista(false)
  await expect.poll(tocando).toEqual([true, true])

  await menosMovimento('reduce')
  await expect.poll(tocando).toEqual([])
  await expect.element(page.getByRole('img', { name: 'MUREL' })).toBeVisible()
  await menosMovimento('')
  await expect.poll(tocando).toEqual([true, true])
})
