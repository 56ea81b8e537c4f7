import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import type { JogosVinculados } from '#comum/tipos/ranques.ts'
import type { Api } from '../../../lib/api/index.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import LojaFortnite from './LojaFortnite.tsx'

const item = (preco: number) => ({ nome: 'Garra', preco, precoCheio: 1000 })
const secoes = [
  { nome: 'Destaques', itens: [item(800), item(1000)] },
  { nome: 'Ação', itens: [item(1000)] },
  { nome: 'Destaques', itens: [item(1000)] },
]
const lojaFortnite = async () => ({ data: '2025-12-21T00:30:00Z', secoes })
const abrir = (api?: Partial<Api>) => mostrar(escopoDeTeste({ lojaFortnite, ...api }), <LojaFortnite />)

test('the shop shows without the accounts, names that repeat and all', async () => {
  const erro = vi.spyOn(console, 'error')
  const tela = await abrir()
  await expect.element(tela.getByText('21 de dezembro · 4 itens · troca às 21h')).toBeVisible()
  const cartoes = tela.getByRole('listitem').elements()
  expect(cartoes.map((cartao) => cartao.textContent)).toEqual(['-20%GarraV8001.000', ...Array(3).fill('GarraV1.000')])
  expect(erro).not.toHaveBeenCalled()
})

test('the picker is searched and walked with keys, and Escape closes it alone', async ({ onTestFinished }) => {
  const tela = await abrir()
  const vitrines = () =>
    tela
      .getByRole('heading', { level: 4 })
      .elements()
      .map((h) => h.textContent)
  const marcada = () => document.getElementById(document.activeElement?.getAttribute('aria-activedescendant') ?? '')
  await tela.getByRole('button', { name: /Todas as coleções/ }).click()
  await userEvent.keyboard('{ArrowUp}{ArrowDown}{ArrowDown}{ArrowDown}')
  expect(marcada()?.textContent).toBe('✦Ação 1 item')
  await userEvent.keyboard('{ArrowUp}{Enter}')
  expect(vitrines()).toEqual(['Destaques 2', 'Destaques 1'])

  // The focus is back on the button.
  await userEvent.keyboard('{Enter}')
  await expect.element(tela.getByRole('option', { name: 'Destaques 3 itens', selected: true })).toBeVisible()
  await userEvent.keyboard('tudo{ArrowDown}{Enter}')
  await expect.element(tela.getByText('Nenhuma coleção com esse nome hoje.')).toBeVisible()
  await tela.getByRole('combobox').fill(' ACAO ')
  await userEvent.keyboard('{Enter}')
  expect(vitrines()).toEqual(['Ação 1'])

  const atras = vi.fn()
  await userEvent.keyboard('{Enter}')
  document.addEventListener('keydown', atras)
  onTestFinished(() => document.removeEventListener('keydown', atras))
  await userEvent.keyboard('{Escape}')
  await expect.element(tela.getByRole('listbox')).not.toBeInTheDocument()
  expect(atras).not.toHaveBeenCalled()

  await tela.getByRole('button', { name: 'Ver tudo' }).click()
  expect(vitrines()).toHaveLength(3)
  await tela.getByRole('button', { expanded: false }).click()
  await tela.getByText('Loja de hoje').click()
  await expect.element(tela.getByRole('listbox')).not.toBeInTheDocument()
})

const modo = (partidas: number) => ({ partidas, vitorias: 1200, kd: 1.5 })

test.each<[JogosVinculados, string]>([
  [{ ligados: { epic: true }, fortnite: { apelido: 'bia' } }, 'Entre com a sua conta Epic'],
  [{ fortnite: { verificado: true, apelido: 'bia' } }, 'Epic–biaConta EpicAs estatísticas ainda não chegaram.'],
  [
    { fortnite: { verificado: true, privada: true, stats: { solo: modo(0), duo: modo(3) } } },
    'ranking: Sim.Dupla 1.200 vitórias · K/D 1,5 · 3 partidasLoja',
  ],
])('%j shows beside a shop that failed', async (minhas, texto) => {
  const tela = await abrir({
    jogosMinhas: async () => minhas,
    lojaFortnite: () => Promise.reject(new Error('Fechou.')),
  })
  await expect.element(tela.getByText('Fechou.')).toBeVisible()
  await expect.poll(() => tela.container.textContent).toContain(texto)
})
