/*
 * Checks what happens to League picture requests while the Data Dragon tables are old, slow to
 * come or out of reach. `instalar` sets the hook on a fake session, with fake timers and a cache
 * folder of its own, and each test then moves the clock and counts the calls of the injected
 * `buscar`.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { iconeCampeao } from '#comum/lol/enderecos.ts'
import type { Buscar } from './dragao.ts'
import { instalarImagensLol } from './imagens.ts'

const HORA_MS = 3_600_000
const TABELAS = { versao: '1.2', porNumero: { 103: 'Ahri' }, porPasta: {}, itens: [], runas: {}, feiticos: {} }

/** Answers a function that asks for a picture, and tells where it is sent. */
function instalar(buscar: Buscar, idadeDoCacheMs?: number) {
  const pastaCache = mkdtempSync(join(tmpdir(), 'murel-'))
  vi.useFakeTimers()
  onTestFinished(() => {
    vi.useRealTimers()
    rmSync(pastaCache, { recursive: true })
  })
  // The cache must be on disk before the install, which reads it just once. Without an age there
  // is no file, and the install starts a download at once.
  if (idadeDoCacheMs !== undefined) {
    const cache = { em: Date.now() - idadeDoCacheMs, tabelas: TABELAS }
    writeFileSync(join(pastaCache, 'lol-imagens-ddragon.json'), JSON.stringify(cache))
  }
  const onBeforeRequest = vi.fn()
  instalarImagensLol({ webRequest: { onBeforeRequest }, fetch }, { pastaCache, buscar })
  const filtro = onBeforeRequest.mock.lastCall?.[1]
  return () => new Promise((responder) => filtro({ url: iconeCampeao(103), resourceType: 'image' }, responder))
}

/**
 * A download that never ends, so it stays the one in progress for the whole test.
 */
const semResposta = () => vi.fn<Buscar>(() => new Promise(() => {}))

test('old tables still translate, while one download runs', async () => {
  const buscar = semResposta()
  const pedir = instalar(buscar, 5 * HORA_MS)
  await pedir()
  expect(buscar).not.toHaveBeenCalled()

  // Five hours plus one make exactly six, the age at which tables stop being fresh. The next
  // request starts the download and the one after it finds it running.
  vi.advanceTimersByTime(HORA_MS)
  await pedir()
  expect(await pedir()).toEqual({ redirectURL: expect.stringMatching(/1\.2\/img\/champion\/Ahri\.png$/) })
  expect(buscar).toHaveBeenCalledOnce()
})

test('a picture waits five seconds for the first tables, then goes on unchanged', async () => {
  const seguiu = vi.fn()
  instalar(semResposta())().then(seguiu)
  await vi.advanceTimersByTimeAsync(4999)
  expect(seguiu).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(seguiu).toHaveBeenCalledWith({})
})

test('while the host is down every picture tries again, and the log hears of it once', async () => {
  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {})
  onTestFinished(() => aviso.mockRestore())
  const buscar = vi.fn<Buscar>().mockRejectedValue(new Error('fora do ar'))
  const pedir = instalar(buscar)
  for (let vez = 0; vez < 3; vez++) {
    // Lets the failed download settle. Otherwise the request would wait for it instead of starting
    // another.
    await vi.advanceTimersByTimeAsync(1)
    expect(await pedir()).toEqual({})
  }
  // One download from the install and one from each of the three pictures.
  expect(buscar).toHaveBeenCalledTimes(4)
  expect(aviso).toHaveBeenCalledOnce()
})
