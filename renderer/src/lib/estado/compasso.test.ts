import { expect, onTestFinished, test, vi } from 'vitest'
import { noCompasso } from './compasso.ts'

test('paces that began apart fall due together, and the clock stops with the last of them', () => {
  vi.useFakeTimers({ now: 0 })
  onTestFinished(() => void vi.useRealTimers())
  const vezes: string[] = []
  const seguir = (nome: string, ms: number) => noCompasso(() => vezes.push(`${nome} ${Date.now()}`), ms)

  const pararA = seguir('a', 2000)
  vi.advanceTimersByTime(700)
  const pararB = seguir('b', 4000)
  vi.advanceTimersByTime(3300)
  pararA()
  vi.advanceTimersByTime(4000)
  pararB()

  expect(vezes).toEqual(['a 2000', 'a 4000', 'b 4000', 'b 8000'])
  expect(vi.getTimerCount()).toBe(0)
})
