import { expect, onTestFinished, test, vi } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { useCarga } from './useCarga.ts'

/** A load that answers when the test says so, in the order that it picks. */
function criarCarga() {
  const pedidos: PromiseWithResolvers<string>[] = []
  const carregar = () => {
    const pedido = Promise.withResolvers<string>()
    pedidos.push(pedido)
    return pedido.promise
  }
  return { carregar, responder: (i: number, dado: string) => pedidos[i]?.resolve(dado), pedidos }
}

const abrir = (carregar: (() => Promise<string>) | undefined) =>
  renderHook((props) => useCarga(props?.carregar), { initialProps: { carregar } })

test('a failure says so in Portuguese and keeps what was there; an older answer replaces neither a newer one nor a change', async () => {
  const { carregar, pedidos, responder } = criarCarga()
  const { act, result } = await abrir(carregar)
  expect(result.current).toMatchObject({ carregando: true, dado: undefined, falha: '' })
  await act(() => {
    result.current.recarregar()
    responder(1, 'nova')
  })
  await act(() => responder(0, 'velha'))
  expect(result.current).toMatchObject({ carregando: false, dado: 'nova' })

  await act(() => {
    result.current.recarregar()
    pedidos[2]?.reject(new TypeError('Failed to fetch'))
  })
  expect(result.current).toMatchObject({ dado: 'nova', falha: 'Não consegui chegar ao servidor.' })

  await act(() => {
    result.current.recarregar()
    result.current.mostrar('mudada')
    responder(3, 'de antes da mudança')
  })
  expect(result.current).toMatchObject({ dado: 'mudada', falha: '' })
})

test('what failed as the screen opened comes by itself, and is asked for no longer than the screen is there', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const { carregar, pedidos, responder } = criarCarga()
  const { act, result, rerender, unmount } = await abrir(carregar)
  await act(() => pedidos[0]?.reject(new TypeError('Failed to fetch')))
  await act(() => vi.advanceTimersByTimeAsync(2000))
  await act(() => responder(1, 'veio'))
  expect(result.current).toMatchObject({ dado: 'veio', falha: '' })

  const outra = criarCarga()
  await rerender({ carregar: outra.carregar })
  await act(() => outra.pedidos[0]?.reject(new TypeError('Failed to fetch')))
  await unmount()
  await vi.advanceTimersByTimeAsync(60_000)
  expect([pedidos.length, outra.pedidos.length]).toEqual([2, 1])
})

test('another load starts from nothing, and hears nothing of the one before', async () => {
  const [ana, bia] = [criarCarga(), criarCarga()]
  const { act, rerender, result } = await abrir(ana.carregar)
  const { mostrar } = result.current
  await act(() => ana.responder(0, 'ana'))
  await rerender({ carregar: bia.carregar })
  expect(result.current).toMatchObject({ carregando: true, dado: undefined })
  await act(() => mostrar('ana, mudada'))
  await act(() => bia.responder(0, 'bia'))
  expect(result.current).toMatchObject({ carregando: false, dado: 'bia' })
  await rerender({ carregar: undefined })
  expect(result.current).toMatchObject({ carregando: false, dado: undefined })
})
