import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { insistir } from './insistir.ts'
import { FalhaDaApi } from './operacoes.ts'

beforeEach(() => {
  vi.useFakeTimers({ now: 0 })
  onTestFinished(() => void vi.useRealTimers())
})

test('what is needed is asked for ever more gently until it comes, and then never again', async () => {
  const vezes: number[] = []
  const veio = insistir(async () => {
    vezes.push(Date.now() / 1000)
    if (vezes.length === 1) throw new FalhaDaApi('Estamos reiniciando.', 503)
    if (vezes.length < 6) throw new TypeError('Failed to fetch')
    return 'veio'
  })
  await vi.advanceTimersByTimeAsync(600_000)
  expect(await veio).toBe('veio')
  expect(vezes).toEqual([0, 2, 7, 22, 52, 82])
})

test('neither a refusal nor an end is followed by another question', async () => {
  const acabou = new AbortController()
  const pedir = vi.fn(async () => Promise.reject(new TypeError('Failed to fetch')))
  const desistiu = expect(insistir(pedir, acabou.signal)).rejects.toBe('fim')
  await vi.advanceTimersByTimeAsync(1000)
  acabou.abort('fim')
  await desistiu
  await expect(insistir(() => Promise.reject(new FalhaDaApi('Não é seu.', 403)))).rejects.toThrow('Não é seu.')
  expect([pedir.mock.calls.length, vi.getTimerCount()]).toEqual([1, 0])
})
