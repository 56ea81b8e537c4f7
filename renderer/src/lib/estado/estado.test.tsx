import { expect, test, vi } from 'vitest'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import { definirStore, derivar } from './escopo.ts'
import { criarFila, umaPorVez } from './gatilhos.ts'

const useConta = definirStore({ n: 0, outro: 0 }, ({ set }) => ({ mudar: set }))
const usePar = derivar((ler) => ({ par: ler(useConta).n % 2 === 0 }))

test('each main screen has stores of its own', () => {
  escopoDeTeste().ler(useConta).mudar({ n: 3 })
  expect(escopoDeTeste().ler(useConta).n).toBe(0)
})

test('a component is drawn again only when what it shows changes', async () => {
  const escopo = escopoDeTeste()
  const Par = vi.fn(() => <p>{usePar((s) => s.par) ? 'par' : 'ímpar'}</p>)
  const tela = await mostrar(escopo, <Par />)
  escopo.ler(useConta).mudar({ n: 2, outro: 1 })
  await tela.getByText('par').click()
  escopo.ler(useConta).mudar({ n: 3 })
  await expect.element(tela.getByText('ímpar')).toBeVisible()
  expect(Par).toHaveBeenCalledTimes(2)
})

test('an effect is undone before it runs again and at the end, also when it changes what it watches', () => {
  const escopo = escopoDeTeste()
  const { mudar } = escopo.ler(useConta)
  const feito: string[] = []
  escopo.observar(
    (ler) => ler(useConta).n,
    (n) => {
      if (n === 1) mudar({ n: 2 })
      feito.push(`+${n}`)
      return () => feito.push(`-${n}`)
    },
  )
  mudar({ outro: 1 })
  mudar({ n: 1 })
  escopo.encerrar()
  mudar({ n: 5 })
  expect(feito.join(' ')).toBe('+0 -0 +1 -1 +2 -2')
})

test('an effect or a stop that throws keeps no other from running', () => {
  const erros = vi.spyOn(console, 'error').mockReturnValue()
  const escopo = escopoDeTeste()
  const { mudar } = escopo.ler(useConta)
  const feito: string[] = []
  const n = (ler: Parameters<Parameters<typeof escopo.observar>[0]>[0]) => ler(useConta).n
  escopo.aoFim(() => feito.push('fim'))
  escopo.observar(n, (n) => n && expect.fail('efeito'))
  escopo.observar(n, (n) => void feito.push(`+${n}`))
  escopo.aoFim(() => expect.fail('parada'))
  mudar({ n: 1 })
  escopo.encerrar()
  expect([feito, erros.mock.calls.length]).toEqual([['+0', '+1', 'fim'], 2])
  erros.mockRestore()
})

test('any number of askers during a load cause one more', async () => {
  let vezes = 0
  const pedir = umaPorVez(async () => ++vezes)
  expect(await Promise.all([pedir(), pedir(), pedir()])).toEqual([1, 1, 1])
  await expect.poll(() => vezes).toBe(2)
})

test('a queue runs two jobs at once, and a failure frees its place', async () => {
  const naFila = criarFila(2)
  const trabalhos = [0, 1, 2].map(() => Promise.withResolvers<void>())
  const comecados: number[] = []
  const fins = trabalhos.map(({ promise }, i) =>
    naFila(() => {
      comecados.push(i)
      return promise
    }),
  )
  expect(comecados).toEqual([0, 1])
  trabalhos[0]?.reject(new Error('não'))
  await expect(fins[0]).rejects.toThrow('não')
  await expect.poll(() => comecados).toEqual([0, 1, 2])
})
