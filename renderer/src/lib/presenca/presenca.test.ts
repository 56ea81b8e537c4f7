import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import type { Api } from '../api/index.ts'

const ponte = {
  lolStatus: vi.fn(),
  cs2Aberto: vi.fn(),
  valorantAberto: vi.fn(),
  valorantLocal: vi.fn(),
  jogoDetectado: vi.fn(),
  saveConfig: vi.fn(),
}
vi.mock('../../ponte.ts', () => ({ murelApp: ponte }))
const { criarPresenca } = await import('./laco.ts')
const { perfilParaAdotar } = await import('./adotar.ts')
const { criarAproveitamento, criarMescla } = await import('./membros.ts')
const { definirSquad, meuSquad } = await import('./squad.ts')
const { salvar } = await import('../preferencias/carga.ts')
const { acertarRelogio } = await import('../estado/horaDoServico.ts')

const api = {
  heartbeat: vi.fn(async (_: Record<string, unknown>): Promise<unknown> => ({})),
  presence: vi.fn(async (): Promise<unknown> => ({ users: [] })),
  riotElos: vi.fn(async () => ({})),
  valorantSincronizar: vi.fn(async () => ({})),
  onSpotifyChange: vi.fn((_: (linked: boolean) => void) => () => {}),
  spotifyStatus: vi.fn(async () => ({ enabled: true, linked: true })),
  spotifyToken: vi.fn((): Promise<object> => Promise.reject(new Error('sem Spotify'))),
}
const saidas = { onUsers: vi.fn(), onElos: vi.fn(), onConquistas: vi.fn(), onPerfilDoServidor: vi.fn() }
let parar: (() => void)[] = []

beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  for (const pedido of Object.values(ponte)) pedido.mockReset().mockResolvedValue(null)
  api.heartbeat.mockResolvedValue({})
  api.spotifyToken.mockRejectedValue(new Error('sem Spotify'))
})
afterEach(() => {
  for (const p of parar) p()
  parar = []
  vi.useRealTimers()
})

const passar = (ms: number) => vi.advanceTimersByTimeAsync(ms)
let perfil = {}
function comecar(inicial = {}) {
  perfil = inicial
  const presenca = criarPresenca(api as unknown as Api, { perfil: () => perfil, sala: () => null, ...saidas })
  parar.push(presenca.parar)
  presenca.mudou()
  return presenca
}
const ultimo = () => api.heartbeat.mock.calls.at(-1)?.[0]

test('an offer that a clock three hours ahead calls over holds once the service has told the time', () => {
  const noServico = Date.now() - 3 * 3_600_000
  localStorage.setItem('murel:squad', JSON.stringify({ jogo: 'cs2', recado: null, ate: noServico + 60_000 }))
  expect(meuSquad()).toBeNull()
  acertarRelogio(noServico, Date.now())
  expect(meuSquad()).toMatchObject({ jogo: 'cs2' })
  acertarRelogio(Date.now(), Date.now())
  expect([meuSquad(), localStorage.getItem('murel:squad')]).toEqual([null, null])
})

