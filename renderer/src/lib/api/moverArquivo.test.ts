import { expect, onTestFinished, test, vi } from 'vitest'
import { moverArquivo } from './moverArquivo.ts'

test.each([
  ['goes up', new Blob(['x']), ({ upload }: XMLHttpRequest) => upload],
  ['comes down', undefined, (pedido: XMLHttpRequest) => pedido],
])(
  'a file %s for as long as its bytes move, and fails a minute after they stop, as does the next in line',
  async (_, body, quemAnda) => {
    vi.useFakeTimers()
    const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue()
    onTestFinished(() => {
      vi.useRealTimers()
      send.mockRestore()
    })
    const fim = vi.fn()
    for (const vez of ['esta', 'a seguinte']) moverArquivo(`/${vez}`, { headers: new Headers(), body }).catch(fim)
    const [pedido] = send.mock.contexts as [XMLHttpRequest]
    for (let minuto = 0; minuto < 5; minuto++) {
      await vi.advanceTimersByTimeAsync(59_000)
      quemAnda(pedido).dispatchEvent(new ProgressEvent('progress'))
    }
    expect(fim).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(fim.mock.calls).toMatchObject([[{ name: 'TimeoutError' }], [{ name: 'TimeoutError' }]])
  },
)
