/*
 * Runs the wait for a browser authorisation on fake timers, with a faked API and a `focus` event
 * in place of the user's return. `esperando` brings the link to the point where the wait has
 * begun; each test then moves the clock or ends the wait, and reads the state.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { murelApp } from '../../teste/ponte.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { criarAutorizacao } from './autorizacao.ts'
import { PLATAFORMAS } from './plataformas.ts'

/**
 * `iniciar` has to come before `vincular`, which starts no wait while the link isn't in view.
 */
async function esperando() {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  murelApp.openExternal.mockResolvedValue(true)
  const spotifyStatus = vi.fn(async () => ({ enabled: true, linked: false }))
  const { api } = escopoDeTeste({
    spotifyStatus,
    spotifyLoginUrl: async () => 'https://accounts.spotify.com/authorize',
  })
  const autorizacao = criarAutorizacao(api, PLATAFORMAS.spotify)
  const parar = autorizacao.iniciar()
  onTestFinished(parar)
  await autorizacao.vincular()
  return { spotifyStatus, parar, estado: autorizacao.estado.getState }
}

test('coming back too early ends the wait, and a link that lands soon after still shows', async () => {
  const { spotifyStatus, estado } = await esperando()
  window.dispatchEvent(new Event('focus'))
  // Exactly the grace after a return, and less than the 2500 ms between checks, so it is the
  // return that ends the wait.
  await vi.advanceTimersByTimeAsync(1500)
  expect(estado()).toMatchObject({ esperando: false, aviso: expect.stringMatching(/^Não recebemos/) })
  spotifyStatus.mockResolvedValue({ enabled: true, linked: true })
  await vi.advanceTimersByTimeAsync(5000)
  expect(estado()).toMatchObject({ status: { linked: true }, aviso: expect.stringMatching(/^Spotify vinculado/) })
})

test('the wait gives up after ten minutes', async () => {
  const { estado } = await esperando()
  await vi.advanceTimersByTimeAsync(600_000)
  expect(estado()).toMatchObject({ esperando: false, aviso: expect.stringMatching(/não foi confirmada/) })
})

test('leaving the tab during the wait leaves no timer and no listener', async () => {
  const { spotifyStatus, parar } = await esperando()
  parar()
  // Forgets the read that `iniciar` made, so that only a later one would count.
  spotifyStatus.mockClear()
  window.dispatchEvent(new Event('focus'))
  expect(vi.getTimerCount()).toBe(0)
  expect(spotifyStatus).not.toHaveBeenCalled()
})