describe('presence', () => {
  test('is said at once, every 20 s, and when the company sought changes', async () => {
    comecar({ bio: 'oi' })
    await passar(0)
    expect(ultimo()).toMatchObject({
      bio: 'oi',
      avatar: null,
      steamId: null,
      presenca: 'disponivel',
      voice: null,
      squad: null,
    })
    const antes = api.heartbeat.mock.calls.length
    await passar(19_000)
    expect(api.heartbeat).toHaveBeenCalledTimes(antes)
    await passar(1000)
    expect(api.heartbeat).toHaveBeenCalledTimes(antes + 1)
    definirSquad({ jogo: 'cs2', recado: '', ate: Date.now() + 30_000 })
    await passar(0)
    expect(ultimo()?.['squad']).toMatchObject({ jogo: 'cs2', recado: null })
    await passar(40_000)
    expect(ultimo()?.['squad']).toBeNull()
  })

  test('tells only what the file has, or a killed program would bring the older text back', async () => {
    const presenca = comecar({ status: 'velho' })
    await passar(0)
    const gravado = Promise.withResolvers<null>()
    ponte.saveConfig.mockReturnValueOnce(gravado.promise)
    salvar({ status: 'novo' })
    perfil = { status: 'novo' }
    presenca.mudou()
    await passar(1000)
    expect(ultimo()).toMatchObject({ status: 'velho' })
    gravado.resolve(null)
    await passar(0)
    expect(ultimo()).toMatchObject({ status: 'novo' })
  })

  /** The next pulls take this long, in turn; a negative time ends in a failure. */
  function demorar(...tempos: number[]) {
    onTestFinished(() => void api.presence.mockReset().mockResolvedValue({ users: [] }))
    for (const ms of tempos) {
      const resposta = ms > 0 ? { users: [] } : null
      api.presence.mockImplementationOnce(() => new Promise((pronto) => setTimeout(pronto, Math.abs(ms), resposta)))
    }
  }

  test.each([
    ['', [4000], 20],
    [', even if it is too slow for every other pull', [20_000, -30_000], 5],
  ])('leaves a slow line to the rest for most of the time%s', async (_, tempos, vezes) => {
    demorar(...Array(40).fill(tempos).flat())
    comecar()
    await passar(50_000)
    api.presence.mockClear()
    await passar(160_000)
    expect(api.presence.mock.calls.length).toBeLessThan(vezes)
  })

  test('asks at the old pace after a cut, and after a sleep in the middle of two pulls running', async () => {
    comecar()
    await passar(10_000)
    demorar(20_000)
    await passar(24_000)
    api.presence.mockClear()
    await passar(10_000)
    expect(api.presence.mock.calls.length).toBeGreaterThan(3)

    let dormiu = 0
    const { now } = performance
    const relogio = vi.spyOn(performance, 'now').mockImplementation(() => now.call(performance) + dormiu)
    onTestFinished(() => relogio.mockRestore())
    for (let sono = 0; sono < 2; sono++) {
      api.presence.mockImplementationOnce(async () => {
        dormiu += 5 * 3_600_000
        return { users: [] }
      })
    }
    await passar(100_000)
    api.presence.mockClear()
    await passar(10_000)
    expect(api.presence.mock.calls.length).toBeGreaterThan(3)
  })

  test('listening together, which asks for everybody too, leaves no rest behind', async () => {
    api.presence.mockImplementation(() => new Promise((pronto) => setTimeout(pronto, 300, { users: [] })))
    onTestFinished(() => void api.presence.mockReset().mockResolvedValue({ users: [] }))
    comecar()
    // Each second one is under way when the loop would ask.
    await passar(900)
    for (let vez = 0; vez < 100; vez++) {
      await passar(3000)
      window.dispatchEvent(new Event('murel:presence-refresh'))
    }
    api.presence.mockClear()
    await passar(20_000)
    expect(api.presence.mock.calls.length).toBeGreaterThan(8)
  })

  test('outlives a music service that never answers', async () => {
    api.spotifyToken.mockReturnValue(new Promise(() => {}))
    comecar()
    await passar(60_000)
    expect(api.heartbeat.mock.calls.length).toBeGreaterThanOrEqual(4)
  })

  test('has the music from its first beat on, though that the link exists is news', async () => {
    let saber = (_: boolean) => {}
    api.onSpotifyChange.mockImplementationOnce((ouvir) => {
      saber = ouvir
      return () => {}
    })
    api.spotifyStatus.mockImplementationOnce(async () => {
      await null
      saber(true)
      return { enabled: true, linked: true }
    })
    api.spotifyToken.mockResolvedValue({ accessToken: 't', expiresIn: 3600 })
    const item = { id: 'f1', type: 'track', name: 'Canção' }
    const spotify = vi
      .spyOn(globalThis, 'fetch')
      .mockImplementation(async () => Response.json({ is_playing: true, item }))
    comecar()
    await passar(0)
    expect(ultimo()).toMatchObject({ spotify: { trackId: 'f1' } })
    spotify.mockRestore()
  })

  test('heartbeats never overlap, and pulls collapse into one more', async () => {
    const lento = Promise.withResolvers<unknown>()
    api.heartbeat.mockReturnValueOnce(lento.promise)
    comecar()
    expect(api.presence).toHaveBeenCalledTimes(1)
    await passar(2500)
    expect(api.heartbeat).toHaveBeenCalledTimes(1)
    lento.resolve({})
    await passar(0)

    const lenta = Promise.withResolvers<unknown>()
    api.presence.mockClear().mockReturnValueOnce(lenta.promise)
    for (let i = 0; i < 4; i++) window.dispatchEvent(new Event('murel:presence-refresh'))
    lenta.resolve({ users: [] })
    await passar(0)
    expect(api.presence).toHaveBeenCalledTimes(2)
  })

  test('an answer to an older profile undoes nothing', async () => {
    const lenta = Promise.withResolvers<unknown>()
    const presenca = comecar({ bio: 'oi' })
    await passar(0)
    api.heartbeat.mockReturnValueOnce(lenta.promise)
    presenca.mudou()
    await passar(0)
    perfil = { bio: 'oi, gente' }
    lenta.resolve({ perfil: { bio: 'olá' } })
    await passar(0)
    expect(saidas.onPerfilDoServidor).not.toHaveBeenCalled()
    api.heartbeat.mockResolvedValue({ perfil: { bio: 'de outro aparelho' } })
    await passar(20_000)
    expect(saidas.onPerfilDoServidor).toHaveBeenCalledWith({ bio: 'de outro aparelho' })
  })

  test('an ended run changes nothing more', async () => {
    const lenta = Promise.withResolvers<unknown>()
    api.presence.mockReturnValue(lenta.promise)
    comecar()
    await passar(0)
    for (const p of parar) p()
    api.heartbeat.mockClear()
    lenta.resolve({ users: [{ name: 'bia' }] })
    await passar(60_000)
    expect([saidas.onUsers.mock.calls.length, api.heartbeat.mock.calls.length]).toEqual([0, 0])
  })
})

