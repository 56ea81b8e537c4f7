/*
 * Sends heartbeats over HTTP to a service in memory and checks what one account then sees of
 * another. `bater` speaks for an app and `ver` picks one person out of somebody's list. Ana and
 * Bia live through the whole run and carry their state from test to test; a test that needs
 * somebody without a past makes Caio.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { abrirServico, type Servico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'

let servico: Servico
let ana: Pessoa
let bia: Pessoa

beforeAll(async () => {
  servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  ana = criarPessoa(servico, 'Ana')
  bia = criarPessoa(servico, 'Bia')
})
afterAll(() => servico.fechar())

/**
 * What an app says while nothing is set in it. Sent by a new session, these blanks must not wipe
 * the stored profile.
 */
const VAZIO = {
  avatar: null,
  status: null,
  apelido: '',
  cor: '',
  bio: '',
  capa: '',
  presenca: 'disponivel',
  efeito: '',
}
/**
 * The path demands `roblox` and `squad` in each heartbeat, even as null. A null `voice` also ends
 * a talk that an earlier heartbeat began, and what the test passes goes last and wins.
 */
const bater = (quem: Pick<Pessoa, 'pedir'>, dito: object = {}) =>
  quem.pedir('POST /presence', { ...VAZIO, voice: null, roblox: null, squad: null, ...dito })
/**
 * In the list `name` is the account's id and `nome` the registered name. Undefined means that
 * `quem` doesn't know `alvo`.
 */
const ver = async (quem: Pessoa, alvo: Pessoa) =>
  (await quem.pedir('GET /presence')).users.find(({ name }: { name: string }) => name === alvo.id)

test('a new machine wipes nothing; a change made on one reaches the other', async () => {
  const notebook = ana.entrar()
  await bater(ana, { apelido: 'Aninha', bio: 'oi', nomeEstilo: { fonte: 'gotica' } })
  expect((await bater(notebook)).perfil).toMatchObject({ apelido: 'Aninha', bio: 'oi' })
  // It takes over what it was told, and then somebody empties the bio there.
  const adotado = { apelido: 'Aninha', bio: 'oi', nomeEstilo: { fonte: 'gotica' } }
  // The bio 'oi' differs from the '' that this machine said before, but equals what it was told,
  // so it is no change. The '' of the next heartbeat differs from both and counts.
  await bater(notebook, adotado)
  await bater(notebook, { ...adotado, bio: '' })
  // Ana's first app still says 'oi', as it did before, so the emptied bio stands.
  expect((await bater(ana, adotado)).perfil).toMatchObject({ apelido: 'Aninha', bio: '' })
  expect(await ver(bia, ana)).toMatchObject({
    nome: 'Ana',
    apelido: 'Aninha',
    bio: '',
    nomeEstilo: { fonte: 'gotica' },
  })
})

test('people are there while their hearts beat, with what they do', async () => {
  await bater(ana, { jogo: 'Jogando Counter-Strike 2', voice: 'geral', presenca: 'disponivel' })
  expect(await ver(bia, ana)).toMatchObject({ online: true, voice: 'geral', jogo: 'Jogando Counter-Strike 2' })
  // An unknown room doesn't refuse the heartbeat: she stays online and only the voice is dropped.
  await bater(ana, { voice: 'sala-que-não-existe' })
  expect(await ver(bia, ana)).toMatchObject({ online: true, voice: null })

  // 60 s is past the 50 s of allowed silence. The clock is restored before the checks, so a
  // failing one can't leave it moved for later tests.
  const relogio = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  const ausente = await ver(bia, ana)
  relogio.mockRestore()
  expect(ausente).toMatchObject({ online: false, presenca: 'offline' })
  expect(ausente).not.toHaveProperty('jogo')
})

test('only its members know who talks in a conversation', async () => {
  const caio = criarPessoa(servico, 'Caio')
  await ana.pedir('POST /amigos/pedido', { conta: bia.id })
  await bia.pedir('POST /amigos/pedido', { conta: ana.id })
  const { conversa } = await ana.pedir('POST /conversas/dm', { com: bia.id })
  await bater(ana, { voice: conversa.id })
  expect(await ver(bia, ana)).toMatchObject({ voice: conversa.id })
  // Caio does find Ana in his list; only the room is kept from him, since he can't talk in it.
  expect(await ver(caio, ana)).toMatchObject({ voice: null })
  expect((await bia.pedir('GET /conversas')).conversas[0]).toMatchObject({ emChamada: [ana.id] })
})

test('who shares neither a server nor a friendship sees nobody', async () => {
  const caio = criarPessoa(servico, 'Caio')
  await caio.pedir('DELETE /servers/murel/membros/eu')
  // The view `conhece` pairs each account with itself, so he remains in his own list.
  expect((await caio.pedir('GET /presence')).users.map(({ name }: { name: string }) => name)).toEqual([caio.id])
  expect(await ver(ana, caio)).toBeUndefined()
})

test('a heartbeat with anything else in it is refused', async () => {
  expect(await bater(ana, { plano: 'vip' })).toMatchObject({ status: 400 })
  const squad = { jogo: 'x'.repeat(61), recado: null, ate: Date.now() }
  expect(await bater(ana, { squad })).toMatchObject({ status: 400 })
})

test.each(['efeitoOpcoes', 'nomeEstilo', 'roblox', 'spotify'])('%s without end harms nobody else', async (campo) => {
  // 3000 levels make 18,001 letters of JSON, far above the 1000 allowed. The `nome` and `name`
  // beside it satisfy the forms, so the size is what gets refused.
  const semFim = JSON.parse(`${'{"a":'.repeat(3000)}1${'}'.repeat(3000)}`)
  expect(await bater(ana, { [campo]: { nome: 'a', name: 'a', semFim } })).toMatchObject({ status: 400 })
  expect(await ver(bia, ana)).toMatchObject({ nome: 'Ana' })
  expect(await bia.pedir('GET /servers/murel/membros')).toMatchObject({ status: 200 })
})

test('only an administrator may wear the staff’s effect', async () => {
  const caio = criarPessoa(servico, 'Caio')
  await bater(caio, { efeito: 'hanabi' })
  expect((await bater(caio, { efeito: 'rengar' })).perfil.efeito).toBe('hanabi')
  // The role changes under an open session, and the very next heartbeat counts it.
  servico.pecas.banco.fazer(`UPDATE conta SET papel = 'admin' WHERE id = ?`, caio.id)
  expect((await bater(caio, { efeito: 'rengar' })).perfil.efeito).toBe('rengar')
})
