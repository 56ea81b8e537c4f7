import { expect, test, vi } from 'vitest'
import type { StatusCs2AoVivo } from '#comum/cs2/aoVivo.ts'
import { type PartidaLeetify, partidaLeetify, perfilLeetify } from '#comum/cs2/leetify.ts'
import { limpar } from '#comum/limpeza.ts'
import type { Api } from '../../../lib/api/index.ts'
import { empurrar, murelApp } from '../../../teste/ponte.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import PartidaCs2 from './PartidaCs2.tsx'

const LIGADO: StatusCs2AoVivo = { ligado: true, porta: 1, aoVivo: false, erro: null, recusados: 0, estado: null }

const comPerfil = (perfil: object) => limpar(perfilLeetify, { vinculada: true, encontrado: true, perfil }) ?? {}
const partida = (dados: object) => ({ partida: limpar(partidaLeetify, dados) })
const abrir = (api: Partial<Api>) => mostrar(escopoDeTeste(api), <PartidaCs2 />)

test.each([
  [{ vinculada: false }, 'Vincule a sua conta da Steam'],
  [{ vinculada: true, encontrado: false }, 'A Leetify ainda não conhece a sua conta.'],
  [comPerfil({ privacy_mode: 'public', bans: 'x', ranks: null }), 'A Leetify ainda não tem partidas suas.'],
  [comPerfil({ privacy_mode: 'private' }), 'O histórico não aparece'],
  [comPerfil({ recent_matches: [{ id: 'a' }] }), 'Sem essa partida.'],
])('%j says why there is no match', async (dados, texto) => {
  const tela = await abrir({
    cs2Perfil: async () => dados,
    cs2Partida: () => Promise.reject(new Error('Sem essa partida.')),
  })
  await expect.element(tela.getByText(texto, { exact: false })).toBeVisible()
})

test('only the latest match asked for is shown, its fractions held against the career as percentages', async () => {
  const lenta = Promise.withResolvers<{ partida: PartidaLeetify | null }>()
  const recent_matches = ['nuke', 'mirage', 'inferno'].map((id) => ({ id, map_name: `de_${id}` }))
  const tela = await abrir({
    cs2Perfil: async () => comPerfil({ recent_matches, stats: { accuracy_head: 20 } }),
    cs2Partida: async (mapa) =>
      mapa === 'mirage' ? lenta.promise : partida({ mapa, resultado: 'anulada', eu: { cru: { accuracy_head: 0.25 } } }),
  })
  for (const mapa of [/^mirage/, /^inferno/]) {
    await tela.getByRole('tab', { name: 'Perfil' }).click()
    await tela.getByRole('button', { name: mapa }).click()
  }
  await expect.element(tela.getByText('melhor que o seu normal (5)')).toBeVisible()
  lenta.resolve(partida({ mapa: 'mirage' }))
  await tela.getByText('Empate').click()
  await expect.element(tela.getByRole('heading', { name: 'inferno' })).toBeVisible()
})

test('a push keeps what is known of the game’s file, and draws nothing of Leetify again', async () => {
  const lido = vi.fn(() => 0.5)
  const dados = comPerfil({})
  Object.defineProperty(dados.perfil, 'winrate', { get: lido })
  murelApp.cs2AoVivo.mockResolvedValue({ ...LIGADO, instalado: true, atualizado: false, pasta: 'cfg' })
  murelApp.cs2InstalarAoVivo.mockResolvedValue({ ...LIGADO, instalado: true, atualizado: true, pasta: 'cfg' })
  const tela = await abrir({ cs2Perfil: async () => dados })
  await expect.element(tela.getByText('50%')).toBeVisible()
  lido.mockClear()

  empurrar(murelApp.onCs2AoVivo, { ...LIGADO, recusados: 1 })
  await tela.getByRole('button', { name: 'Atualizar' }).click()
  await expect.element(tela.getByText(/^Tempo real ligado/)).toBeVisible()
  empurrar(murelApp.onCs2AoVivo, { ...LIGADO, recusados: 1 })
  await expect.element(tela.getByRole('button', { name: 'Ativar de novo' })).toBeVisible()
  expect(lido).not.toHaveBeenCalled()
})
