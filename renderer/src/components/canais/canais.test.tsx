import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Canal } from '#comum/tipos/servidores.ts'
import { useChatNotifications } from '../../lib/chat/useChatNotifications.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { onConfigChange, useConfig } from '../../lib/preferencias/configuracao.ts'
import { definirSquad, meuSquad, tempoQueFalta } from '../../lib/presenca/squad.ts'
import { type Cena, noServidor } from '../../teste/servidor.ts'
import { escopoDeTeste, mostrar } from '../../teste/tela.tsx'
import { Faixas } from '../RoomView/Faixas.tsx'
import { ChannelSidebar } from './ChannelSidebar.tsx'

const channels: Canal[] = [
  { id: 't1', kind: 'text', name: 'geral' },
  { id: 't2', kind: 'text', name: 'clipes' },
  { id: 'v1', kind: 'voice', name: 'Resenha', trancado: true },
]

const botao = (name: string | RegExp) => page.getByRole('button', { name, exact: true })

async function abrir(cena: Cena = {}, api: Parameters<typeof noServidor>[1] = {}) {
  const aberto = await noServidor({ channels, ...cena }, api)
  await mostrar(
    aberto.escopo,
    <>
      <Faixas />
      <ChannelSidebar />
    </>,
  )
  return aberto
}

beforeEach(() => {
  definirSquad(null)
  localStorage.clear()
})

test.each<[string, Cena, string[]]>([
  ['a plain member', {}, ['Sair do servidor']],
  [
    'a moderator',
    { permissions: ['invites.create', 'members.ban'] },
    ['Convidar pessoas', 'Membros banidos', 'Sair do servidor'],
  ],
  [
    'the official server’s staff',
    { servidor: { oficial: true, editaPerfil: false }, permissions: ['invites.create'] },
    ['Sair do servidor'],
  ],
])('the server menu of %s', async (_, cena, entradas) => {
  await abrir(cena)
  await botao(/Clube|servidor oficial/).click()
  expect(
    page
      .getByRole('menuitem')
      .elements()
      .map(({ textContent }) => textContent),
  ).toEqual(entradas)
})

test('controls come with their permissions, and a refused lock is told in the banner', async () => {
  const trancarVoz = vi.fn(() => Promise.reject(new Error('Seu cargo não permite isso.')))
  const { escopo, mudar } = await abrir({}, { trancarVoz })
  await expect.element(page.getByTitle('Esta chamada está fechada')).toBeInTheDocument()
  expect(botao(/^(Criar|Editar|Cargos|Abrir)/).elements()).toEqual([])

  mudar({ permissions: ['voice.lock', 'channels.create_text'] })
  await botao('Abrir a sala de voz Resenha').click()
  expect(trancarVoz).toHaveBeenCalledWith('v1', false, 'clube')
  await expect.element(page.getByRole('alert')).toHaveTextContent('Seu cargo não permite isso.')
  expect(page.getByTitle('Esta chamada está fechada').query()).toBeNull()
  expect(botao(/^(Criar|Editar) sala/).elements()).toEqual([])

  await botao('clipes').hover()
  await botao('Editar canal de texto clipes').click()
  expect(escopo.ler(useNavegacao).channelDialog).toEqual({ kind: 'text', channel: channels[1] })
})

test('a mention wins over the bell, and a muted channel keeps its marks', async () => {
  const { escopo } = await abrir()
  escopo.store(useChatNotifications).setState({ unread: { t1: true, t2: true }, mentions: { t1: 0, t2: 3 } })
  await expect.element(page.getByLabelText('3 menções em #clipes')).toHaveTextContent('@3')
  expect(page.getByTitle('Novas mensagens em #clipes').query()).toBeNull()
  await botao(/^geral/).hover()
  await botao('Silenciar #geral').click()
  await expect.element(botao('Reativar notificações de #geral')).toHaveAttribute('aria-pressed', 'true')
  await expect.element(page.getByTitle('Novas mensagens em #geral')).toBeInTheDocument()
})

