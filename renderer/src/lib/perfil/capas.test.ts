import { afterEach, expect, test, vi } from 'vitest'
import { FalhaDaApi } from '../api/operacoes.ts'
import { buscarCapa } from './capas.ts'

afterEach(() => vi.useRealTimers())

test.each<[string, (number | undefined)[], string, number]>([
  ['two 503s', [503, 503], 'fulfilled', 3],
  ['a network failure and a 429', [undefined, 429], 'fulfilled', 3],
  ['three 503s', [503, 503, 503], 'rejected', 3],
  ['a 404', [404], 'rejected', 1],
])('a cover after %s', async (id, falhas, fim, pedidos) => {
  vi.useFakeTimers()
  const mediaBlobUrl = vi.fn(async () => 'blob:capa')
  for (const status of falhas) mediaBlobUrl.mockRejectedValueOnce(new FalhaDaApi('mídia indisponível', status))
  const juntas = Promise.allSettled([buscarCapa({ mediaBlobUrl }, id), buscarCapa({ mediaBlobUrl }, id)])
  await vi.advanceTimersByTimeAsync(3300)
  expect((await juntas).map(({ status }) => status)).toEqual([fim, fim])
  expect(mediaBlobUrl).toHaveBeenCalledTimes(pedidos)
  // A failure is not kept.
  expect(await buscarCapa({ mediaBlobUrl }, id)).toBe('blob:capa')
})

test('the cover that went unused the longest is released for the twenty-fifth', async () => {
  const api = { mediaBlobUrl: async (id: string) => URL.createObjectURL(new Blob([id])) }
  const enderecos = await Promise.all(Array.from({ length: 24 }, (_, i) => buscarCapa(api, `${i}`)))
  await buscarCapa(api, '0')
  await buscarCapa(api, '24')
  const respostas = await Promise.allSettled(enderecos.slice(0, 3).map((endereco) => fetch(endereco)))
  expect(respostas.map(({ status }) => status)).toEqual(['fulfilled', 'rejected', 'fulfilled'])
})
