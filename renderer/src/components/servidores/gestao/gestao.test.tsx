import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { CargosDoServidor, Verificacao } from '#comum/tipos/gestao.ts'
import type { Canal, Permissao } from '#comum/tipos/servidores.ts'
import type { Api } from '../../../lib/api/index.ts'
import { SemResposta } from '../../../lib/api/operacoes.ts'
import type { Navegacao } from '../../../lib/navegacao/navegacao.ts'
import { useNavegacao } from '../../../lib/navegacao/useNavegacao.ts'
import { vigiarGestao } from '../../../lib/servidores/vigiarGestao.ts'
import { type Cena, noServidor } from '../../../teste/servidor.ts'
import { mostrar } from '../../../teste/tela.tsx'
import { ChannelSidebar } from '../../canais/ChannelSidebar.tsx'
import { CamadasFlutuantes } from '../../RoomView/CamadasFlutuantes.tsx'

const dialogo = page.getByRole('dialog')
const botao = (name: string | RegExp) => dialogo.getByRole('button', { name, exact: true })
const canal: Canal = { id: 't1', kind: 'text', name: 'Clipes' }

async function abrir(onde: Partial<Navegacao>, cena: Cena, api: Partial<Api> = {}) {
  const aberto = await noServidor(cena, api)
  vigiarGestao(aberto.escopo)
  await mostrar(aberto.escopo, <CamadasFlutuantes />)
  aberto.escopo.ler(useNavegacao).mudar(onde)
  await expect.element(dialogo).toBeVisible()
  return aberto
}

test.each<[Permissao[], boolean, string[]]>([
  [['channels.create_text'], false, ['Excluir canal', 'Cancelar']],
  [['channels.create_text'], true, ['Cancelar']],
  [['channels.manage'], true, ['Cancelar', 'Salvar']],
  [['channels.manage', 'roles.manage'], true, ['Excluir canal', 'Cancelar', 'Salvar']],
])('with %j, a channel (protected: %s) offers %j', async (permissions, inicial, oferecido) => {
  await abrir({ channelDialog: { kind: 'text', channel: { ...canal, protected: inicial } } }, { permissions })
  expect([...document.querySelectorAll('.acoes button')].map(({ textContent }) => textContent)).toEqual(oferecido)
})

test('a channel is deleted only for its exact name, and a refusal keeps the question open', async () => {
  const deleteChannel = vi.fn().mockRejectedValueOnce(new Error('Fora do ar.')).mockResolvedValue({})
  await abrir(
    { channelDialog: { kind: 'text', channel: canal } },
    { permissions: ['channels.manage'] },
    { deleteChannel },
  )
  await botao('Excluir canal').click()
  await userEvent.keyboard('clipes{Enter}')
  await expect.element(botao('Apagar canal e mídias')).toBeDisabled()
  await dialogo.getByRole('textbox').fill(' Clipes ')
  await userEvent.keyboard('{Enter}')
  await expect.element(dialogo.getByRole('alert')).toHaveTextContent('Fora do ar.')
  await expect.element(dialogo.getByRole('textbox')).toHaveFocus()
  await userEvent.keyboard('{Enter}')
  await expect.element(dialogo).not.toBeInTheDocument()
  expect(deleteChannel.mock.calls).toEqual(Array(2).fill([canal, 'clube']))
})

test('the keyboard stays in the list when its channel is deleted', async () => {
  const { escopo, mudar } = await noServidor(
    { permissions: ['channels.manage'], channels: [canal, { id: 't2', kind: 'text', name: 'Papo' }] },
    {
      deleteChannel: async () => {
        mudar({ channels: [canal] })
        return {}
      },
    },
  )
  await mostrar(
    escopo,
    <>
      <ChannelSidebar />
      <CamadasFlutuantes />
    </>,
  )
  await page.getByRole('button', { name: 'Clipes', exact: true }).click()
  await page.getByRole('button', { name: 'Papo', exact: true }).hover()
  await page.getByRole('button', { name: 'Editar canal de texto Papo' }).click()
  await botao('Excluir canal').click()
  await userEvent.keyboard('Papo{Enter}')
  await expect.element(page.getByRole('button', { name: 'Clipes', exact: true })).toHaveFocus()
  // And when somebody else deletes it.
  mudar({ channels: [] })
  await expect.element(page.getByText('Nenhum canal de texto.')).toBeVisible()
  await expect.poll(() => document.activeElement?.closest('nav')).toBeTruthy()
})

