import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'

const ponte = {
  chatCredential: vi.fn(async () => 'chave'),
  authAccess: vi.fn(async (_base: string, forcar = false) => ({ accessToken: forcar ? 'novo' : 'velho' })),
  authAction: vi.fn(async () => ({ ticket: 't' })),
}
vi.mock('../../ponte.ts', () => ({ murelApp: ponte }))
const moverArquivo = vi.fn((...pedido: Parameters<typeof fetch>) => fetch(...pedido))
vi.mock('./moverArquivo.ts', () => ({ moverArquivo }))

const { createApi } = await import('./index.ts')
const { criarEstrada } = await import('./estrada.ts')
const { fixo, macia, operar, rota, texto, calada } = await import('./operacoes.ts')

const BASE = 'https://servico.example'
let respostas: Response[] = []
const servico = vi.spyOn(globalThis, 'fetch')

beforeEach(() => {
  vi.clearAllMocks()
  respostas = []
  servico.mockImplementation(async (_, opcoes) => {
    opcoes?.signal?.throwIfAborted()
    return respostas.shift() ?? Response.json({})
  })
})
afterEach(() => ponte.chatCredential.mockResolvedValue('chave'))

const criar = () => createApi({ tokenUrl: BASE, name: 'ana' })
const estrada = () => criarEstrada(BASE)
const cabecalhos = (vez = 0) => new Headers(servico.mock.calls[vez]?.[1]?.headers)

test('a refused token is renewed once for all, and each call asked once more', async () => {
  const api = estrada()
  await vi.waitFor(() => expect(ponte.authAccess).toHaveBeenCalledTimes(1), 60_000)
  ponte.authAccess.mockClear()
  respostas = [401, 401, 200, 200].map((status) => new Response('{}', { status }))
  const duas = await Promise.all([api.authed('/a'), api.authed('/b')])
  expect(duas.map(({ status }) => status)).toEqual([200, 200])
  expect(ponte.authAccess.mock.calls.filter(([, forcar]) => forcar)).toHaveLength(1)

  respostas = [401, 401].map((status) => new Response('{}', { status }))
  expect((await api.authed('/c')).status).toBe(401)
  expect(servico).toHaveBeenCalledTimes(6)
})

test('calls made in one go ask for the token once, and a later one asks again', async () => {
  const { authed } = estrada()
  ponte.authAccess.mockClear()
  await Promise.all([authed('/a'), authed('/b')])
  await authed('/c')
  expect(ponte.authAccess).toHaveBeenCalledTimes(2)
})

test('a polled reply is read again only when its text is another', async () => {
  const api = criar()
  respostas = [['ana'], ['ana'], ['bia']].map((users) => Response.json({ users }))
  const [primeira, igual, outra] = [await api.presence(), await api.presence(), await api.presence()]
  expect(igual).toBe(primeira)
  expect(outra).toEqual({ users: ['bia'] })
})

const CARGO = { name: 'a', color: '#a78bfa', permissions: [] }

test('a refusal that comes late does not spoil another call’s second try, which would read as Spotify unlinked', async () => {
  let valido = 0
  ponte.authAccess.mockImplementation(async (_, forcar) => ({ accessToken: String(forcar ? ++valido : valido) }))
  onTestFinished(() => void ponte.authAccess.mockReset())
  /** The service answers when the test says, and knows only its newest token. */
  const fila: (() => void)[] = []
  servico.mockImplementation(async (_, opcoes) => {
    await new Promise<void>((responder) => fila.push(responder))
    const aceito = new Headers(opcoes?.headers).get('authorization') === `Bearer ${valido}`
    return Response.json({ accessToken: 'spotify' }, { status: aceito ? 200 : 401 })
  })
  const responder = async (qual: number, pedidos: number) => {
    await vi.waitFor(() => expect(fila).toHaveLength(pedidos), 60_000)
    fila[qual]?.()
  }
  const api = criar()
  const token = api.spotifyToken()
  api.presence()
  await vi.waitFor(() => expect(fila).toHaveLength(2), 60_000)
  valido++
  await responder(0, 2)
  await responder(1, 3)
  await responder(2, 4)
  expect(await token).toMatchObject({ accessToken: 'spotify' })
})

test.each([
  ['/message/gifs/config', 'chave'],
  ['/message?x=1', 'chave'],
  ['/history', 'chave'],
  ['/messages', null],
  ['/presence', null],
])('%s carries the chat key: %s', async (caminho, chave) => {
  await estrada().authed(caminho)
  expect([cabecalhos().get('x-murel-chat-key'), cabecalhos().get('authorization')]).toEqual([chave, 'Bearer velho'])
})

