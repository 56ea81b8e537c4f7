/*
 * Changes one part of the played machine at a time and expects one new line from foco.ps1 for each
 * change, until its parent dies.
 */
import { expect, test } from 'vitest'
import { JEITOS, rodar } from './bancada.ts'

test.each(JEITOS)('foco.ps1 tells of the key left of 1 in any layout, and of the game, through %s', async (jeito) => {
  const { linha, mudar, pai } = rodar('foco', jeito)
  expect(await linha()).toBe('0 0 0 0 0 0')
  // Parts keep their values between steps: once the layout says 220, the held 192 stops counting.
  for (const [parte, texto, dito] of [
    ['frente', 'ROB RUN\n-1920 0 0 1080', '0 1 -1920 0 0 1080'],
    ['teclado', '87 192', '1 1 -1920 0 0 1080'],
    ['leiaute', '220', '0 1 -1920 0 0 1080'],
    ['teclado', '220', '1 1 -1920 0 0 1080'],
    ['frente', 'ROB RUN - Notas\n0 0 800 600', '1 0 0 0 0 0'],
  ] as const) {
    mudar(parte, texto)
    expect(await linha()).toBe(dito)
  }
  pai.kill()
  expect(await linha()).toBeUndefined()
})
