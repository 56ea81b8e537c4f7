import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { soundboardSelection } from '#comum/soundboard.ts'
import type { BuscaDeSons } from '#comum/tipos/som.ts'
import type { Api } from '../../lib/api/index.ts'
import { FalhaDaApi } from '../../lib/api/operacoes.ts'
import { useChamada } from '../../lib/sala/estado.ts'
import { useSonsDeEntrada } from '../../lib/soundboard/acesso.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import SoundboardDialog from './SoundboardDialog.tsx'

const botao = (name: string) => page.getByRole('button', { name, exact: true })
const resultado = async (query = '', page = 1): Promise<BuscaDeSons> => ({
  query,
  page,
  hasMore: page === 1,
  sounds: page === 1 ? [soundboardSelection({ id: 'a', name: query || 'Em alta', file: 'a.mp3' })] : [],
})

test('searches, pages, and tries a refused search again', async () => {
  const soundboardSounds = vi.fn<Api['soundboardSounds']>(resultado).mockRejectedValueOnce(new FalhaDaApi('Caiu.', 403))
  await mostrar(escopoDeTeste({ soundboardSounds }), <SoundboardDialog />)
  await expect.element(botao('Mais resultados')).toBeDisabled()
  await botao('Tentar novamente').click()
  await botao('Mais resultados').click()
  await expect.element(page.getByText('Não há mais resultados para esta busca.')).toBeVisible()

  await page.getByLabelText('Buscar no Myinstants').fill('  gol ')
  await userEvent.keyboard('{Enter}')
  await botao('Favoritar gol').click()
  await page.getByRole('tab', { name: 'Favoritos (1)' }).click()
  await botao('Silenciar efeitos').click()
  await expect.element(botao('Ouvir prévia de gol')).toBeDisabled()
  await expect.element(botao('Tocar gol na chamada')).toBeEnabled()
  expect(soundboardSounds.mock.calls.map(String)).toEqual([',1', ',1', ',2', 'gol,1'])
})

test.each([
  ['the official server', { channel: 'geral' }, true],
  ['a conversation', { channel: 'dm_1' }, false],
  ['another server', { channel: 'c1', servidorDaChamada: 'clube' }, false],
])("the app's administrator and the entry sounds of %s", (_, chamada, pode) => {
  const escopo = escopoDeTeste(
    {},
    { account: { id: 'ana', displayName: 'Ana', birthDate: '2000-01-01', role: 'admin' } },
  )
  escopo.store(useChamada).setState(chamada)
  expect(escopo.ler(useSonsDeEntrada).isAdmin).toBe(pode)
})
