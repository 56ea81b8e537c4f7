import { expect, onTestFinished, test, vi } from 'vitest'
import { contextoQueDorme } from './contextoQueDorme.ts'

const ACORDADO_MS = 20_000

test('a context sleeps once nobody has asked for it for a while, and wakes for the next sound', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const pedir = contextoQueDorme(ACORDADO_MS)
  const contexto = pedir()
  const suspender = vi.spyOn(contexto, 'suspend')
  onTestFinished(() => {
    vi.useRealTimers()
    return contexto.close()
  })
  async function chegarA(estado: AudioContextState) {
    while (contexto.state !== estado) await new Promise((mudou) => contexto.addEventListener('statechange', mudou))
  }

  await chegarA('running')
  vi.advanceTimersByTime(ACORDADO_MS - 1)
  expect(pedir()).toBe(contexto)
  vi.advanceTimersByTime(ACORDADO_MS - 1)
  expect(suspender).not.toHaveBeenCalled()

  vi.advanceTimersByTime(1)
  await chegarA('suspended')
  pedir()
  await chegarA('running')
})
