/*
 * Tests the waits of the PUBG and Fortnite cards with a clock moved by hand: how often each asks
 * for news, and when it stops asking. The parent is a mock `onMudou`, whose calls are counted.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { ConexaoFortnite } from './ConexaoFortnite.tsx'
import { ConexaoPubg } from './ConexaoPubg.tsx'

const botao = (name: string) => page.getByRole('button', { name })

beforeEach(() => {
  // Fakes the timers alone and leaves Date real, along with whatever else the page relies on to
  // render.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'setTimeout', 'clearTimeout'] })
  // Vitest runs the function returned here after each test, which gives the next one real timers
  // to start from.
  return () => void vi.useRealTimers()
})

test('a pending PUBG challenge is asked about every 45 s, and an expired one no more', async () => {
  const onMudou = vi.fn(async () => {})
  const cartao = (expirou: boolean) => (
    <ConexaoPubg ligado conta={{ apelido: 'Ana', desafio: { expira: 1, expirou } }} onMudou={onMudou} />
  )
  const tela = await mostrar(escopoDeTeste(), cartao(false))
  // 90 000 ms hold two periods of 45 000, hence two calls. The deadline of 1 is long past by the
  // clock, which shows that only `expirou` ends the asking.
  vi.advanceTimersByTime(90_000)
  expect(onMudou).toHaveBeenCalledTimes(2)

  await tela.rerender(cartao(true))
  // The count stays at 2 over the same span, so the old interval was cleared when the challenge
  // expired.
  vi.advanceTimersByTime(90_000)
  expect(onMudou).toHaveBeenCalledTimes(2)
  await expect.element(botao('Pedir de novo')).toBeVisible()
})

test('the wait for the Epic sign-in gives up after five minutes, and offers it again', async () => {
  const onMudou = vi.fn(async () => {})
  murelApp.openExternal.mockResolvedValue(true)
  const escopo = escopoDeTeste({ inicioEpic: async () => 'https://epic.exemplo/entrar' })
  await mostrar(escopo, <ConexaoFortnite ligado conta={undefined} onMudou={onMudou} />)
  await botao('Entrar com a Epic').click()
  // The interval starts only after the click's asynchronous work, so each poll moves the clock by
  // one more period until a call is seen. advanceTimersByTime returns `vi`, which is truthy, so
  // the expression yields the mock.
  await expect.poll(() => vi.advanceTimersByTime(3000) && onMudou).toHaveBeenCalled()
  await expect.element(botao('Esperando o login no navegador…')).toBeVisible()

  // Part of the wait has already gone by, so another full five minutes is sure to pass its limit.
  vi.advanceTimersByTime(300_000)
  await expect.element(botao('Entrar com a Epic')).toBeEnabled()
})