test('a dialog closes when its right is taken away', async () => {
  const { mudar } = await abrir({ channelDialog: { kind: 'voice' } }, { permissions: ['channels.create_voice'] })
  mudar({ permissions: ['channels.create_text'] })
  await expect.element(dialogo).not.toBeInTheDocument()
})

async function abrirCargos({ perdida = false } = {}) {
  const guardado: CargosDoServidor = {
    roles: [],
    members: [
      { id: 'bia', name: 'Bia', admin: false, roles: ['antigo'] },
      { id: 'caio', name: 'Caio', admin: false, roles: [] },
    ],
    permissions: { 'members.ban': 'Banir membros' },
  }
  const saveRole = vi.fn<Api['saveRole']>(async (id = 'novo', forma) => {
    guardado.roles = [{ ...forma, id }]
    if (perdida) throw new SemResposta('Não consegui chegar ao servidor.')
    return { role: { ...forma, id } }
  })
  const assignRoles = vi.fn(async () => ({}))
  const deleteRole = async () => {
    guardado.roles = []
    return {}
  }
  const api = { serverRoles: async () => structuredClone(guardado), saveRole, assignRoles, deleteRole }
  const { mudar } = await abrir({ rolesOpen: true }, { permissions: ['roles.manage'] }, api)
  await dialogo.getByLabelText('Nome do cargo').fill('Mods')
  await dialogo.getByLabelText('Banir membros').click()
  await botao('Salvar cargo').click()
  await expect.element(dialogo.getByText('Alterações salvas.')).toBeVisible()
  return { guardado, saveRole, assignRoles, mudar }
}

test('a new role is edited from then on, and is handed out beside the ids that the member had', async () => {
  const { saveRole, assignRoles } = await abrirCargos()
  await dialogo.getByRole('tab', { name: 'Membros' }).click()
  await botao(/Caio/).click()
  await dialogo.getByRole('checkbox', { name: 'Mods' }).click()
  await botao(/Bia/).click()
  await expect.element(dialogo.getByRole('checkbox', { name: 'Mods' })).not.toBeChecked()
  await dialogo.getByRole('checkbox', { name: 'Mods' }).click()
  await botao('Salvar cargos do membro').click()
  expect(assignRoles).toHaveBeenCalledWith('bia', ['antigo', 'novo'], 'clube')
  await dialogo.getByRole('tab', { name: 'Cargos' }).click()
  await botao('Salvar cargo').click()
  expect(saveRole).toHaveBeenLastCalledWith(
    'novo',
    { name: 'Mods', color: '#a78bfa', permissions: ['members.ban'] },
    'clube',
  )
})

test('deleting a role leaves the keyboard at the name of the next', async () => {
  await abrirCargos()
  await botao('Excluir cargo').click()
  await botao('Confirmar exclusão').click()
  await expect.element(botao(/Mods/)).not.toBeInTheDocument()
  await expect.element(dialogo.getByLabelText('Nome do cargo')).toHaveFocus()
})

test('a new role whose answer is lost is edited from then on, too', async () => {
  const { saveRole } = await abrirCargos({ perdida: true })
  await botao('Salvar cargo').click()
  expect(saveRole).toHaveBeenLastCalledWith('novo', expect.objectContaining({ name: 'Mods' }), 'clube')
})

test('a role that somebody deletes while it is edited stays as the draft of a new one', async () => {
  const { guardado, saveRole, mudar } = await abrirCargos()
  await botao(/Mods/).click()
  guardado.roles = []
  mudar({})
  await expect.element(dialogo.getByText(/Alguém excluiu este cargo/)).toBeVisible()
  await expect.element(botao('+ Novo cargo')).toHaveFocus()
  await botao('Salvar cargo').click()
  expect(saveRole).toHaveBeenLastCalledWith(undefined, expect.objectContaining({ name: 'Mods' }), 'clube')
})

