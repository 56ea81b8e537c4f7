import { expect, type Mock, test } from 'vitest'
import { servicoDeSelos } from '../../teste/selos.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { useSelos } from './useSelos.ts'

/** The chooser is open; the service features D by itself. */
async function abrir() {
  const servico = servicoDeSelos()
  const escopo = escopoDeTeste(servico.api)
  const ler = () => escopo.ler(useSelos)
  await ler().carregar()
  return { ...servico, ...ler(), ler }
}

test('a choice that waits is not taken off the screen by the answer to the one before', async () => {
  const { alternarDestaque, alternarEscolhida, escolher, guardado, ler } = await abrir()
  const primeira = alternarEscolhida('A')
  alternarDestaque('B')
  escolher({ rating: true })
  await primeira
  expect(ler()).toMatchObject({ salvando: true, destaques: ['A', 'B'], dados: { escolha: { rating: true } } })
  await alternarDestaque('C')
  expect(guardado).toMatchObject({ destaques: ['A', 'B', 'C'], escolha: { rating: true } })
  expect(ler().salvando).toBe(false)
})

test.each([
  ['carregar', 'selos'],
  ['abrirColecao', 'conquistas'],
] as const)('nor by a reading that was already on its way: %s', async (abrirTela, operacao) => {
  const { api, alternarDestaque, alternarEscolhida, ler } = await abrir()
  await alternarEscolhida('A')
  const antiga = await api[operacao]()
  const leitura: Mock = api[operacao]
  leitura.mockImplementationOnce(async () => {
    alternarDestaque('B')
    return antiga
  })
  api.conquistasDestaque.mockReturnValueOnce(new Promise(() => {}))
  await ler()[abrirTela]()
  expect(ler().destaques).toEqual(['A', 'B'])
})

test.each(['carregar', 'abrirColecao'] as const)('nor by one that waits behind a save: %s', async (abrirTela) => {
  const { api, alternarDestaque, alternarEscolhida, ler } = await abrir()
  alternarEscolhida('A')
  const leitura = ler()[abrirTela]()
  api.conquistasDestaque.mockReturnValueOnce(new Promise(() => {}))
  alternarDestaque('B')
  await leitura
  expect(ler().destaques).toEqual(['A', 'B'])
})

test('the automatic highlights come back, also when a rank is switched meanwhile', async () => {
  const { alternarDestaque, alternarEscolhida, escolher, ler } = await abrir()
  await alternarEscolhida('A')
  alternarDestaque('A')
  expect(ler()).toMatchObject({ destaques: [], automatico: true, dados: { vitrine: [{ id: 'A' }] } })
  await escolher({ rating: true })
  expect(ler()).toMatchObject({ destaques: ['D'], automatico: true, dados: { vitrine: [{ id: 'D' }] } })
})

// Two quick clicks save [A, B] and then [A, B, C].
test.each([
  ['the first fails', [true, false], ['A', 'B', 'C'], ''],
  ['the second fails', [false, true], ['A', 'B'], 'Não consegui chegar ao servidor.'],
  ['both fail', [true, true], ['A'], 'Não consegui chegar ao servidor.'],
])('of two quick changes of the highlights, %s', async (_, falham, ficam, erro) => {
  const { api, alternarDestaque, alternarEscolhida, guardado, ler } = await abrir()
  await alternarEscolhida('A')
  const salvar = api.conquistasDestaque.getMockImplementation()
  for (const falha of falham) {
    api.conquistasDestaque.mockImplementationOnce(async (ids) => {
      if (falha) throw new TypeError('Failed to fetch')
      return salvar?.(ids) ?? []
    })
  }
  alternarDestaque('B')
  await alternarDestaque('C')
  expect(ler()).toMatchObject({ destaques: ficam, erro })
  expect(guardado.destaques).toEqual(ficam)
})

test('a refused choice is told and taken back, unless a later one has replaced it', async () => {
  const { api, escolher, ler } = await abrir()
  api.salvarSelos.mockRejectedValueOnce(new Error('Não deu.'))
  await escolher({ rating: true })
  expect(ler()).toMatchObject({ erro: 'Não deu.', salvando: false, dados: { escolha: { rating: false } } })

  api.salvarSelos.mockRejectedValueOnce(new Error('Não deu.'))
  escolher({ rating: true })
  await escolher({ conquista: 'D' })
  expect(ler()).toMatchObject({ erro: '', dados: { escolha: { rating: true, conquista: 'D' } } })
})
