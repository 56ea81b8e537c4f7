import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Conversa } from '#comum/tipos/amigos.ts'
import type { PresenceUser } from '#comum/tipos/pessoa.ts'
import { usePrivado } from '../../lib/amigos/usePrivado.ts'
import { useNavegacao } from '../../lib/navegacao/useNavegacao.ts'
import { setVolume } from '../../lib/preferencias/pessoas.ts'
import { useMembrosDoServidor } from '../../lib/presenca/useMembrosDoServidor.ts'
import { dm } from '../../teste/amigos.ts'
import { type Cena, noServidor } from '../../teste/servidor.ts'
import { mostrar } from '../../teste/tela.tsx'
import { MembersPanel } from './MembersPanel.tsx'

const pessoa = (name: string, resto: Partial<PresenceUser> = {}) => ({ name, nome: name, online: true, ...resto })
const cargos = ['Mods', 'Vazio', 'Titulares'].map((name) => ({ id: name, name, color: '#a78bfa' }))
const textos = (seletor: string) => () => [...document.querySelectorAll(seletor)].map(({ textContent }) => textContent)
const lista = textos('.mp-grupo, .mp-nome, .mp-ninguem')

async function abrir(cena: Cena) {
  const aberto = await noServidor(cena)
  await mostrar(aberto.escopo, <MembersPanel />)
  return aberto
}

test('members stand once, under their first role in the server’s order, and follow its changes', async () => {
  const { mudar } = await abrir({
    users: [pessoa('ana'), pessoa('bia'), pessoa('caio'), pessoa('duda', { online: false }), pessoa('de fora')],
    membros: ['ana', 'bia', 'caio', 'duda'],
    cargos,
    cargosDe: { bia: ['Titulares', 'Mods'], caio: ['excluído', 'Titulares'], duda: ['Mods'] },
  })
  await expect
    .poll(lista)
    .toEqual(['Mods — 1', 'bia', 'Titulares — 1', 'caio', 'Online — 1', 'ana', 'Offline — 1', 'duda'])
  mudar({ cargos: [], membros: ['duda'] })
  await expect.poll(lista).toEqual(['Online — 0', 'ninguém online agora', 'Offline — 1', 'duda'])
})

test('until a server’s members are known, nobody else stands in their place', async () => {
  const servidores = ['clube', 'outro'].map((id) => ({ id, nome: id, oficial: false, souDono: false }))
  const { escopo } = await noServidor(
    { users: [pessoa('ana'), pessoa('bia')] },
    {
      servidores: async () => ({ servidores, equipe: false }),
      membrosServidor: (server) =>
        server === 'outro'
          ? new Promise(() => {})
          : Promise.resolve({ membros: ['ana'], cargos, cargosDe: {}, mascote: null }),
    },
  )
  await mostrar(escopo, <MembersPanel />)
  await expect.poll(lista).toEqual(['Online — 1', 'ana'])
  escopo.ler(useNavegacao).abrirServidor('outro')
  await expect.poll(lista).toEqual([])
})

test('a change to one member leaves the others the same objects', async () => {
  const users = [pessoa('ana'), pessoa('bia'), pessoa('caio')]
  const { escopo, mudar } = await abrir({ users, cargos, cargosDe: { ana: ['Mods'] } })
  await expect.poll(lista).toContain('caio')
  const antes = escopo.ler(useMembrosDoServidor).membrosDaTela

  mudar({ cargosDe: { ana: ['Mods'], bia: ['Mods'] }, users: users.with(2, pessoa('caio', { status: 'volto já' })) })
  await expect.poll(lista).toContain('Mods — 2')
  await expect.poll(textos('.mp-sub')).toContain('volto já')
  const depois = escopo.ler(useMembrosDoServidor).membrosDaTela
  expect(depois.map((membro, i) => membro === antes[i])).toEqual([true, false, false])
})

test('a row says the one thing most worth saying', async () => {
  const aoVivo = { plataforma: 'twitch', titulo: 'Final', jogo: '', espectadores: null } as const
  const squad = { jogo: 'cs2', ate: Date.now() + 3_600_000 }
  const casos: [Partial<PresenceUser>, string][] = [
    [{ aoVivo: { ...aoVivo, url: 'https://www.twitch.tv/bia' }, squad }, 'Final'],
    [{ aoVivo: { ...aoVivo, url: 'https://www.twitch.tv/Bia/' }, squad }, 'Procurando squad · cs2'],
    [{ squad: { ...squad, ate: 1 }, jogo: 'Jogando LoL', status: 'oi' }, 'Jogando LoL'],
    [{ status: 'oi', voice: 'jogos' }, 'oi'],
    [{ voice: 'jogos' }, 'Em #jogos'],
    [{ voice: 'grupo_alheio' }, 'Em chamada'],
    [{ voice: 'voice_alheia' }, 'Em chamada'],
    [{ voice: 'dm_p7' }, 'Em chamada'],
    [{ voice: 'dm_p7' }, 'Em #p7'],
    [{ presenca: 'ausente', plano: 'desconhecido' }, 'Ausente'],
    [{ online: false, status: 'oi' }, 'Offline'],
  ]
  const { escopo } = await abrir({ users: casos.map(([campos], i) => pessoa(`p${i}`, campos)) })
  escopo.store(usePrivado).setState({ conversas: [dm('p7') as Conversa] })
  await expect.poll(textos('.mp-sub')).toEqual(casos.map(([, dito]) => dito))
  expect(textos('.mp-aovivo, .plano')()).toEqual(['Ao vivo na Twitch'])
  expect(page.getByTitle('em chamada').all()).toHaveLength(3)
})

test('rows show the user’s own volumes, and open a card or a menu, by keyboard too', async () => {
  const { escopo } = await abrir({ users: [pessoa('ana'), pessoa('bia'), pessoa('caio')] })
  for (const [conta, volume] of Object.entries({ ana: 0, bia: 0, caio: 150 })) setVolume(conta, volume)
  await expect.element(page.getByTitle('volume 150%')).toBeVisible()
  expect(page.getByTitle('silenciado por você').all()).toHaveLength(1)

  await page.getByRole('button', { name: /bia/ }).click({ button: 'right' })
  expect(escopo.ler(useNavegacao).popup).toMatchObject({ tipo: 'menu', nome: 'bia' })
  await userEvent.keyboard('{ArrowDown}{Enter}')
  const { bottom: y } = page.getByRole('button', { name: /caio/ }).element().getBoundingClientRect()
  expect(escopo.ler(useNavegacao).popup).toMatchObject({ tipo: 'card', nome: 'caio', y })
})

test('the Tab key stops once in the list, however long it is and whoever comes first', async () => {
  const users = [pessoa('bia'), pessoa('caio'), pessoa('ana')]
  const { escopo, mudar } = await noServidor({ users })
  await mostrar(
    escopo,
    <>
      <MembersPanel />
      <button type="button">Atender</button>
    </>,
  )
  await expect.poll(lista).toContain('ana')
  const naLinha = () => document.activeElement?.querySelector('.mp-nome')?.textContent
  await userEvent.keyboard('{Tab}{ArrowDown}')
  expect(naLinha()).toBe('caio')
  await userEvent.keyboard('{Tab}')
  await expect.element(page.getByText('Atender')).toHaveFocus()

  mudar({ users: users.with(0, pessoa('bia', { online: false })) })
  await expect.poll(lista).toContain('Offline — 1')
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}')
  expect(naLinha()).toBe('caio')
  mudar({ membros: ['ana', 'bia'] })
  await expect.poll(naLinha).toBe('ana')
})
