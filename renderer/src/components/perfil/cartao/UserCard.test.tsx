import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import type { Api } from '../../../lib/api/index.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import type { Membro } from '../../../lib/presenca/membros.ts'
import { noServidor } from '../../../teste/servidor.ts'
import { escopoDeTeste, mostrar } from '../../../teste/tela.tsx'
import { CamadasFlutuantes } from '../../RoomView/CamadasFlutuantes.tsx'
import { ConteudoDoCartao } from './ConteudoDoCartao.tsx'
import { UserCard } from './UserCard.tsx'
import '../../../estilos/index.css'

const BIA: Membro = { name: 'bia', nome: 'Bia', exibicao: 'Bia', me: false, online: true, voice: null, sharing: false }
const COM_TUDO = {
  steamId: '76561198000000000',
  contasJogo: { pubg: true, fortnite: true },
  spotify: { trackId: 'a', name: 'Canção', artist: '', cover: null, isPlaying: true, progressMs: 0, durationMs: 0 },
  roblox: { placeId: '1', jobId: 'a' },
  squad: { jogo: 'cs2', ate: Date.now() + 3_600_000 },
} satisfies Partial<PresenceUser>

const cartao = page.getByRole('dialog', { name: 'Perfil de Bia' })
const aba = (name: string) => page.getByRole('tab', { name })
const textos = (seletor: string) =>
  [...document.querySelectorAll(seletor)].map(({ textContent }) => textContent?.trim())

async function abrir(dela: Partial<PresenceUser>, api: Partial<Api> = {}, [x, y] = [50, 50]) {
  const { escopo, mudar } = await noServidor({ users: [{ ...BIA, ...dela }] }, api)
  await mostrar(escopo, <CamadasFlutuantes />)
  escopo.ler(useNavegacao).abrirUsuario('card', 'bia', x, y)
  await expect.element(cartao).toHaveStyle({ opacity: '1' })
  return mudar
}

test('an open card follows its person', async () => {
  const mediaBlobUrl = async () => "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg'/>"
  const mudar = await abrir({ status: 'jantando', capa: 'praia' }, { mediaBlobUrl })
  const capa = () => document.querySelector('.uc-banner img')
  await expect.poll(capa).not.toBeNull()
  mudar({ users: [{ ...BIA, status: 'voltei', voice: 'grupo_alheio', spotify: COM_TUDO.spotify }] })
  await expect.element(cartao.getByText('voltei')).toBeVisible()
  await expect.element(cartao.getByText('Em chamada')).toBeVisible()
  expect(capa()).toBeNull()
  await expect.element(cartao.getByText('Escutar junto')).toBeVisible()
})

test('linked games are asked for when their tab opens, once for the three', async () => {
  const jogosPerfil = vi.fn(async () => ({ pubg: { apelido: 'NaZona' }, fortnite: { privada: true } }))
  await abrir(COM_TUDO, { jogosPerfil })
  expect(jogosPerfil).not.toHaveBeenCalled()
  await aba('CS2').click()
  await userEvent.keyboard('{ArrowLeft}')
  await expect.element(cartao.getByText(/estão privadas no Fortnite/)).toBeVisible()
  await aba('PUBG').click()
  await expect.element(cartao.getByText('NaZona')).toBeVisible()
  expect(jogosPerfil).toHaveBeenCalledOnce()
})

test('it stays inside the window’s corner when a tab makes it taller', async () => {
  await page.viewport(900, 900)
  const partidas = [...'abcde'].map((id) => ({ id, mapa: 'Erangel', abates: 1, dano: 1 }))
  await abrir({ contasJogo: { pubg: true } }, { jogosPerfil: async () => ({ pubg: { partidas } }) }, [899, 899])
  const caixa = () => cartao.element().getBoundingClientRect()
  const { height } = caixa()
  await aba('PUBG').click()
  await expect.poll(() => caixa().height).toBeGreaterThan(height)
  await expect.poll(() => [caixa().right, caixa().bottom]).toEqual([890, expect.closeTo(890, -0.3)])
})

test.each([
  [0, 0],
  [899, 0],
  [0, 899],
])('opened in the corner at %i, %i, it ends inside the window', async (x, y) => {
  await page.viewport(900, 900)
  await abrir({}, {}, [x, y])
  const folga = () => {
    const { left, top, right, bottom } = cartao.element().getBoundingClientRect()
    return Math.round(Math.min(left, top, 900 - right, 900 - bottom))
  }
  await expect.poll(folga).toBe(10)
})

test('on a card that is longer than the window its actions stay in reach', async () => {
  await page.viewport(720, 520)
  await abrir(COM_TUDO)
  const { left, top, bottom } = cartao.getByText('Denunciar').element().getBoundingClientRect()
  expect(bottom).toBeLessThan(510)
  expect(document.elementFromPoint(left + 5, top + 5)?.textContent).toBe('Denunciar')
})

test('the full profile keeps the keyboard, gives it back, and closes whole on Escape', async () => {
  await abrir({})
  await userEvent.keyboard('{Tab}{Tab}{Tab}{Enter}')
  const voltar = page.getByRole('button', { name: 'Voltar ao perfil compacto' })
  await expect.element(voltar).toHaveFocus()
  await userEvent.tab({ shift: true })
  await expect.element(page.getByRole('button', { name: 'Denunciar' })).toHaveFocus()
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.element(cartao).toHaveFocus()
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.element(voltar).toHaveFocus()
  await userEvent.keyboard('{Escape}')
  await expect.element(cartao).not.toBeInTheDocument()
})

test('highlights keep the order of the badges, and an achievement shows once', async () => {
  const ganha = { id: 'a', nome: 'Gárgula', jogo: 'murel', raridade: 'raro' }
  await abrir({
    tags: [ganha],
    selos: [
      { tipo: 'gc', nivel: 3 },
      { tipo: 'conquista', ...ganha },
      { tipo: 'lol', tier: 'UNRANKED' },
      { tipo: 'rating', valor: 7005 },
    ],
  })
  expect(textos('.pj-destaques small')).toEqual(['Gamers Club', 'Premier'])
  expect(textos('.tg, .selo')).toEqual(['Gárgula'])
})

test.each([
  [false, ['Ver perfil completo ↗', 'Enviar mensagem', 'Pedido enviado', 'Denunciar']],
  [true, ['Ver perfil completo ↗']],
])('the actions on a card that is one’s own (%s)', async (me, acoes) => {
  const nada = () => {}
  const todas = { onMessage: nada, onAmizade: nada, onDenunciar: nada, onEditar: nada, onClose: nada }
  await mostrar(escopoDeTeste(), <UserCard user={{ ...BIA, me }} amizade="enviado" {...todas} />)
  expect(textos('.direct-profile-action button')).toEqual(acoes)
})

test('a preview has no links and no actions, and asks for nothing', async () => {
  const jogosPerfil = vi.fn()
  await mostrar(
    escopoDeTeste({ jogosPerfil }),
    <ConteudoDoCartao user={{ ...BIA, ...COM_TUDO }} previa onMessage={() => {}} />,
  )
  await aba('PUBG').click()
  await expect.element(page.getByText('Aparece no seu cartão para a galera.')).toBeVisible()
  expect(textos('a, button:not([role])')).toEqual([])
  expect(jogosPerfil).not.toHaveBeenCalled()
})
