import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { abrirBanco } from '../banco.ts'
import { criarSessoes } from './sessoes.ts'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

function entrar() {
  const banco = abrirBanco(':memory:')
  banco.fazer('INSERT INTO conta (id, nome, criada) VALUES (?, ?, ?)', 'ana', 'Ana', 0)
  const { abrir, renovar } = criarSessoes(banco, 1000)
  return { renovar: (token: string) => renovar(token).refreshToken, primeiro: abrir('ana').refreshToken }
}

test('a renewal whose answer was lost may be asked for again within a minute, and its last answer counts', () => {
  const { renovar, primeiro } = entrar()
  vi.advanceTimersByTime(3_600_000)
  renovar(primeiro)
  vi.advanceTimersByTime(50_000)
  const terceiro = renovar(primeiro)
  expect(renovar(terceiro)).not.toBe(terceiro)
  expect(() => renovar(primeiro)).toThrow('Sua sessão acabou. Entre de novo.')
})

test('a token that is used again later was stolen: however often it was repeated, the session ends', () => {
  const { renovar, primeiro } = entrar()
  renovar(primeiro)
  vi.advanceTimersByTime(50_000)
  const ultimo = renovar(primeiro)
  vi.advanceTimersByTime(11_000)
  for (const token of [primeiro, ultimo]) expect(() => renovar(token)).toThrow('Sua sessão acabou. Entre de novo.')
})
