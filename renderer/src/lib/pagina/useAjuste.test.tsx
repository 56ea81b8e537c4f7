import { expect, test } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { useAjuste } from './useAjuste.ts'

test('of two quick changes the first one’s answer takes back nothing of the second', async () => {
  const respostas: PromiseWithResolvers<{ a: boolean; b: boolean }>[] = []
  const grupo = {
    ler: async () => ({ a: false, b: false }),
    mudar(_: { a?: boolean; b?: boolean }) {
      const resposta = Promise.withResolvers<{ a: boolean; b: boolean }>()
      respostas.push(resposta)
      return resposta.promise
    },
  }
  const { act, result } = await renderHook(() => useAjuste(grupo))
  await expect.poll(() => result.current[0]).toEqual({ a: false, b: false })
  await act(() => result.current[1]({ a: true }))
  await act(() => result.current[1]({ b: true }))
  await act(() => respostas[0]?.resolve({ a: true, b: false }))
  expect(result.current[0]).toEqual({ a: true, b: true })
  await act(() => respostas[1]?.resolve({ a: true, b: false }))
  expect(result.current[0]).toEqual({ a: true, b: false })
})
