import { expect, test } from 'vitest'
import { comMono, JEITOS, rodar } from './bancada.ts'

test.each(JEITOS)('foco.ps1 tells of the key left of 1 in any layout, and of the game, through %s', async (jeito) => {
  const { linha, mudar, pai } = rodar('foco', jeito)
  expect(await linha()).toBe('0 0 0 0 0 0')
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

test.runIf(comMono)('foco.ps1 tells edges in the coordinates of scaled displays', async () => {
  const { linha, mudar } = rodar('foco', 'its own C#')
  await linha()
  mudar('monitores', ['3840 0 5760 1080 100', '0 0 3840 2160 150', '-2560 720 0 2160 200'].join('\n'))
  for (const [pixels, dito] of [
    ['0 0 3840 2160', '0 0 2560 1440'],
    ['300 150 2220 1230', '200 100 1480 820'],
    ['3840 0 5760 1080', '2560 0 4480 1080'],
    ['-2560 720 0 2160', '-1280 720 0 1440'],
  ]) {
    mudar('frente', `RobRun\n${pixels}`)
    expect(await linha()).toBe(`0 1 ${dito}`)
  }
})
