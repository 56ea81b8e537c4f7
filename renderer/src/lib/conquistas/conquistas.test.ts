/*
 * Pins the Portuguese wording of requirements, shares and numerals, with the dot for thousands and
 * the comma for decimals.
 */
import { expect, test } from 'vitest'
import { emFrase } from '#comum/emFrase.ts'
import type { Parte } from '#comum/tipos/conquistas.ts'
import { quantoFalta, quantosTem, romano, rotuloDaParte } from './textos.ts'

test.each<[Parte, string, string, string | null]>([
  [
    { chave: 'jogo', atual: 12, alvo: 1050, unidade: 'h', rotulo: 'de CS2' },
    '12 / 1.050h de CS2',
    '1.050h de CS2',
    'jogar mais 1.038h de CS2',
  ],
  [
    { chave: 'gc_top', alvo: 1000 },
    'fora do ranking · Top 1.000 da GC',
    'Top 1.000 da GC',
    'entrar no Top 1.000 da GC',
  ],
  [{ chave: 'nova', atual: 3, alvo: 3, rotulo: 'vitórias' }, '3 / 3 vitórias', '3 vitórias', null],
])('a requirement in words: %o', (parte, andando, feita, falta) => {
  // One requirement read three ways: as it stands, once met, and as what is left. `quantoFalta`
  // goes by the amounts and not by `ok`: 1050 - 12 leaves 1.038h, and 3 of 3 leaves null.
  expect([rotuloDaParte(parte), rotuloDaParte({ ...parte, ok: true }), quantoFalta(parte)]).toEqual([
    andando,
    feita,
    falta,
  ])
})

test('shares, numerals and lists', () => {
  expect([0.05, 3.456, 12.6, null].map(quantosTem)).toEqual(['menos de 0,1%', '3,5%', '13%', ''])
  expect([0, 9, 14].map(romano)).toEqual(['', 'IX', 'XIV'])
  expect(emFrase(['a', 'b', 'c'])).toBe('a, b e c')
})
