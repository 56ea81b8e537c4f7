import { expect, onTestFinished, test, vi } from 'vitest'
import { enviarArquivo } from './enviarArquivo.ts'

test('a file goes up for as long as its bytes move, and fails a minute after they stop', async () => {
  vi.useFakeTimers()
  const send = vi.spyOn(XMLHttpRequest.prototype, 'send').mockReturnValue()
  onTestFinished(() => {
    vi.useRealTimers()
    send.mockRestore()
  })
  const fim = vi.fn()
  enviarArquivo('/upload', { headers: new Headers(), body: new Blob(['x']) }).catch(fim)
  const [pedido] = send.mock.contexts as XMLHttpRequest[]
  for (let minuto = 0; minuto < 5; minuto++) {
    await vi.advanceTimersByTimeAsync(59_000)
    pedido?.upload.dispatchEvent(new ProgressEvent('progress'))
  }
  expect(fim).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(fim.mock.lastCall).toMatchObject([{ name: 'TimeoutError' }])
})
