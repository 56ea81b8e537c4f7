import { expect, test } from 'vitest'
import { limpo, textoDaFalha } from './falha.ts'

test.each([
  ["Error invoking remote method 'auth:action': Error: Código errado.", 'Código errado.'],
  ["Error invoking remote method 'cfg:save': TypeError: x", 'x'],
  ["Error invoking remote method 'cfg:save': sem espaço: Error: y", 'sem espaço: Error: y'],
  ['Código errado.', 'Código errado.'],
])('%s', (mensagem, texto) => {
  expect(textoDaFalha(new Error(mensagem))).toBe(texto)
  expect(textoDaFalha(textoDaFalha(new Error(mensagem)))).toBe(texto)
})

test.each([
  [new TypeError('Failed to fetch'), 'Não consegui chegar ao servidor.'],
  [Object.assign(new Error('signal timed out'), { name: 'TimeoutError' }), 'O servidor demorou demais para responder.'],
])('the engine’s %s is told in Portuguese', (falha, texto) => {
  expect(textoDaFalha(falha)).toBe(texto)
})

test('an empty failure gets the words that stand in for it', async () => {
  const falha = Promise.reject(new Error("Error invoking remote method 'myinstants:search': Error: "))
  await expect(limpo(falha, 'Sem resposta.')).rejects.toThrow('Sem resposta.')
})
