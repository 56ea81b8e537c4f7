import { expect, onTestFinished, test, vi } from 'vitest'
import { ocuparConexao } from './conexoesDoNavegador.ts'
import { moverArquivo } from './moverArquivo.ts'

/** Nothing moves but what the test says. */
function semRede() {
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue()
  const open = vi.spyOn(XMLHttpRequest.prototype, 'open')
  onTestFinished(() => {
    send.mockRestore()
    open.mockRestore()
  })
  return { pedidos: send.mock.contexts as XMLHttpRequest[], urls: () => open.mock.calls.map(([, url]) => url) }
}

test.each([
  ['goes up', new Blob(['x']), ({ upload }: XMLHttpRequest) => upload],
  ['comes down', undefined, (pedido: XMLHttpRequest) => pedido],
])('a file %s for as long as its bytes move, and fails a minute after they stop', async (_, body, quemAnda) => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { pedidos } = semRede()
  const fim = vi.fn()
  moverArquivo('/esta', { headers: new Headers(), body }).catch(fim)
  for (let minuto = 0; minuto < 5; minuto++) {
    await vi.advanceTimersByTimeAsync(59_000)
    for (const pedido of pedidos) quemAnda(pedido).dispatchEvent(new ProgressEvent('progress'))
  }
  expect(fim).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(fim.mock.calls).toMatchObject([[{ name: 'TimeoutError' }]])
})

test('streams and files leave a connection free: the latest file goes next, or at once if none moves its way', async () => {
  const { pedidos, urls } = semRede()
  const fluxos = [ocuparConexao(), ocuparConexao(), ocuparConexao()]
  onTestFinished(() => fluxos.forEach((devolver) => void devolver()))
  for (const url of ['/a', '/b', '/c', '/d']) moverArquivo(url, { headers: new Headers() }).catch(() => {})
  expect(urls()).toEqual(['/a', '/b'])
  pedidos[0]?.dispatchEvent(new ProgressEvent('error'))
  await expect.poll(urls).toEqual(['/a', '/b', '/d'])
  for (const url of ['/filme', '/outro']) moverArquivo(url, { headers: new Headers(), body: new Blob(['x']) })
  expect(urls()).toEqual(['/a', '/b', '/d', '/filme'])
  // Over TLS, where one connection carries them all, a photo doesn't wait for a film.
  for (const url of ['https://murel/foto', 'https://murel/outra'])
    moverArquivo(url, { headers: new Headers(), body: new Blob(['x']) })
  expect(urls().slice(4)).toEqual(['https://murel/foto'])
})