test.each([
  [
    'League before the others',
    { lolStatus: { texto: 'Escolhendo campeão' }, cs2Aberto: true },
    'Escolhendo campeão',
    'lol',
  ],
  ['Counter-Strike', { cs2Aberto: true }, 'Jogando Counter-Strike 2', 'cs2'],
  [
    'what is played beside a forgotten League client',
    { lolStatus: { texto: 'No lobby do LoL', semPartida: true }, jogoDetectado: { id: 'robrun', nome: 'ROB RUN' } },
    'Jogando ROB RUN',
    'robrun',
  ],
  ['League’s lobby', { lolStatus: { texto: 'No lobby do LoL', semPartida: true } }, 'No lobby do LoL', 'lol'],
  [
    'a Roblox world by its name',
    { jogoDetectado: { id: 'roblox', nome: 'Roblox', roblox: { nome: 'Torre', placeId: '1' } } },
    'Jogando Torre no Roblox',
    'roblox',
  ],
  ['another game', { jogoDetectado: { id: 'robrun', nome: 'ROB RUN' } }, 'Jogando ROB RUN', 'robrun'],
  ['nothing', {}, null, null],
])('the activity is %s', async (_, leitores, jogo, jogoId) => {
  for (const [nome, valor] of Object.entries(leitores)) ponte[nome as keyof typeof ponte].mockResolvedValue(valor)
  comecar()
  await passar(0)
  expect(ultimo()).toMatchObject({ jogo, jogoId })
})

test('a League client that is silent for one heartbeat still plays, unless another game does', async () => {
  ponte.lolStatus.mockResolvedValue({ texto: 'Jogando de Ahri' })
  comecar()
  await passar(0)
  ponte.lolStatus.mockResolvedValue(null)
  await passar(20_000)
  expect(ultimo()).toMatchObject({ jogo: 'Jogando de Ahri', jogoId: 'lol' })
  await passar(20_000)
  expect(ultimo()).toMatchObject({ jogo: null, jogoId: null })

  ponte.lolStatus.mockResolvedValueOnce({ texto: 'No lobby do LoL' })
  await passar(20_000)
  ponte.cs2Aberto.mockResolvedValue(true)
  await passar(20_000)
  expect(ultimo()).toMatchObject({ jogoId: 'cs2' })
})

test('a League request that fails leaves the Roblox server as it was', async () => {
  const roblox = { nome: 'Torre', placeId: '1' }
  ponte.jogoDetectado.mockResolvedValue({ id: 'roblox', nome: 'Roblox', roblox })
  comecar()
  await passar(0)
  ponte.lolStatus.mockRejectedValue(new Error('sem resposta'))
  await passar(20_000)
  expect(ultimo()).toMatchObject({ jogo: null, roblox })
})

test('VALORANT’s local profile is sent on every ten minutes at most', async () => {
  ponte.valorantAberto.mockResolvedValue(true)
  ponte.valorantLocal.mockResolvedValue({ disponivel: true, perfil: {} })
  comecar()
  await passar(25 * 60_000)
  expect(api.valorantSincronizar).toHaveBeenCalledTimes(3)
})

