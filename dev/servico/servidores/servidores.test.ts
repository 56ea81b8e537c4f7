/*
 * Drives the service over an in-memory database, mostly by requests from Ana, who owns the servers
 * made here, and Bia, who joins them. The tests share that one service, so accounts and servers
 * pile up, and a test that needs a server of its own creates one and works on its id.
 * `criarServidor` and `convidar` do this set-up. A few states, such as a moved phone number, are
 * written straight to the database.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { codigoTotp, novoSegredoTotp, passoAgora } from '../contas/segredos.ts'
import { abrirServico, type Servico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'

let servico: Servico
let ana: Pessoa
let bia: Pessoa
/**
 * Kept at module level because the deletion test computes its code from the same secret that
 * `criarServidor` stores for Ana.
 */
const segredo = novoSegredoTotp()

beforeAll(async () => {
  // Port 0 lets the system pick a free one.
  servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  ana = criarPessoa(servico, 'Ana')
  bia = criarPessoa(servico, 'Bia')
})
afterAll(() => servico.fechar())

/** A server of Ana's, for which her account has to be complete. */
async function criarServidor(name: string): Promise<string> {
  // Fills all that `oQueFalta` looks at; running it again for each server rewrites the same
  // values.
  servico.pecas.banco.fazer(
    'UPDATE conta SET email = ?, fone = ?, totp = ? WHERE id = ?',
    'ana@x.com',
    '+5511999',
    segredo,
    ana.id,
  )
  // The terms come from the service itself, since `POST /servers` accepts only its current
  // version.
  const { termos } = await ana.pedir('GET /servers/requisitos')
  return (await ana.pedir('POST /servers', { name, termos })).servidor.id
}

async function convidar(id: string, usos = 5): Promise<string> {
  return (await ana.pedir(`POST /servers/${id}/convites`, { dias: 7, usos })).codigo
}

test('a new account is in the official server, where it may do nothing but talk', async () => {
  const { servidores } = await bia.pedir('GET /servers')
  expect(servidores).toMatchObject([{ id: 'murel', oficial: true, editaPerfil: false }])
  const { channels, permissions } = await bia.pedir('GET /channels')
  expect(channels.filter(({ sala }: { sala?: string }) => !sala).map(({ id }: { id: string }) => id)).toEqual([
    'geral',
    'jogos',
    'papo',
    'geral',
    'jogos',
    'papo',
    'musica',
  ])
  expect(permissions).toEqual([])
  expect(await bia.pedir('POST /channels', { kind: 'text', name: 'meu' })).toMatchObject({ status: 403 })
  // One entry for the e-mail and phone together, one for the missing second step.
  expect((await bia.pedir('GET /servers/requisitos')).falta).toHaveLength(2)
})

test('an invite lets in as many as it says, and the others hear of it', async () => {
  const id = await criarServidor('Clube')
  const codigo = await convidar(id, 1)
  // A later channel, whose id comes first.
  servico.pecas.banco.fazer(`INSERT INTO canal (servidor, tipo, id, nome) VALUES (?, 'text', 'text_', 'memes')`, id)
  expect(await bia.pedir(`GET /convites/${codigo}`)).toMatchObject({
    servidor: { nome: 'Clube', membros: 1 },
    jaMembro: false,
  })
  expect(await bia.pedir(`GET /channels?server=${id}`)).toMatchObject({ status: 403 })

  const ouvir = await ana.ouvir('/channels/events')
  // The stream must be open before Bia joins, or the notice could go out with nobody listening.
  await ouvir('ready')
  await bia.pedir(`POST /convites/${codigo}/entrar`, {})
  await ouvir('catalog:changed')
  const { channels } = await bia.pedir(`GET /channels?server=${id}`)
  // The greeting belongs in the earliest text channel: 'text_' sorts before 'text_' plus a UUID,
  // so choosing by id would put it in 'memes'.
  const { messages } = await bia.pedir(`GET /history?room=${channels[0].id}&limit=40`)
  expect(messages).toMatchObject([{ kind: 'entrada', author: bia.id }])

  // Bia took the single use, so the code no longer works for anyone else.
  const caio = criarPessoa(servico, 'Caio')
  expect(await caio.pedir(`POST /convites/${codigo}/entrar`, {})).toMatchObject({ status: 404 })
})

