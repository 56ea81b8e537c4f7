import * as v from 'valibot'
import { expect, test } from 'vitest'
import { palavra } from './limpeza.ts'

const linhas = (quantas: number) => '\n'.repeat(quantas)
const acentos = (quantos: number) => '\u0301'.repeat(quantos)

test.each([
  ['a heap of accents', `a${acentos(3000)}e`, `a${acentos(8)}e`],
  ['thousands of empty lines', `a${linhas(3000)}e`, `a${linhas(12)}e`],
  ['lines that only look filled', `a${'\n  '.repeat(1000)}e`, `a${'\n  '.repeat(11)}\ne`],
  ['a script that stacks its marks', 'བསྒྲུབས ก็ é', 'བསྒྲུབས ก็ é'],
  [
    'a drawing made of blanks',
    `${' '.repeat(300)}x\n\n${' '.repeat(300)}x`,
    `${' '.repeat(300)}x\n\n${' '.repeat(300)}x`,
  ],
])('%s', (_, escrito, visto) => {
  const limpo = v.parse(palavra, escrito)
  expect(limpo.replaceAll('\u2060', '')).toBe(visto)
  // Mentions point into the text by position.
  expect(limpo).toHaveLength(escrito.length)
})

test('a text of blanks without end is cleaned at once', () => {
  const longo = `${' '.repeat(1e5)}\n${' '.repeat(1e5)}x`
  expect(v.parse(palavra, longo)).toBe(longo)
})