test('without its key the chat fails in plain words until it can be read, and the rest goes on', async () => {
  ponte.chatCredential.mockRejectedValue(new Error('x'))
  const api = estrada()
  await expect(api.authed('/history')).rejects.toThrow('Não consegui carregar sua identificação do chat.')
  expect(servico).not.toHaveBeenCalled()
  expect((await api.authed('/presence')).ok).toBe(true)
  ponte.chatCredential.mockResolvedValue('chave')
  expect((await api.authed('/history')).ok).toBe(true)
})

test.each([
  ['a/../../auth/me?x', '/media/a%2F..%2F..%2Fauth%2Fme%3Fx'],
  ['..', undefined],
  ['.', undefined],
  ['', undefined],
])('media %s is asked for at %s', async (id, caminho) => {
  const pedido = criar().mediaBlob(id)
  if (caminho) await pedido
  else await expect(pedido).rejects.toThrow('Endereço inválido.')
  // Not by `fetch` alone, which would wait for ever for a line that went dead.
  expect(moverArquivo.mock.calls.map(([url]) => url)).toEqual(caminho ? [BASE + caminho] : [])
})

test('a server’s picture comes as a file, and is removed without waiting for any', async () => {
  const { imagemServidor, removerImagemServidor } = criar()
  await imagemServidor('clube', 'icone')
  await removerImagemServidor('clube', 'icone')
  expect(moverArquivo).toHaveBeenCalledTimes(1)
  expect(servico).toHaveBeenCalledTimes(2)
})

test('media that is not there says so with its status', async () => {
  respostas = [new Response('', { status: 404 })]
  await expect(criar().mediaBlob('x')).rejects.toMatchObject({ message: 'mídia indisponível', status: 404 })
})

const boa = () => Response.json({ url: 'x', error: 'ignorado' })
const recusada = () => Response.json({ error: 'Do serviço.' }, { status: 400 })
const html = () => new Response('<p>', { status: 502 })
const torta = () => new Response('<p>')
const paginaDaRede = () =>
  new Response('\n<!doctype html>', { headers: { 'content-type': 'text/html; charset=utf-8' } })

test.each([
  ['texto', [{ url: 'x', error: 'ignorado' }, 'Do serviço.', 'Reserva.', {}]],
  ['fixo', [{ url: 'x', error: 'ignorado' }, 'Reserva.', 'Reserva.', expect.stringContaining('JSON')]],
  ['macia', [{ url: 'x', error: 'ignorado' }, { url: null }, { url: null }, { url: null }]],
  ['calada', [undefined, undefined, undefined, undefined]],
] as const)('the rule "%s" on a success, a refusal, a page and a broken success', async (regra, esperado) => {
  const { authed } = estrada()
  const linhas = {
    texto: texto('GET /x', 'Reserva.'),
    fixo: fixo('GET /x', 'Reserva.'),
    macia: macia<[]>('GET /x', { url: null }),
    calada: calada('GET /x'),
  }
  const pedir = operar(authed, linhas[regra] as ReturnType<typeof texto>)
  const obtido: unknown[] = []
  for (const resposta of [boa(), recusada(), html(), torta()]) {
    respostas = [resposta]
    obtido.push(await pedir().catch((erro: Error) => erro.message))
  }
  expect(obtido).toEqual(esperado)
})

const DUVIDA = 'Pode ter dado certo: confira antes de repetir.'
const cortada = () => new Response(new ReadableStream({ start: (fluxo) => fluxo.error(new Error('cortada')) }))

test.each<[string, () => Response, (api: ReturnType<typeof criar>) => Promise<unknown>, string]>([
  ['a message whose answer is cut', cortada, (api) => api.sendMessage('geral', 'oi', 'c1'), DUVIDA],
  ['Spotify’s state, cut', cortada, (api) => api.spotifyStatus(), 'Failed to fetch'],
  ['an upload whose answer is cut', cortada, (api) => api.upload('geral', arquivo(1)), DUVIDA],
  ['a boost that a gateway gave up on', html, (api) => api.lojaAlocarImpulso('s1'), DUVIDA],
  ['a friend request that a gateway gave up on', html, (api) => api.pedirAmizade('bia'), `agora. ${DUVIDA}`],
  ['a call that a gateway didn’t let ring', html, (api) => api.ligar('c1'), 'Tente de novo.'],
  ['an entry sound that is a page', torta, (api) => api.soundboardEntry('bia'), 'JSON'],
  ['a way into a call that is a page', torta, (api) => api.roomToken('geral'), 'JSON'],
  ['a friend request that a network answers with its own page', paginaDaRede, (api) => api.apagarPedido('bia'), 'HTML'],
  ['a refused attachment', recusada, (api) => api.anexoDaDenuncia('d1'), 'Do serviço.'],
])('%s fails', async (_, resposta, chamar, falha) => {
  respostas = [resposta()]
  await expect(chamar(criar())).rejects.toThrow(falha)
})

