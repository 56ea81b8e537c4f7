import { ConnectionState, RoomEvent } from 'livekit-client'
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import { soundboardSelection, TOPICO_DO_SOUNDBOARD } from '#comum/soundboard.ts'
import { salaDeTeste } from '../../teste/sala.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import type { Api } from '../api/index.ts'
import { useFaixas } from '../navegacao/useFaixas.ts'
import { useConfig } from '../preferencias/configuracao.ts'
import { useChamada } from '../sala/estado.ts'
import { criarCache } from './cache.ts'
import { soundboardFavorites, soundboardPreferences } from './preferencias.ts'
import { FAVORITOS_DEMAIS, useFavoritos } from './useFavoritos.ts'
import { useSoundboard } from './useSoundboard.ts'

const som = (id: string | number, name = 'Som') => soundboardSelection({ id: `${id}`, name, file: `${id}.mp3` })
const sons = (n: number) => Array.from({ length: n }, (_, i) => som(i))
const assentar = () => new Promise((pronto) => setTimeout(pronto))

/** Ana in a call where every sound lasts 25 s; `inicios` has the seconds that each started one was given. */
function naChamada(api: Partial<Api> = {}) {
  const { room, chegar } = salaDeTeste()
  room.state = ConnectionState.Connected
  vi.spyOn(room, 'name', 'get').mockReturnValue('geral')
  const context = new AudioContext()
  vi.spyOn(context, 'decodeAudioData').mockResolvedValue(context.createBuffer(1, 25 * 8000, 8000))
  const start = vi.spyOn(AudioBufferSourceNode.prototype, 'start')
  onTestFinished(() => {
    start.mockRestore()
    return context.close()
  })
  const soundboardAudio = vi.fn<Api['soundboardAudio']>(async () => new ArrayBuffer(1))
  const soundboardPlay = vi.fn<Api['soundboardPlay']>(async () => ({}))
  const escopo = escopoDeTeste({ soundboardAudio, soundboardPlay, ...api })
  const chamada = escopo.store(useChamada)
  const controles = escopo.store(useSoundboard).getState
  chamada.setState({ room, mixer: { context, destination: new GainNode(context) } })

  function receber(pacote: object | string = {}, { forjado = false, topico = TOPICO_DO_SOUNDBOARD } = {}) {
    const certo = { t: 'soundboard:play', room: 'geral', id: 'p1', by: 'bia', sound: som('a') }
    const texto = typeof pacote === 'string' ? pacote : JSON.stringify({ ...certo, ...pacote })
    room.emit(RoomEvent.DataReceived, new TextEncoder().encode(texto), forjado ? chegar('bia').p : undefined, 0, topico)
  }
  const inicios = () => start.mock.calls.map(([, , duracao]) => duracao)
  return { room, chegar, chamada, controles, receber, inicios, soundboardAudio, soundboardPlay }
}

describe('a packet', () => {
  test('plays once, for 20 s at most, and from memory the next time', async () => {
    const { receber, inicios, controles, soundboardAudio } = naChamada()
    receber()
    await expect.poll(() => controles().active).toMatchObject({ id: 'a', by: 'bia', loading: false })
    receber()
    receber({ id: 'p2' })
    expect(inicios()).toEqual([20, 20])
    expect(soundboardAudio).toHaveBeenCalledOnce()
  })

  test.each([
    ['from a participant', {}, { forjado: true }],
    ['on another topic', {}, { topico: 'outro' }],
    ['for another room', { room: 'jogos' }, {}],
    ['that is too long', { enchimento: 'x'.repeat(4096) }, {}],
    ['with a long sender', { by: 'x'.repeat(101) }, {}],
    ['that climbs out of the folder', { sound: { ...som('a'), file: '../x.mp3' } }, {}],
    ['that is no JSON', '{', {}],
  ])('%s is ignored', (_, pacote, como) => {
    const { receber, controles } = naChamada()
    receber(pacote, como)
    expect(controles().active).toBeNull()
  })

  test('that is still loading never starts once the user is deafened', async () => {
    const { receber, chamada, controles, inicios } = naChamada()
    receber()
    chamada.setState({ deafened: true })
    await assentar()
    expect([controles().active, controles().error, inicios()]).toEqual([null, '', []])
  })

  test('whose download outlasts its time says so', async () => {
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    const { receber, controles } = naChamada({
      soundboardAudio: (_, signal) => new Promise((_, falhou) => signal?.addEventListener('abort', falhou)),
    })
    receber()
    await vi.advanceTimersByTimeAsync(15_000)
    expect(controles()).toMatchObject({ active: null, error: 'O efeito demorou para carregar. Tente novamente.' })
  })
})