test.each<[string, object, object | undefined, object | null]>([
  ['a new bio', { bio: 'a' }, { bio: ' b ' }, { bio: 'b' }],
  ['spaces alone', { bio: 'a' }, { bio: ' a ' }, null],
  ['a missing photo', { avatar: 'x' }, { avatar: '' }, null],
  ['a removed style', { nomeEstilo: { fonte: 'coroa' } }, { nomeEstilo: null }, { nomeEstilo: {} }],
  ['a status without end', { status: 'a' }, { status: 'b'.repeat(20_000) }, { status: 'b'.repeat(60) }],
  ['no profile at all', { bio: 'a' }, undefined, null],
])('from another device comes %s', (_, enviado, doServico, adotado) => {
  expect(perfilParaAdotar(enviado as never, doServico as never)).toEqual(adotado)
})

describe('the member list', () => {
  const participante = (identity: string, metadata?: object) => ({
    identity,
    name: `Nome de ${identity}`,
    metadata: metadata && JSON.stringify(metadata),
    isScreenShareEnabled: false,
  })
  const contexto = (extra: object = {}) => ({
    me: 'ana',
    sala: null,
    naCall: new Map(),
    elos: {},
    ...extra,
  })

  test.each<[string, object, object, object]>([
    [
      'is known by a name, never by an account',
      { name: 'x1' },
      {},
      { exibicao: 'Alguém', online: false, presenca: 'offline' },
    ],
    [
      'in the call counts as online, with what they say there',
      { name: 'bia', avatar: 'a', presenca: 'offline' },
      { sala: 'geral', naCall: new Map([['bia', participante('bia', { a: 'b', s: 'oi' })]]) },
      { online: true, presenca: 'disponivel', voice: 'geral', avatar: 'b', status: 'oi' },
    ],
    [
      'whom the service still places in the user’s call has left it',
      { name: 'bia', online: true, voice: 'geral' },
      { sala: 'geral' },
      { voice: null },
    ],
    ['listens', { name: 'bia', spotify: { name: 'Canção' } }, {}, { atividade: 'Escutando Canção' }],
  ])('somebody who %s', (_, user, extra, esperado) => {
    expect(criarMescla()([user as never], contexto(extra))[0]).toMatchObject(esperado)
  })

  test('also has those who are in the call before presence knows them', () => {
    const naCall = new Map([['bia', participante('bia')]])
    expect(criarMescla()([], contexto({ sala: 'geral', naCall }))).toMatchObject([
      { name: 'bia', exibicao: 'Nome de bia', online: true, voice: 'geral' },
    ])
  })

  test('drops what is wrong in an entry and keeps the rest', () => {
    const users = criarAproveitamento()([
      null,
      { nome: 'Sem conta' },
      {
        name: 'bia',
        nome: 'Bia',
        voice: 7,
        cor: 'url(x)',
        spotify: { name: {} },
        roblox: { placeId: '1', nome: {} },
        selos: [{ tipo: 'gc', nivel: 3 }, { tipo: 'xadrez' }, 4],
        valorant: { tier: 'GOLD', estatisticas: { partidas: 2, kd: null } },
        aoVivo: { plataforma: 'twitch', url: 'https://www.twitch.tv.example.org/bia' },
      },
    ])
    expect(criarMescla()(users, contexto())).toMatchObject([
      {
        exibicao: 'Bia',
        voice: null,
        cor: undefined,
        spotify: undefined,
        roblox: { placeId: '1', nome: undefined },
        selos: [{ tipo: 'gc', nivel: 3 }],
        valorant: { tier: 'GOLD', estatisticas: { partidas: 2, kd: undefined } },
        aoVivo: undefined,
      },
    ])
  })

  test('somebody’s record without end keeps nobody else from being read', () => {
    const [aproveitar, niveis] = [criarAproveitamento(), 50_000]
    const ver = (status: string) => {
      const semFim = JSON.parse(`${'{"a":'.repeat(niveis)}1${'}'.repeat(niveis)}`)
      return aproveitar([
        { name: 'bia', efeitoOpcoes: semFim },
        { name: 'caio', status },
      ])
    }
    ver('oi')
    expect(ver('volto já')).toMatchObject([{ name: 'bia' }, { status: 'volto já' }])
  })

  test('keeps the records, and itself, while nothing changed', () => {
    const [aproveitar, mesclar] = [criarAproveitamento(), criarMescla()]
    const ver = (...users: object[]) => mesclar(aproveitar(structuredClone(users) as never), contexto())
    const antes = ver({ name: 'bia', online: true }, { name: 'caio', online: true })
    expect(ver({ name: 'bia', online: true }, { name: 'caio', online: true })).toBe(antes)
    const depois = ver({ name: 'bia', online: true }, { name: 'caio', online: false })
    expect([depois[0] === antes[0], depois[1] === antes[1]]).toEqual([true, false])
  })
})
