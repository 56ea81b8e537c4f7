import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { SpotifyDesligado } from '../api/spotify.ts'
import { criarEscutaSpotify, posicaoAgora, type Spotify } from './escuta.ts'
import type { Membro } from './membros.ts'
import { seguir } from './ouvirJunto.ts'

const spotifyToken = vi.fn(async () => ({ accessToken: 't', expiresIn: 3600 }))
const servico = vi.spyOn(globalThis, 'fetch')
const passar = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  spotifyToken.mockResolvedValue({ accessToken: 't', expiresIn: 3600 })
})
afterEach(() => vi.useRealTimers())

describe('what the user listens to', () => {
  const tocando = (is_playing: boolean, item: object | null = {}) =>
    Response.json({
      is_playing,
      progress_ms: 5,
      item: item && {
        id: 'f1',
        type: 'track',
        name: 'Canção',
        artists: [{ name: 'A' }, { name: 'B' }],
        duration_ms: 9,
        ...item,
      },
    })
  const ler = () => criarEscutaSpotify({ api: { spotifyToken } })

  test('a pause shows for 15 s, and only after music', async () => {
    const escutar = ler()
    servico.mockImplementation(async () => tocando(false))
    expect(await escutar()).toBeNull()
    servico.mockImplementationOnce(async () => tocando(true))
    expect(await escutar()).toMatchObject({ trackId: 'f1', artist: 'A, B', isPlaying: true })
    expect(await escutar()).toMatchObject({ isPlaying: false })
    await passar(15_000)
    expect(await escutar()).toMatchObject({ isPlaying: false })
    await passar(1)
    expect([await escutar(), await escutar()]).toEqual([null, null])
  })

  test.each([
    ['a podcast', { type: 'episode' }, null],
    [
      'a cover from elsewhere',
      { album: { images: [{ url: 'https://i.scdn.co/image/a' }, { url: 'https://x.example/image/a' }] } },
      { cover: null },
    ],
    [
      'a cover',
      { album: { images: [{ url: 'https://i.scdn.co/image/a1' }] } },
      { cover: 'https://i.scdn.co/image/a1' },
    ],
  ])('%s', async (_, item, esperado) => {
    servico.mockImplementation(async () => tocando(true, item))
    const lido = await ler()()
    if (esperado) expect(lido).toMatchObject(esperado)
    else expect(lido).toBeNull()
  })

  test('a refused token is replaced once; a lost connection is left alone for 30 s', async () => {
    const escutar = ler()
    servico
      .mockImplementationOnce(async () => new Response('', { status: 401 }))
      .mockImplementation(async () => tocando(true))
    expect(await escutar()).not.toBeNull()
    expect(spotifyToken).toHaveBeenCalledTimes(2)

    escutar.reset(true)
    spotifyToken.mockRejectedValue(new SpotifyDesligado('Reconecte.', 404))
    await escutar()
    await escutar()
    expect(spotifyToken).toHaveBeenCalledTimes(3)
    await passar(30_000)
    await escutar()
    expect(spotifyToken).toHaveBeenCalledTimes(4)
  })

  test.each([
    [true, 0, 13_000],
    [true, 12_000, 12_000],
    [false, 0, 10_000],
  ])('playing %s with length %s it stands at %s after 3 s', (isPlaying, durationMs, posicao) => {
    const faixa = { isPlaying, durationMs, progressMs: 10_000 } as Spotify
    expect(posicaoAgora(faixa, 1, 3001)?.progressMs).toBe(posicao)
  })
})

describe('listening together', () => {
  let membro: Partial<Membro> | undefined
  let player: { status?: number; corpo?: object }
  const comandos: string[] = []
  const onFim = vi.fn()
  let parar: () => void
  const faixa = (extra: Partial<Spotify> = {}) => ({
    trackId: 'f1',
    isPlaying: true,
    progressMs: 50_000,
    durationMs: 200_000,
    ...extra,
  })

  beforeEach(() => {
    comandos.length = 0
    player = {}
    membro = { name: 'bia', online: true, spotify: faixa() as Spotify }
    servico.mockImplementation(async (url, opcoes) => {
      const { pathname, search } = new URL(String(url))
      const corpo = opcoes?.body ? JSON.parse(String(opcoes.body)) : {}
      const o = pathname.replace('/v1/me/player', '') || '/'
      comandos.push(
        [opcoes?.method, o + search, corpo.uris?.[0], corpo.position_ms].filter((x) => x !== undefined).join(' '),
      )
      return player.corpo
        ? Response.json(player.corpo, { status: player.status ?? 200 })
        : new Response(null, { status: player.status ?? 204 })
    })
  })
  afterEach(() => parar())

  const comecar = async () => {
    parar = seguir({ api: { spotifyToken, onSpotifyChange: () => () => {} }, anfitriao: () => membro as Membro, onFim })
    await passar(0)
  }

  test('follows the track, its end, a pause and a seek', async () => {
    membro = { ...membro, spotify: faixa({ progressMs: 199_900 }) as Spotify }
    await comecar()
    expect(comandos).toEqual(['PUT /play spotify:track:f1 199000'])
    membro = { ...membro, spotify: faixa({ trackId: 'f2', progressMs: 1000 }) as Spotify }
    await passar(3000)
    expect(comandos.at(-1)).toBe('PUT /play spotify:track:f2 1000')

    membro = { ...membro, spotify: faixa({ trackId: 'f2', progressMs: 90_000 }) as Spotify }
    await passar(3000)
    expect(comandos).toHaveLength(2) // a command has four seconds to take effect
    player = { corpo: { item: { id: 'f2' }, is_playing: true, progress_ms: 7000 } }
    await passar(3000)
    expect(comandos.slice(2)).toEqual(['GET /', 'PUT /seek?position_ms=93000'])

    membro = { ...membro, spotify: faixa({ trackId: 'f2', isPlaying: false }) as Spotify }
    await passar(3000)
    expect(comandos.at(-1)).toBe('PUT /pause')
  })

  test('one moment without a track is none; a second ends it, and so does going away', async () => {
    await comecar()
    membro = { ...membro, spotify: null }
    await passar(3000)
    expect(onFim).not.toHaveBeenCalled()
    await passar(3000)
    expect(onFim).toHaveBeenCalledExactlyOnceWith(null)
  })

  test.each([
    [404, {}, 'Abra o Spotify em algum aparelho e toque uma vez para ele aparecer.'],
    [403, {}, 'Ouvir junto precisa de Spotify Premium.'],
    [
      403,
      { error: { message: 'Insufficient scope' } },
      'Reconecte seu Spotify em Configurações → Conexões para autorizar o Ouvir junto.',
    ],
    [500, {}, 'O Spotify recusou o comando. Tente de novo.'],
  ])('a refusal with %s and %j ends it with words', async (status, corpo, motivo) => {
    player = { status, corpo }
    await comecar()
    expect(onFim).toHaveBeenCalledExactlyOnceWith(motivo)
  })
})