describe('a play for everybody', () => {
  test('asks the service once and sounds nothing by itself', async () => {
    const { controles, soundboardPlay } = naChamada()
    await controles().play(som('a'))
    await controles().play(som('b'))
    expect(soundboardPlay).toHaveBeenCalledExactlyOnceWith(som('a'), 'geral', '')
    expect(controles()).toMatchObject({ busy: true, active: null })
  })

  test.each(['leaves', 'resumes its signal'])('is dropped, and frees the buttons, when the app %s', async (caso) => {
    const { room, chamada, controles, soundboardPlay } = naChamada()
    const pedido = controles().play(som('a'))
    if (caso === 'leaves') chamada.setState({ room: null })
    else room.state = ConnectionState.SignalReconnecting
    await pedido
    expect(soundboardPlay).not.toHaveBeenCalled()
    expect(controles()).toMatchObject({ busy: false, error: '' })
  })
})

test('who comes in is greeted once, for 8 s, unless they left or the room reconnected meanwhile', async () => {
  const { room, chegar, controles, inicios } = naChamada({ soundboardEntry: async (id) => ({ sound: som(id) }) })
  chegar('caio').sair()
  await assentar()
  chegar('duda')
  room.emit(RoomEvent.Reconnecting)
  await assentar()
  expect(controles().active).toBeNull()

  const { p } = chegar('bia')
  await expect.poll(() => controles().active).toMatchObject({ id: 'bia', entry: true, loading: false })
  room.emit(RoomEvent.ParticipantConnected, p)
  await assentar()
  expect(inicios()).toEqual([8])
})

test.each([
  ['nine sounds', Array(9).fill(1), [1, 2, 3, 4, 5, 6, 7, 8]],
  ['more than 16 MiB', [6, 6, 6], [1, 2]],
  ['one sound above that', [1, 20], [0]],
])('of %s the cache keeps what fits', (_, megas: number[], ficam) => {
  const cache = criarCache()
  for (const [i, mega] of megas.entries()) {
    cache.guardar(`${i}`, new AudioBuffer({ length: mega * 2 ** 17, numberOfChannels: 2, sampleRate: 48_000 }))
  }
  expect([...megas.keys()].filter((i) => cache.ler(`${i}`))).toEqual(ficam)
})

test('stored preferences and favourites are read defensively', () => {
  expect(soundboardPreferences({ volume: '9', muted: 1 })).toEqual({ volume: 40, muted: false })
  expect(soundboardPreferences({ volume: 900, muted: true })).toEqual({ volume: 100, muted: true })
  expect(soundboardFavorites([som('a'), 7, som('b'), som('a', 'Novo')])).toEqual([som('a', 'Novo'), som('b')])
  expect(soundboardFavorites([null, ...sons(250)])).toHaveLength(199)
})

test("a full list of favourites takes another only after one goes, and other accounts' lists stay", () => {
  const minha = 'https://murel.exemplo|ana'
  const { ler } = escopoDeTeste({}, { soundboardFavorites: { outra: [som('x')], [minha]: sons(200) } })
  const { toggleFavorite } = ler(useFavoritos)
  toggleFavorite(som('novo'))
  expect(ler(useFaixas).error).toBe(FAVORITOS_DEMAIS)
  toggleFavorite(som(0))
  toggleFavorite(som('novo'))
  expect(ler(useConfig).soundboardFavorites).toEqual({
    outra: [som('x')],
    [minha]: [...sons(200).slice(1), som('novo')],
  })
})
