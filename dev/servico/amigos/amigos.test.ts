import { randomUUID } from 'node:crypto'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { abrirServico, type Servico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'

let servico: Servico
let ana: Pessoa
let bia: Pessoa
let caio: Pessoa

beforeAll(async () => {
  servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  ana = criarPessoa(servico, 'Ana')
  bia = criarPessoa(servico, 'Bia')
  caio = criarPessoa(servico, 'Caio')
})
afterAll(() => servico.fechar())

async function unir(uma: Pessoa, outra: Pessoa) {
  await uma.pedir('POST /amigos/pedido', { conta: outra.id })
  await outra.pedir('POST /amigos/pedido', { conta: uma.id })
}
const mandar = (quem: Pessoa, room: string, text: string) =>
  quem.pedir('POST /message', { room, text, clientId: randomUUID() })

test('a tag leads to a request, a request to a friendship, and both hear of it', async () => {
  const [ouvirAna, ouvirBia] = [await ana.ouvir('/conversas/events'), await bia.ouvir('/conversas/events')]
  const { etiqueta } = await bia.pedir('GET /amigos')
  expect(etiqueta).toMatch(/^Bia#\d{1,4}$/)
  expect(await ana.pedir('POST /amigos/pedido', { etiqueta: 'Ninguém#1' })).toMatchObject({ status: 404 })
  expect(await ana.pedir('POST /amigos/pedido', { etiqueta: ` ${etiqueta} ` })).toMatchObject({ amizade: false })
  expect(await ouvirBia('pedido')).toMatchObject({ nome: 'Ana' })
  expect((await bia.pedir('GET /amigos')).pedidos.recebidos).toMatchObject([{ id: ana.id, nome: 'Ana' }])

  expect(await bia.pedir('POST /amigos/pedido', { conta: ana.id })).toMatchObject({ amizade: true })
  expect(await ouvirAna('amizade')).toMatchObject({ nome: 'Bia' })
  expect(await ana.pedir('GET /amigos')).toMatchObject({
    amigos: [{ id: bia.id, etiqueta }],
    pedidos: { enviados: [] },
  })
})

test('a conversation counts what is unread, and closes with the friendship', async () => {
  await unir(ana, bia)
  expect(await caio.pedir('POST /conversas/dm', { com: ana.id })).toMatchObject({ status: 403 })
  const { conversa } = await ana.pedir('POST /conversas/dm', { com: bia.id })
  expect((await bia.pedir('POST /conversas/dm', { com: ana.id })).conversa.id).toBe(conversa.id)
  await mandar(ana, conversa.id, 'um')
  await mandar(ana, conversa.id, 'dois')

  const minha = async (quem: Pessoa) => (await quem.pedir('GET /conversas')).conversas[0]
  expect(await minha(bia)).toMatchObject({
    tipo: 'dm',
    nome: 'Ana',
    com: { id: ana.id },
    naoLidas: 2,
    podeEscrever: true,
  })
  expect(await minha(ana)).toMatchObject({ naoLidas: 0, entradaSeq: 0 })
  const { readCursor } = await bia.pedir(`GET /history?room=${conversa.id}&limit=40`)
  await bia.pedir(`POST /conversas/${conversa.id}/lido`, { cursor: readCursor + 1000 })
  expect(await minha(bia)).toMatchObject({ naoLidas: 0 })
  await mandar(ana, conversa.id, 'três')
  expect(await minha(bia)).toMatchObject({ naoLidas: 1 })

  await bia.pedir(`POST /amigos/bloqueio/${ana.id}`, {})
  expect(await minha(ana)).toMatchObject({ podeEscrever: false })
  expect(await mandar(ana, conversa.id, 'ainda?')).toMatchObject({ status: 403 })
  expect(await ana.pedir('POST /amigos/pedido', { conta: bia.id })).toMatchObject({ status: 404 })
  await bia.pedir(`DELETE /amigos/bloqueio/${ana.id}`)
  await unir(ana, bia)
  expect(await mandar(ana, conversa.id, 'voltei')).toMatchObject({ status: 200 })
})

test('a group is made of friends, rings those who are there, and ends with its last member', async () => {
  await unir(ana, bia)
  expect(await ana.pedir('POST /conversas/grupo', { membros: [bia.id, caio.id] })).toMatchObject({ status: 403 })
  await unir(ana, caio)
  const { conversa } = await ana.pedir('POST /conversas/grupo', { membros: [bia.id, caio.id] })
  expect(conversa.nome).toBe('Bia, Caio')
  const caminho = `/conversas/${conversa.id}`
  const { conversas } = await ana.pedir('GET /conversas')
  expect(conversas[0].id).toBe(conversa.id)
  await mandar(bia, conversas[1].id, 'aqui também')
  expect((await ana.pedir('GET /conversas')).conversas[0].id).toBe(conversas[1].id)
  expect(await caio.pedir(`POST ${caminho}/ligar`, {})).toMatchObject({ status: 200 })

  const [ouvirAna, ouvirBia, ouvirCaio] = await Promise.all([ana, bia, caio].map((p) => p.ouvir('/conversas/events')))
  expect(await ana.pedir(`POST ${caminho}/ligar`, {})).toMatchObject({ tocou: true })
  const ligando = { conversa: conversa.id, de: ana.id, nome: 'Ana', grupo: expect.any(String) }
  expect(await ouvirBia?.('ligando')).toMatchObject(ligando)
  await bia.pedir(`POST ${caminho}/recusar`, {})
  expect(await ouvirAna?.('recusou')).toMatchObject({ conversa: conversa.id, por: bia.id })
  // Only now do the others hear something: the call itself was called off.
  await ana.pedir(`POST ${caminho}/recusar`, {})
  expect(await ouvirCaio?.('recusou')).toMatchObject({ por: ana.id })

  expect(await bia.pedir(`DELETE ${caminho}/membros/${caio.id}`)).toMatchObject({ status: 403 })
  for (const pessoa of [bia, caio, ana]) await pessoa.pedir(`DELETE ${caminho}/membros/${pessoa.id}`)
  expect(servico.pecas.banco.um('SELECT 1 FROM conversa WHERE id = ?', conversa.id)).toBeUndefined()
})

test('nobody rings a channel', async () => {
  expect(await ana.pedir('POST /conversas/geral/ligar', {})).toMatchObject({ status: 404 })
})
