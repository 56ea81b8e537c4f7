import { expect, test } from 'vitest'
import { todos } from '#comum/loja/catalogo.ts'
import { custoDaCasa, faltaParaKrisp, porcentoDaMeta, quantasVendas, vendasParaPagar } from './custos.ts'

test('each item pays the house in whole sales, rounded up', () => {
  expect([custoDaCasa(), custoDaCasa('qualidade')]).toEqual([722, 3164])
  expect(todos.map((item) => vendasParaPagar(item))).toEqual([58, 30, 10, 64, 168, 119, 119, 58, 59, 36, 1411, 200])
})

test('an item that leaves nothing has no count', () => {
  expect(quantasVendas({ id: 'x', nome: 'X', preco: 1, custo: 2, resumo: '', inclui: [] }, 'hoje')).toBe('—')
})

test.each([
  [15, 0, 3149],
  [1582, 50, 1582],
  [5000, 100, 0],
])('a revenue of %d is %d percent of the goal, with %d missing', (receita, porcento, falta) => {
  expect([porcentoDaMeta(receita), faltaParaKrisp(receita)]).toEqual([porcento, falta])
})
