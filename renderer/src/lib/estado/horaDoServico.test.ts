import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { acertarRelogio, horaDoServico } from './horaDoServico.ts'

const HORA_MS = 3_600_000
const INICIO = Date.UTC(2026, 5, 1)

beforeEach(() => void vi.useFakeTimers({ now: INICIO }))
afterEach(() => void vi.useRealTimers())

/** An answer that the service gave after `ida` ms, and that took `volta` ms more; answers how far off the time is then. */
function ouvir(erroDaMaquina: number, ida: number, volta: number) {
  const pediuEm = Date.now()
  vi.setSystemTime(pediuEm + ida + volta)
  acertarRelogio(pediuEm + ida - erroDaMaquina, pediuEm)
  return horaDoServico() - (Date.now() - erroDaMaquina)
}

test('a slow answer moves neither a clock that is right nor what a quick one has told', () => {
  expect(ouvir(0, 3000, 10)).toBe(0)
  expect(ouvir(3 * HORA_MS, 3000, 10)).toBe(1495)
  expect(ouvir(3 * HORA_MS, 20, 20)).toBe(0)
  expect(ouvir(3 * HORA_MS, 3000, 10)).toBe(0)
  expect(ouvir(0, 20, 20)).toBe(0)
})