test('an entry sound that the service leaves out is the usual one', async () => {
  respostas = [Response.json({})]
  expect(await criar().soundboardEntry('bia')).toEqual({ sound: null })
})

test('the time of a call runs while it waits for its token, and then nothing is sent', async () => {
  const { authed } = estrada()
  const enviar = operar(
    authed,
    texto(['POST', (id: string) => `/x/${id}`], 'Reserva.', { corpo: (id) => ({ id }), espera: 10 }),
  )
  ponte.authAccess.mockImplementationOnce(() => new Promise((r) => setTimeout(r, 60, { accessToken: 'tarde' })))
  await expect(enviar('1')).rejects.toThrow()
  await enviar('2')
  expect(servico.mock.calls.map(([url, opcoes]) => [url, opcoes?.method, opcoes?.body]).at(-1)).toEqual([
    `${BASE}/x/2`,
    'POST',
    '{"id":"2"}',
  ])
})

test('whoever gives a call up ends it before its time is over', async () => {
  const { authed } = estrada()
  const pedir = operar(
    authed,
    texto('GET /x', 'Reserva.', { espera: 60_000, sinal: () => AbortSignal.abort('desisti') }),
  )
  await expect(pedir()).rejects.toBe('desisti')
})

test('what is sent and forgotten doesn’t fail either where its path is refused', async () => {
  const { authed } = estrada()
  await operar(authed, calada(['POST', (id: string) => rota`/x/${id}`]))('..')
  expect(servico).not.toHaveBeenCalled()
})

test.each<[string, (api: ReturnType<typeof criar>) => Promise<unknown>]>([
  ['an order', (api) => api.lojaCheckout()],
  ['a payment’s confirmation', (api) => api.lojaConfirmarCheckout('p1')],
  ['a question about a payment', (api) => api.lojaStatusCheckout('p1')],
  ['the shop’s own state', (api) => api.lojaEstado()],
  ['what names no limit of its own', (api) => api.gcStatus()],
])('a stalled connection ends %s, behind which the app waits', async (_, chamar) => {
  const acabou = new DOMException('', 'TimeoutError')
  const relogio = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort(acabou))
  onTestFinished(() => relogio.mockRestore())
  await expect(chamar(criar())).rejects.toBe(acabou)
})

const arquivo = (tamanho: number, nome = 'a.png', tipo = 'image/png') =>
  new File([new Uint8Array(tamanho)], nome, { type: tipo })

