/*
 * Checks the tile layout of a call in three ways: exact grids, exact strip positions, and bounds
 * swept over 2 to 25 tiles.
 */
import { expect, test } from 'vitest'
import { emFoco, emGrade, melhorGrade, repartir } from './gradeChamada.ts'

// Expected values are columns, rows, tile width and tile height, in the order of the result's
// properties. Zero tiles, zero width or 40 tiles in 20 × 20 must give size 0, not a negative one.
test.each([
  [1, 1000, 600, [1, 1, 1000, 562]],
  [2, 1000, 600, [1, 2, 524, 295]],
  [4, 1280, 720, [2, 2, 631, 355]],
  [5, 1280, 720, [3, 2, 420, 236]],
  [0, 1280, 720, [1, 1, 0, 0]],
  [3, 0, 720, [1, 1, 0, 0]],
  [40, 20, 20, [1, 40, 0, 0]],
])('%i tiles in %i × %i', (n, largura, altura, esperada) => {
  expect(Object.values(melhorGrade(n, largura, altura))).toEqual(esperada)
})

test.each([
  ['below a narrow stage', 600, 300, { x: 0, y: 216, largura: 600, altura: 84 }],
  ['below a tall stage', 1000, 700, { x: 0, y: 530, largura: 1000, altura: 170 }],
  ['beside a stage too low for it', 600, 150, { x: 440, y: 0, largura: 160, altura: 150 }],
  ['beside a wide stage', 1000, 500, { x: 760, y: 0, largura: 240, altura: 500 }],
])('the strip lies %s', (_, largura, altura, fita) => {
  expect(repartir({ largura, altura }).fita).toEqual(fita)
})

test('nothing leaves the stage, and the strip never touches the focused tile', () => {
  for (let n = 2; n <= 25; n++) {
    for (const area of [
      { largura: 333, altura: 190 },
      { largura: 901.5, altura: 280 },
      { largura: 700, altura: 900 },
    ]) {
      for (const { bloco, foco } of [emGrade(n, area), emFoco(n, area)]) {
        const { x, y, largura, altura } = bloco.caixa
        // The smallest of the four margins, so one check covers every side.
        expect(Math.min(x, y, area.largura - x - largura, area.altura - y - altura)).toBeGreaterThanOrEqual(0)
        if (foco) expect(x > foco.x + foco.largura || y > foco.y + foco.altura).toBe(true)
      }
    }
  }
})
