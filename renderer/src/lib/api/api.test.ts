import { afterEach, beforeEach, expect, test, vi } from 'vitest'

const ponte = {
  chatCredential: vi.fn(async () => 'chave'),
  authAccess: vi.fn(async (_base: string, forcar = false) => ({ accessToken: forcar ? 'novo' : 'velho' })),
  authAction: vi.fn(async () => ({ ticket: 't' })),
}
vi.mock('../../ponte.ts', () => ({ murelApp: ponte }))

const { createApi } = await import('./index.ts')
const { fixo, macia, operar, texto, calada } = await import('./operacoes.ts')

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
const cabecalhos = (vez = 0) => new Headers(servico.mock.calls[vez]?.[1]?.headers)

test('a refused token is renewed once for all, and each call asked once more', async () => {
  const api = criar()
  await vi.waitFor(() => expect(ponte.authAccess).toHaveBeenCalledTimes(1))
  ponte.authAccess.mockClear()
  respostas = [401, 401, 200, 200].map((status) => new Response('{}', { status }))
  const duas = await Promise.all([api.authed('/a'), api.authed('/b')])
  expect(duas.map(({ status }) => status)).toEqual([200, 200])
  expect(ponte.authAccess.mock.calls.filter(([, forcar]) => forcar)).toHaveLength(1)

  respostas = [401, 401].map((status) => new Response('{}', { status }))
  expect((await api.authed('/c')).status).toBe(401)
  expect(servico).toHaveBeenCalledTimes(6)
})

test.each([
  ['/message/gifs/config', 'chave'],
  ['/message?x=1', 'chave'],
  ['/history', 'chave'],
  ['/messages', null],
  ['/presence', null],
])('%s carries the chat key: %s', async (caminho, chave) => {
  await criar().authed(caminho)
  expect([cabecalhos().get('x-murel-chat-key'), cabecalhos().get('authorization')]).toEqual([chave, 'Bearer velho'])
})

test('without its key the chat fails in plain words, and the rest goes on', async () => {
  ponte.chatCredential.mockRejectedValue(new Error('x'))
  const api = criar()
  await expect(api.authed('/history')).rejects.toThrow('Não consegui carregar sua identificação do chat.')
  expect(servico).not.toHaveBeenCalled()
  expect((await api.authed('/presence')).ok).toBe(true)
})

test.each([
  ['a/../../auth/me?x', '/media/a%2F..%2F..%2Fauth%2Fme%3Fx'],
  ['..', undefined],
  ['.', undefined],
  ['', undefined],
])('media %s is asked for at %s', async (id, caminho) => {
  const pedido = criar().mediaBlob(id)
  if (caminho) await pedido
  else await expect(pedido).rejects.toThrow('mídia indisponível')
  expect(servico.mock.calls.map(([url]) => url)).toEqual(caminho ? [BASE + caminho] : [])
})

test('media that is not there says so with its status', async () => {
  respostas = [new Response('', { status: 404 })]
  await expect(criar().mediaBlob('x')).rejects.toMatchObject({ message: 'mídia indisponível', status: 404 })
})

const boa = () => Response.json({ url: 'x', error: 'ignorado' })
const recusada = () => Response.json({ error: 'Do serviço.' }, { status: 400 })
const html = () => new Response('<p>', { status: 502 })
const torta = () => new Response('<p>')

test.each([
  ['texto', [{ url: 'x', error: 'ignorado' }, 'Do serviço.', 'Reserva.', {}]],
  ['fixo', [{ url: 'x', error: 'ignorado' }, 'Reserva.', 'Reserva.', expect.stringContaining('JSON')]],
  ['macia', [{ url: 'x', error: 'ignorado' }, { url: null }, { url: null }, { url: null }]],
  ['calada', [undefined, undefined, undefined, undefined]],
] as const)('the rule "%s" on a success, a refusal, a page and a broken success', async (regra, esperado) => {
  const { authed } = criar()
  const linhas = {
    texto: texto('GET /x', 'Reserva.'),
    fixo: fixo('GET /x', 'Reserva.'),
    macia: macia('GET /x', { url: null }),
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

test('the time of a call runs while it waits for its token, and then nothing is sent', async () => {
  const { authed } = criar()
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
