/*
 * Checks the search for bars, the cutting out of digits and the reading of amounts, on small drawn
 * pictures and plain texts, with no screen or script involved. Each string given to figura is a
 * column, read from top to bottom.
 */
import { expect, test } from 'vitest'
import { acharBarras } from './barras.ts'
import { lerValor, prepararDigitos } from './digitos.ts'

/** A picture from its columns: "#" is the notice's green, which is ink too. */
function figura(colunas: string[]) {
  // The longest column sets the height; what shorter ones leave open stays black.
  const [w, h] = [colunas.length, Math.max(...colunas.map(({ length }) => length))]
  const bgra = new Uint8Array(4 * w * h)
  colunas.forEach((coluna, x) => {
    for (const { index } of coluna.matchAll(/#/g)) bgra.set([120, 250, 110, 255], 4 * (index * w + x))
  })
  return [bgra, w, h] as const
}

/**
 * Three columns of ten rows would pass the proportion of 2.5, so only maxLargura turns them down.
 */
const LIMITES = { minAltura: 5, maxAltura: 12, maxLargura: 2 }
const linhasDas = (colunas: string[]) => acharBarras(...figura(colunas), LIMITES).map(({ y0, y1 }) => `${y0}-${y1}`)

test.each([
  ['a gap of one pixel', ['.###.###.'], ['1-7']],
  ['a gap of two', ['#####..#####'], ['0-4', '7-11']],
  ['columns that overlap', ['#####', '..#####'], ['0-6']],
  ['the upper one first', ['.......#####', '', '#####'], ['0-4', '7-11']],
  ['too short', ['####'], []],
  ['too tall', ['#############'], []],
  ['too wide', ['##########', '##########', '##########'], []],
])('bars: %s', (_, colunas, barras) => expect(linhasDas(colunas)).toEqual(barras))

test('the shortest bar is found wherever it stands', () => {
  for (let y = 0; y < 14; y++) {
    expect(linhasDas([`${'.'.repeat(y)}#.#.#`])).toEqual([`${y}-${y + 4}`])
    // The lone pixel on top is too short to count, but it shifts the rows looked at from 0, 6, 12
    // to 0, 7, 13.
    expect(linhasDas([`#${'.'.repeat(y + 2)}#.#.#`])).toEqual([`${y + 3}-${y + 7}`])
  }
})

test('the digits are what follows the bar, the plus and the dollar sign', () => {
  const sinais = ['#####', '', '', '', '.###', '', '#####']
  expect(prepararDigitos(...figura(sinais))).toBeNull()
  const digitos = prepararDigitos(...figura([...sinais, '', '.##', '', '..##']))
  // The digits span columns 8 to 10 and rows 1 to 3, so each side is 3 plus two margins of 40.
  expect(digitos).toMatchObject({ width: 83, height: 83, letras: 2 })
  // Four pixels of ink, each with three colour bytes at zero; alpha stays at 255.
  expect(digitos?.bgra.filter((byte) => !byte)).toHaveLength(4 * 3)
})

test.each([
  ['+ $ 12.500', 12_500],
  ['12 500', 12_500],
  ['1,234.567.', 1_234_567],
  ['7', 7],
  ['1.2345', null],
  ['12,50', null],
  ['0', null],
  ['60.000.000', null],
  ['', null],
])('the text %j is %j', (texto, valor) => expect(lerValor(texto)).toBe(valor))
