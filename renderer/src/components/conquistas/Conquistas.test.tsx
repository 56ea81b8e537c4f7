import { afterEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Colecao, Conquista } from '#comum/tipos/conquistas.ts'
import type { Api } from '../../lib/api/index.ts'
import { informarOrcamento } from '../../lib/fx/orcamento.ts'
import { servicoDeSelos } from '../../teste/selos.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import { SelosEscolha } from '../configuracoes/perfil/selos/SelosEscolha.tsx'
import Conquistas from './Conquistas.tsx'
import { DesbloqueioConquista } from './cinema/DesbloqueioConquista.tsx'

const uma = (nome: string, mais: Partial<Conquista> = {}): Conquista => ({
  id: nome,
  nome,
  jogo: 'lol',
  tier: 1,
  raridade: 'lendario',
  desbloqueada: true,
  ...mais,
})

const abrir = (colecao: Colecao, api: Partial<Api> = {}) =>
  mostrar(escopoDeTeste({ conquistas: async () => colecao, ...api }), <Conquistas />)

const botao = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
const nomes = () => [...document.querySelectorAll('.cq-cartao h3')].map(({ textContent }) => textContent)

afterEach(() => {
  vi.useRealTimers()
  informarOrcamento({ transmitindo: false, reduzido: false })
})

test('of five new achievements the last three play, and all count as seen', async () => {
  informarOrcamento({ reduzido: true })
  const novas = [...'abcde']
  const conquistasVistas = vi.fn(async () => {})
  await abrir(
    { conquistas: novas.map((id) => uma(id)), novas },
    { conquistasVistas, conquistasDestaque: async (ids) => ids },
  )
  for (const [id, escolha] of [
    ['c', 'Continuar'],
    ['d', 'Adicionar ao perfil'],
    ['e', 'Fechar'],
  ] as const) {
    await page
      .getByRole('dialog', { name: `Conquista desbloqueada: ${id}` })
      .getByRole('button', { name: escolha })
      .click()
  }
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
  await expect.element(page.getByRole('region', { name: 'No seu perfil' })).toHaveTextContent('No seu perfild')
  expect(conquistasVistas.mock.calls).toEqual([[novas]])
})

test('a double click beside a new achievement doesn’t close the next one too', async () => {
  informarOrcamento({ reduzido: true })
  const novas = ['a', 'b']
  await abrir({ conquistas: novas.map((id) => uma(id)), novas }, { conquistasVistas: async () => {} })
  await page.getByRole('dialog').dblClick({ position: { x: 5, y: 5 } })
  await expect.element(page.getByRole('dialog')).toHaveAccessibleName('Conquista desbloqueada: b')
})

test('a cinematic’s buttons are out of reach until their stage, and without motion there at once', async () => {
  const c = uma('Dez', { raridade: 'beyond', animacao: 'fc_beyond_ten' })
  const cena = <DesbloqueioConquista c={c} onDestacar={() => {}} onFechar={() => {}} />
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { unmount } = await mostrar(escopoDeTeste(), cena)
  await vi.advanceTimersByTimeAsync(4999)
  await userEvent.keyboard('{Tab}{Tab}')
  expect(document.activeElement).toHaveAccessibleName('Fechar')
  await vi.advanceTimersByTimeAsync(1)
  vi.useRealTimers()
  await expect.element(botao('Continuar')).toBeVisible()
  await unmount()

  informarOrcamento({ reduzido: true })
  await mostrar(escopoDeTeste(), cena)
  expect(botao('Continuar').element()).toBeVisible()
  expect(document.querySelector('.cine-prologo, .cine-impacto')).toBeNull()
})

test('the search ignores accents, knows the games, and finds no secret', async () => {
  const secreta = uma('Épico oculto', { secreta: true, desbloqueada: false })
  await abrir({ conquistas: [uma('Épico', { jogo: 'cs2' }), uma('Barão'), secreta] })
  for (const [busca, achadas] of [
    ['epico', ['Épico']],
    ['legends', ['Barão']],
    ['xadrez', []],
  ] as const) {
    await page.getByLabelText('Buscar conquista').fill(busca)
    await expect.poll(nomes).toEqual(achadas)
  }
  await botao('Limpar filtros').click()
  await expect.poll(nomes).toHaveLength(3)
})

test('highlights chosen here and in the settings are one list, and a refused one says so and is taken back', async () => {
  const { api, guardado } = servicoDeSelos()
  const escopo = escopoDeTeste(api)
  await mostrar(
    escopo,
    <>
      <Conquistas />
      <SelosEscolha />
    </>,
  )
  const estrela = (id: string) =>
    page
      .getByRole('listitem')
      .filter({ hasText: `Conquista ${id}` })
      .getByRole('button', { name: /perfil|Destacar/i })
  const noPerfil = () => expect.element(page.getByRole('region', { name: 'No seu perfil' }))
  await botao('Conquistas em destaque').click()
  await botao(/^Conquista A/).click()
  await estrela('B').click()
  await botao('Conquistas em destaque').click()
  await botao(/^Conquista C/).click()
  await noPerfil().toHaveTextContent('No seu perfilConquista AConquista BConquista C')
  await expect.poll(() => guardado.destaques).toEqual(['A', 'B', 'C'])

  api.conquistasDestaque.mockRejectedValueOnce(new Error('Não deu.'))
  await estrela('A').click()
  await expect.element(page.getByRole('alert').first()).toHaveTextContent('Não deu.')
  await noPerfil().toHaveTextContent('No seu perfilConquista AConquista BConquista C')
})

test('a tag tells of itself to the keyboard, and nothing moves while a screen is shared', async () => {
  await abrir({ conquistas: [uma('a', { raridade: 'unbound', porcento: 0, quantos: 0 })], destaques: ['a'] })
  await expect.element(page.getByText(/No seu perfil/)).toBeVisible()
  await userEvent.keyboard('{Tab}{Tab}')
  await expect.element(page.getByRole('tooltip').getByText(/Ninguém no Murel tem/)).toBeVisible()
  expect(document.getAnimations()).not.toEqual([])
  informarOrcamento({ transmitindo: true })
  await expect.poll(() => document.getAnimations()).toEqual([])
})