test('what somebody else takes away from a role or a member meanwhile isn’t given back by saving another change', async () => {
  const { guardado, saveRole, assignRoles, mudar } = await abrirCargos()
  await dialogo.getByRole('tab', { name: 'Membros' }).click()
  await botao(/Bia/).click()
  guardado.roles = guardado.roles.map((cargo) => ({ ...cargo, permissions: [] }))
  guardado.members = guardado.members.map((membro) => ({ ...membro, roles: [] }))
  mudar({})
  await expect.element(botao(/Bia.*sem cargo/)).toBeVisible()
  await dialogo.getByRole('checkbox', { name: 'Mods' }).click()
  await botao('Salvar cargos do membro').click()
  expect(assignRoles).toHaveBeenCalledWith('bia', ['novo'], 'clube')
  await dialogo.getByRole('tab', { name: 'Cargos' }).click()
  await dialogo.getByLabelText('Nome do cargo').fill('Convidados')
  await botao('Salvar cargo').click()
  expect(saveRole).toHaveBeenLastCalledWith('novo', { name: 'Convidados', color: '#a78bfa', permissions: [] }, 'clube')
})

test.each([4, 5, 8])('no button gives its place to a "Desbanir" when %i bans come', async (quantos) => {
  const resposta = Promise.withResolvers<Awaited<ReturnType<Api['bansDoServidor']>>>()
  await abrir(
    { servidorDialog: 'banidos' },
    { permissions: ['members.ban'] },
    { bansDoServidor: () => resposta.promise },
  )
  await expect.element(dialogo.getByText('Carregando…')).toBeVisible()
  const antes = dialogo.getByRole('button').elements()
  const lugares = antes.map((b) => b.getBoundingClientRect())
  resposta.resolve({ bans: Array.from({ length: quantos }, (_, i) => ({ conta: `c${i}`, quem: 'Bia', por: 'Ana' })) })
  await expect.element(botao('Desbanir').last()).toBeVisible()
  const agora = lugares.map(({ x, y, width, height }) => document.elementFromPoint(x + width / 2, y + height / 2))
  expect(agora.map((e) => e?.closest('button')?.textContent)).not.toContain('Desbanir')
})

test('a lifted ban whose list fails to reload keeps the list and says why', async () => {
  const bans = [{ conta: 'bia', quem: 'Bia', por: 'Ana', em: Date.UTC(2026, 2, 15, 12), motivo: 'spam' }]
  const bansDoServidor = vi.fn().mockResolvedValueOnce({ bans }).mockRejectedValue(new Error('Fora do ar.'))
  await abrir(
    { servidorDialog: 'banidos' },
    { permissions: ['members.ban'] },
    { bansDoServidor, desbanir: async () => ({}) },
  )
  await botao('Desbanir').click()
  await expect.element(dialogo.getByRole('alert')).toHaveTextContent('Fora do ar.')
  await expect.element(dialogo.getByText('por Ana em 15/03/2026 · spam')).toBeVisible()
})

test('the verification can be asked for as soon as a saved description meets its last required criterion', async () => {
  const servidor = { id: 'clube', nome: 'Clube', oficial: false, souDono: true, descricao: '' }
  let pedido = false
  const verificacao = async (): Promise<Verificacao> => ({
    estado: 'revogado',
    ultimaDecisao: { estado: 'revogado', motivo: 'Venda de contas.' },
    pedido,
    criterios: [
      { id: 'apresentacao', texto: 'Apresentação', ok: Boolean(servidor.descricao), obrigatorio: true },
      { id: 'capa', texto: 'Capa', ok: false, obrigatorio: false },
    ],
  })
  await abrir(
    { servidorDialog: 'perfil' },
    { servidor },
    {
      verificacao,
      perfilServidor: async (_, mudanca) => ({ servidor: { ...Object.assign(servidor, mudanca) } }),
      pedirVerificacao: async () => {
        pedido = true
        return {}
      },
    },
  )
  await expect.element(botao('Pedir verificação')).toBeDisabled()
  await expect.element(dialogo.getByText('Motivo: Venda de contas.')).toBeVisible()
  await dialogo.getByRole('textbox').fill('CS 🎯')
  await expect.element(dialogo.getByText('4/300')).toBeVisible()
  await botao('Salvar apresentação').click()
  await botao('Pedir verificação').click()
  await expect.element(dialogo.getByText('Pedido em análise pela equipe do Murel.')).toBeVisible()
  await expect.element(botao('Salvar apresentação')).toBeDisabled()
})
