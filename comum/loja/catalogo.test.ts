import { expect, test } from 'vitest'
import { economiaAnual, item, PLANOS, secao, todos } from './catalogo.ts'
import { emCentavos, reais } from './dinheiro.ts'

test.each([
  [0, '0,00'],
  [149.9 / 12, '12,49'],
  [249.9 / 12, '20,83'],
  [1234.5, '1.234,50'],
])('%d reais are written %s', (valor, escrito) => {
  expect(reais(valor)).toBe(`R$\u00a0${escrito}`)
})

test('twelve items with an id each, of which the plans are cheaper by the year', () => {
  expect(new Set(todos.map(({ id }) => id)).size).toBe(12)
  expect([item('nada'), secao('nada')]).toEqual([undefined, undefined])
  expect(secao('planos')?.itens.map(({ id }) => id)).toEqual(PLANOS)
  expect(todos.map(economiaAnual).map(emCentavos).filter(Boolean)).toEqual([2890, 10890, 29890])
})
