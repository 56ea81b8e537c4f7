import { expect, test } from 'vitest'
import { servicoDeSelos } from '../../teste/selos.ts'
import { escopoDeTeste } from '../../teste/tela.tsx'
import { useSelos } from './useSelos.ts'

async function abrir() {
  const servico = servicoDeSelos()
  const escopo = escopoDeTeste(servico.api)
  const ler = () => escopo.ler(useSelos)
  await ler().carregar()
  return { ...servico, ...ler(), ler }
}

test('a choice that waits is not taken off the screen by the answer to the one before', async () => {
  const { alternarDestaque, escolher, guardado, ler } = await abrir()
  const primeira = alternarDestaque('A')
  alternarDestaque('B')
  escolher({ rating: true })
  await primeira
  expect(ler()).toMatchObject({ salvando: true, dados: { destaques: ['A', 'B'], escolha: { rating: true } } })
  await alternarDestaque('C')
  expect(guardado).toMatchObject({ destaques: ['A', 'B', 'C'], escolha: { rating: true } })
  expect(ler().salvando).toBe(false)
})

test('nor by a re-read that was already on its way', async () => {
  const { api, alternarDestaque, guardado, ler } = await abrir()
  const antiga = { ...(await api.selos()), destaques: ['A'] }
  api.selos.mockImplementationOnce(async () => {
    alternarDestaque('B')
    return antiga
  })
  await alternarDestaque('A')
  await alternarDestaque('C')
  expect([guardado.destaques, ler().dados?.destaques]).toEqual([
    ['A', 'B', 'C'],
    ['A', 'B', 'C'],
  ])
})

test('the automatic highlights come back, also when a rank is switched meanwhile', async () => {
  const { alternarDestaque, escolher, ler } = await abrir()
  await alternarDestaque('A')
  alternarDestaque('A')
  expect(ler().dados?.vitrine).toMatchObject([{ id: 'A' }])
  await escolher({ rating: true })
  expect(ler().dados?.vitrine).toMatchObject([{ id: 'D' }])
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
