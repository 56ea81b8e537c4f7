import { expect, test } from 'vitest'
import { abrirMurel } from './murel.ts'

test('opens its own page in its own window', async () => {
  const murel = await abrirMurel()
  const pagina = await murel.pagina()
  expect(await pagina.title()).toBe('Murel')
  expect(await pagina.evaluate(() => window.murelApp.version())).toBe('0.1.0')
})