/** What each call sends: method and path, then the body where there is one. */
test.each<[string, (api: ReturnType<typeof criar>) => Promise<unknown>, string, string?]>([
  [
    'a history page with its last 200 known ids',
    (api) =>
      api.history(
        'geral',
        5,
        Array.from({ length: 250 }, (_, i) => `${i}`),
        'm1',
      ),
    `GET /history?room=geral&limit=40&before=5&beforeId=m1&known=${Array.from({ length: 200 }, (_, i) => i + 50).join('%2C')}`,
  ],
  ['a first history page', (api) => api.history('geral', undefined, [], 'm1'), 'GET /history?room=geral&limit=40'],
  [
    'a heartbeat with only its own fields',
    (api) => api.heartbeat({ bio: 'oi', senha: 'x', spotify: null }),
    'POST /presence',
    '{"roblox":null,"squad":null,"bio":"oi","spotify":null}',
  ],
  [
    'a mute in the usual room',
    (api) => api.moderate('bia', 'voice', true),
    'POST /moderate',
    '{"target":"bia","kind":"voice","muted":true,"room":"geral"}',
  ],
  [
    'a nameless upload without a size',
    (api) => api.upload('geral', arquivo(1, '', ''), 0, 0),
    'POST /upload?room=geral&name=arquivo&mime=application%2Foctet-stream',
  ],
  [
    'a GIF under its name',
    (api) => api.sendGif('geral', { id: 'g1', name: 'Gato' }),
    'POST /message/gif',
    '{"room":"geral","provider":"giphy","id":"g1","name":"Gato"}',
  ],
  ['the shop of no server', (api) => api.lojaEstado(null), 'GET /loja/estado'],
  ['an entry sound outside a call', (api) => api.soundboardEntry('bia', ''), 'GET /soundboard/entry/bia'],
  ['a friend by tag', (api) => api.pedirAmizade('bia#1'), 'POST /amigos/pedido', '{"etiqueta":"bia#1"}'],
  ['a friend by account', (api) => api.pedirAmizade('bia'), 'POST /amigos/pedido', '{"conta":"bia"}'],
  ['a group without a name', (api) => api.criarGrupo(['bia'], ''), 'POST /conversas/grupo', '{"membros":["bia"]}'],
  ['a channel of the official server', (api) => api.channelCatalog('murel'), 'GET /channels'],
  [
    'a channel of another server',
    (api) => api.createChannel({ kind: 'text', name: 'a' }, 's1'),
    'POST /channels?server=s1',
    '{"kind":"text","name":"a","server":"s1"}',
  ],
  ['a new role', (api) => api.saveRole(undefined, CARGO), 'POST /roles', JSON.stringify(CARGO)],
  ['a changed role', (api) => api.saveRole('r1', CARGO), 'PATCH /roles/r1', JSON.stringify(CARGO)],
  ['a search of servers', (api) => api.descobrir(), 'GET /discover?q='],
  ['an invite with a slash in it', (api) => api.entrarConvite('a/b#c'), 'POST /convites/a%2Fb%23c/entrar', '{}'],
  ['a server’s end', (api) => api.excluirServidor('s1', 'Nome'), 'DELETE /servers/s1', '{"confirmar":"Nome"}'],
  ['goals without a lane', (api) => api.lolMetas({ campeaoId: 1 }), 'GET /lol/metas'],
  ['the last match’s analysis', (api) => api.lolAnalisar(), 'POST /lol/analise', '{"gameId":null}'],
  [
    'a boost without an id',
    (api) => api.lojaAlocarImpulso('s1'),
    'POST /loja/impulsos/alocar',
    '{"serverId":"s1","impulsoId":null}',
  ],
])('sends %s', async (_, chamar, pedido, corpo) => {
  // The answer is an empty record, which some can't do with.
  await chamar(criar()).catch(() => {})
  const [url, opcoes] = servico.mock.calls[0] ?? []
  expect(`${opcoes?.method ?? 'GET'} ${String(url).slice(BASE.length)}`).toBe(pedido)
  if (corpo !== undefined) expect(opcoes?.body).toBe(corpo)
})

test('files too large never leave', async () => {
  const api = criar()
  await expect(api.upload('geral', arquivo(52_428_801))).rejects.toThrow('O limite é 50 MB por arquivo.')
  await expect(api.enviarImagemServidor('s1', 'capa', arquivo(4_194_305))).rejects.toThrow('A imagem tem até 4 MB.')
  expect(servico).not.toHaveBeenCalled()
})

test('the link to Spotify tells its changes once, and when it has to be made again', async () => {
  const api = criar()
  const ouvir = vi.fn()
  const parar = api.onSpotifyChange(ouvir)
  respostas = [Response.json({ linked: true }), Response.json({ linked: true }), Response.json({})]
  await api.spotifyStatus()
  await api.spotifyStatus()
  await api.spotifyUnlink()
  expect(ouvir.mock.calls).toEqual([[true], [false]])
  parar()
  respostas = [new Response('', { status: 404 })]
  await expect(api.spotifyToken()).rejects.toMatchObject({ message: 'Spotify indisponível.', precisaReconectar: true })
  respostas = [new Response('', { status: 500 })]
  await expect(api.spotifyToken()).rejects.not.toHaveProperty('precisaReconectar')
})

test.each([
  ['https://www.epicgames.com/id/login', true],
  ['https://www.epicgames.com.evil.example/', false],
])('the sign-in with Epic opens at %s: %s', async (url, abre) => {
  respostas = [Response.json({ url })]
  const inicio = criar().inicioEpic()
  if (abre) expect(await inicio).toBe(url)
  else await expect(inicio).rejects.toThrow('Não consegui abrir o login da Epic.')
})

test('release notes that have not changed say only that', async () => {
  respostas = [new Response(null, { status: 304 }), Response.json({ notas: [] }, { headers: { etag: 'b' } })]
  const api = criar()
  expect(await api.novidades('a')).toEqual({ naoMudou: true })
  expect(cabecalhos().get('if-none-match')).toBe('a')
  expect(await api.novidades()).toMatchObject({ notas: [], etag: 'b' })
})
