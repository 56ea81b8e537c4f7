import { expect, test } from 'vitest'
import { FAIXAS, vizinhosPorFaixa } from './vizinhos.ts'

const ALTURA = 480
/** A panel with a button in it, two chips side by side, and a panel far below. */
const BLOCOS = [
  { y: 100, h: 90 },
  { y: 110, h: 20 },
  { y: 200, h: 24 },
  { y: 200, h: 24 },
  { y: 400, h: 40 },
]

test.each([
  ['the cover', 20, [0, 0]],
  ['the reach above a panel', 93, [0, 1]],
  ['a panel below its button', 160, [0, 1]],
  ['the gap between two rows', 195, [0, 4]],
  ['the reach below a row', 231, [2, 4]],
  ['the bare body', 300, [0, 0]],
  ['the last block', 420, [4, 5]],
])('the strip at %s lists the blocks that may be painted there', (_, y, esperados) => {
  const faixa = Math.floor((FAIXAS * y) / ALTURA)
  expect([...vizinhosPorFaixa(BLOCOS, ALTURA, 8).subarray(4 * faixa, 4 * faixa + 2)]).toEqual(esperados)
})