test('roles add up, and nobody hands out more than they hold', async () => {
  const id = await criarServidor('Cargos')
  await bia.pedir(`POST /convites/${await convidar(id)}/entrar`, {})
  const cargo = (name: string, ...permissions: string[]) => ({ name, color: '#a78bfa', permissions })
  const gerente = await ana.pedir(`POST /roles?server=${id}`, cargo('Gerente', 'roles.manage'))
  const canais = await ana.pedir(`POST /roles?server=${id}`, cargo('Canais', 'channels.create_text'))
  await ana.pedir(`PUT /roles/members/${bia.id}?server=${id}`, { roles: [gerente.role.id] })

  const { permissions } = await bia.pedir(`GET /channels?server=${id}`)
  expect(permissions).toEqual(['roles.manage'])
  // Managing roles isn't enough: Bia lacks `members.ban`, so she can't put it in a new role.
  expect(await bia.pedir(`POST /roles?server=${id}`, cargo('Tudo', 'members.ban'))).toMatchObject({ status: 403 })
  const roles = [gerente.role.id, canais.role.id]
  // Nor can she give herself 'Canais', whose permission she doesn't hold yet; Ana, the owner, can,
  // just below.
  expect(await bia.pedir(`PUT /roles/members/${bia.id}?server=${id}`, { roles })).toMatchObject({ status: 403 })

  await ana.pedir(`PUT /roles/members/${bia.id}?server=${id}`, { roles })
  const criado = await bia.pedir(`POST /channels?server=${id}`, { kind: 'text', name: 'dicas', server: id })
  expect(criado.channel).toMatchObject({ name: 'dicas', protected: false })
  // Creating channels doesn't include renaming them, yet she may delete the one she made.
  expect(await bia.pedir(`PATCH /channels/text/${criado.channel.id}?server=${id}`, { name: 'x' })).toMatchObject({
    status: 403,
  })
  expect(await bia.pedir(`DELETE /channels/text/${criado.channel.id}?server=${id}`)).toMatchObject({ status: 200 })
})

test('a banned person stays out, also with another account on the same phone', async () => {
  const id = await criarServidor('Portão')
  const codigo = await convidar(id)
  const davi = criarPessoa(servico, 'Davi')
  const { banco } = servico.pecas
  banco.fazer('UPDATE conta SET fone = ? WHERE id = ?', '+5511888', davi.id)
  await davi.pedir(`POST /convites/${codigo}/entrar`, {})
  await ana.pedir(`POST /servers/${id}/bans`, { conta: davi.id, motivo: 'spam' })
  expect((await davi.pedir('GET /servers')).servidores).toHaveLength(1)

  // Moving the phone splits the two conditions of the ban: Davi now matches by account alone, the
  // other by phone alone.
  banco.fazer('UPDATE conta SET fone = NULL WHERE id = ?', davi.id)
  const outro = criarPessoa(servico, 'Outro Davi')
  banco.fazer('UPDATE conta SET fone = ? WHERE id = ?', '+5511888', outro.id)
  for (const pessoa of [davi, outro]) {
    expect(await pessoa.pedir(`POST /convites/${codigo}/entrar`, {})).toMatchObject({ status: 403 })
  }
  expect((await ana.pedir(`GET /servers/${id}/bans`)).bans).toMatchObject([
    { quem: 'Davi', por: 'Ana', motivo: 'spam' },
  ])
  // The owner can't be put out, not even by herself.
  expect(await ana.pedir(`POST /servers/${id}/membros/${ana.id}/expulsar`, {})).toMatchObject({ status: 403 })
})

test('deleting a server takes its name, its owner and a fresh code of the authenticator', async () => {
  const id = await criarServidor('Fim')
  await bia.pedir(`POST /convites/${await convidar(id)}/entrar`, {})
  const apagar = (quem: Pessoa, confirmar: string) => quem.pedir(`DELETE /servers/${id}`, { confirmar })
  // The refusals come in a fixed order: ownership, then the exact name, case included, then the
  // second step.
  expect(await apagar(bia, 'Fim')).toMatchObject({ status: 403 })
  expect(await apagar(ana, 'fim')).toMatchObject({ status: 400 })
  expect(await apagar(ana, 'Fim')).toMatchObject({ status: 403, motivo: 'exige_2fa' })
  // The step-up counts for Ana's session, so the same request passes afterwards.
  await ana.pedir('POST /auth/mfa/step-up', { code: codigoTotp(segredo, passoAgora()) })
  expect(await apagar(ana, 'Fim')).toMatchObject({ status: 200 })
  expect((await bia.pedir('GET /servers')).servidores.map(({ id }: { id: string }) => id)).not.toContain(id)
})