test('a catalog that fails keeps its channels, and is asked for again from the banner', async () => {
  const channelCatalog = vi.fn(async () => ({ channels, permissions: [] }))
  const { mudar } = await abrir({}, { channelCatalog })
  channelCatalog.mockRejectedValue(new Error('Fora do ar.'))
  mudar({})
  await expect.element(page.getByText('Fora do ar.')).toBeVisible()
  await expect.element(botao('clipes')).toBeVisible()
  channelCatalog.mockReset()
  await botao('Tentar novamente').click()
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument()
})

test('a catalog that never came leaves the way to events, tournaments and games', async () => {
  const escopo = escopoDeTeste({
    servidores: async () => ({
      servidores: [{ id: 'clube', nome: 'Clube', oficial: false, souDono: false }],
      equipe: false,
    }),
    channelCatalog: () => Promise.reject(new Error('Fora do ar.')),
  })
  escopo.ler(useNavegacao).abrirServidor('clube')
  await mostrar(escopo, <ChannelSidebar />)
  await expect.element(page.getByText('Os canais deste servidor não carregaram.')).toBeVisible()
  for (const nome of ['Eventos', 'Campeonatos', 'Minha partida']) await expect.element(botao(nome)).toBeVisible()
})

test('the text channel stays marked under a screen that covers it', async () => {
  const { escopo } = await abrir()
  await botao('clipes').click()
  escopo.ler(useNavegacao).abrirTela('conquistas')
  await expect.element(botao('Conquistas')).toHaveAttribute('aria-current')
  await expect.element(botao('clipes')).toHaveAttribute('aria-current')
})

test('the presence menu is used by keyboard, and its Escape reaches nobody else', async () => {
  await abrir()
  await botao(/Ana/).click()
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{Enter}')
  expect(useConfig.getState().presenca).toBe('ocupado')
  await expect.element(botao(/Ana Não perturbar/)).toHaveFocus()

  const ouviu = vi.fn()
  await userEvent.keyboard('{Enter}')
  document.addEventListener('keydown', ouviu, { once: true })
  await userEvent.keyboard('{Escape}')
  expect(page.getByRole('menu').query()).toBeNull()
  expect(ouviu).not.toHaveBeenCalled()
})

test('a squad is announced, belongs to its account alone, and is taken back', async () => {
  const heartbeat = vi.fn(async (_: Record<string, unknown>) => ({}))
  await abrir({}, { heartbeat })
  await botao(/Ana/).click()
  await page.getByLabelText('Jogo', { exact: true }).selectOptions('cs2')
  await page.getByLabelText('Recado').fill('  falta 1 ')
  await userEvent.keyboard('{Enter}')
  await expect
    .poll(() => heartbeat.mock.lastCall?.[0]['squad'])
    .toEqual({ jogo: 'cs2', recado: 'falta 1', ate: expect.any(Number) })

  const { account } = useConfig.getState()
  onConfigChange({ account: { id: 'bia', displayName: 'Bia' } })
  expect(meuSquad()).toBeNull()
  onConfigChange({ account: account ?? null })

  await botao(/Ana/).click()
  await expect.element(page.getByText('"falta 1" · mais 1 h')).toBeVisible()
  await botao('Parar').click()
  await expect.poll(() => heartbeat.mock.lastCall?.[0]['squad']).toBeNull()
  await botao(/Ana/).click()
  await expect.element(page.getByLabelText('Jogo', { exact: true })).toHaveValue('cs2')
})

test.each([
  [0.3, 'mais 1 min'],
  [59.4, 'mais 59 min'],
  [59.6, 'mais 1 h'],
  [90, 'mais 2 h'],
])('%s minutes of a squad read "%s"', (minutos, texto) => {
  expect(tempoQueFalta(minutos * 60_000)).toBe(texto)
})
