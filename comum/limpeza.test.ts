import * as v from 'valibot'
import { expect, test } from 'vitest'
import { cheio, escritoAte, finito, listaDe, palavra, talvez } from './limpeza.ts'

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

test('a text of nothing but blanks is cleaned at once', () => {
  const longo = `${' '.repeat(4998)}\n${' '.repeat(5000)}x`
  expect(v.parse(palavra, longo)).toBe(longo)
})

test.each([
  ['a text that others wrote', escritoAte(60), 'a'.repeat(20_000), 'a'.repeat(60)],
  ['an emoji that would be cut through', escritoAte(4), 'aaa👍🏽', 'aaa'],
  ['accents without end', escritoAte(60), `a${acentos(2000)}`, `a${acentos(8)}${'\u2060'.repeat(51)}`],
  ['a text that fits', escritoAte(4), 'aa👍', 'aa👍'],
  ['an id, which is none once it is cut', talvez(cheio), 'a'.repeat(20_000), undefined],
  ['a number that takes a line', talvez(finito), -1e308, undefined],
  ['a list', v.pipe(listaDe(finito), v.length(2000)), Array(10_000).fill(1), Array(2000).fill(1)],
])('%s has a largest size', (_, forma: v.GenericSchema, escrito, lido) => {
  expect(v.parse(forma, escrito)).toEqual(lido)
})
