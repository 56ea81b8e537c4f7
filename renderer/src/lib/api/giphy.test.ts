import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createGiphyClient } from './giphy.ts'

const servico = vi.spyOn(globalThis, 'fetch')
const getConfig = vi.fn(async (): Promise<{ apiKey?: string }> => ({ apiKey: 'k' }))

const item = (id: string, extra: object = {}) => ({
  id,
  images: { original: { url: `https://media1.giphy.com/${id}.gif`, width: '480', height: 'x' } },
  ...extra,
})
const lista = (data: unknown, pagination?: object) => Response.json({ meta: { status: 200 }, data, pagination })
const pedidos = () =>
  servico.mock.calls.map(([url]) => {
    const { pathname, searchParams } = new URL(String(url))
    return { caminho: pathname, ...Object.fromEntries(searchParams) }
  })

beforeEach(() => {
  vi.clearAllMocks()
  getConfig.mockResolvedValue({ apiKey: 'k' })
  servico.mockImplementation(async (url) => {
    const ids = new URL(String(url)).searchParams.get('ids')
    return lista(
      ids
        ? ids
            .split(',')
            .filter((id) => id !== 'sumido')
            .map((id) => item(id))
        : [],
    )
  })
})
afterEach(() => vi.useRealTimers())

test('GIFs of one turn are looked up 50 at a time, each once', async () => {
  const gifs = createGiphyClient(getConfig)
  const ids = Array.from({ length: 120 }, (_, i) => `g${i}`)
  const todos = await Promise.all([...ids, 'g0'].map((id) => gifs.get(id)))
  expect(todos).toHaveLength(121)
  expect(pedidos().map((p) => 'ids' in p && String(p.ids).split(',').length)).toEqual([50, 50, 20])
  expect(getConfig).toHaveBeenCalledTimes(1)
  expect(todos[0]).toMatchObject({ name: 'GIF', w: 480, h: 200, sourceUrl: 'https://giphy.com/gifs/g0' })
})

test('a GIF that is gone fails alone', async () => {
  const gifs = createGiphyClient(getConfig)
  const [um, outro, torto] = await Promise.allSettled([gifs.get('a1'), gifs.get('sumido'), gifs.get('../x')])
  expect(um?.status).toBe('fulfilled')
  expect(outro).toMatchObject({ reason: { message: 'Este GIF não está mais disponível.' } })
  expect(torto).toMatchObject({ reason: { message: 'GIF inválido.' } })
})

test.each([
  ['gato', 0, { caminho: '/v1/gifs/search', q: 'gato', lang: 'pt', offset: '0' }],
  ['   ', 10_000, { caminho: '/v1/gifs/trending', offset: '499' }],
  ['x', 10_000, { offset: '4999' }],
  ['x', 12.7, { offset: '12' }],
  ['x', -3, { offset: '0' }],
  ['x', Number.NaN, { offset: '0' }],
])('a search for "%s" from %s', async (q, offset, esperado) => {
  await createGiphyClient(getConfig).search(q, { offset })
  expect(pedidos()[0]).toMatchObject(esperado)
  expect('q' in (pedidos()[0] ?? {})).toBe(Boolean(q.trim()))
})

test.each([
  [0, { count: 24, total_count: 100 }, 24],
  [4992, { count: 24, total_count: 99_999 }, null],
  [0, { count: 0, total_count: 100 }, null],
  [76, { count: 24, total_count: 100 }, null],
  [0, undefined, null],
])('after the page at %s with %j comes %s', async (offset, pagination, next) => {
  servico.mockResolvedValue(lista([], pagination))
  expect((await createGiphyClient(getConfig).search('x', { offset })).next).toBe(next)
})

test.each([
  ['another host', { images: { original: { url: 'https://giphy.com.evil.example/a' } } }, 'GIF inválido.'],
  ['a port', { images: { original: { url: 'https://media.giphy.com:444/a' } } }, 'GIF inválido.'],
  ['no TLS', { images: { original: { url: 'http://i.giphy.com/a' } } }, 'GIF inválido.'],
  ['a strange id', { id: 'a/b' }, 'Resposta inválida do GIPHY.'],
])('a picture with %s spoils its page', async (_, extra, falha) => {
  servico.mockResolvedValue(lista([item('a1', extra)]))
  await expect(createGiphyClient(getConfig).search('x')).rejects.toThrow(falha)
})

test('a refused key is asked for anew, and a missing one said', async () => {
  const gifs = createGiphyClient(getConfig)
  servico.mockResolvedValueOnce(new Response('', { status: 403 }))
  await expect(gifs.search('x')).rejects.toThrow('O GIPHY recusou a chave de acesso. Avise o administrador do Murel.')
  await gifs.search('x')
  expect(getConfig).toHaveBeenCalledTimes(2)
  getConfig.mockResolvedValue({})
  await expect(createGiphyClient(getConfig).search('x')).rejects.toThrow('A busca de GIFs ainda não foi configurada.')
})
