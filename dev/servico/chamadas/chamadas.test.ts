/*
 * Tries tokens, muting, kicking and moving against a whole service with its database in memory. A
 * small HTTP server plays the media server: it notes each action with its body in one shared list
 * and gives the same answer to all. The tests lean on their order, because the second expects that
 * list to be still empty after the first.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { abrirServico, type Servico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'

let servico: Servico
let midia: Server
let admin: Pessoa
let bia: Pessoa
const mandados: [acao: string | undefined, corpo: unknown][] = []

beforeAll(async () => {
  midia = createServer(async (pedido, resposta) => {
    let texto = ''
    for await (const pedaco of pedido) texto += pedaco
    const corpo = JSON.parse(texto)
    // The action is the last part of the path, so `/twirp/livekit.RoomService/DeleteRoom` is noted
    // as DeleteRoom.
    mandados.push([pedido.url?.split('/').pop(), corpo])
    const tracks = [{ sid: 'TR_voz', source: 'MICROPHONE' }]
    resposta.end(JSON.stringify({ participants: [{ identity: bia.id, tracks }] }))
  })
  // Port 0 takes any free port, which is known only once it listens; the service needs it in its
  // settings.
  await new Promise<void>((pronto) => midia.listen(0, '127.0.0.1', pronto))
  const { port } = midia.address() as AddressInfo
  servico = await abrirServico({
    arquivo: ':memory:',
    porta: 0,
    midia: { url: `ws://127.0.0.1:${port}`, chave: 'chave', segredo: 'segredo' },
  })
  admin = criarPessoa(servico, 'Ana')
  bia = criarPessoa(servico, 'Bia')
  servico.pecas.banco.fazer(`UPDATE conta SET papel = 'admin' WHERE id = ?`, admin.id)
})
afterAll(async () => {
  // Connections that fetch keeps open would otherwise hold up the closing.
  midia.closeAllConnections()
  midia.close()
  await servico.fechar()
})

test('a moved person switches by themselves, and the moderator hears how it went', async () => {
  const mover = { target: bia.id, room: 'geral', destination: 'jogos' }
  // Bia has no voice stream open yet, so there is no app to ask.
  expect(await admin.pedir('POST /moderate/move', mover)).toMatchObject({ status: 409 })
  const ouvir = await bia.ouvir('/presence/voice-events?room=geral&sid=PA_1')
  expect(await bia.pedir('POST /moderate/move', mover)).toMatchObject({ status: 403 })

  for (const [ok, status] of [
    [true, 200],
    [false, 409],
  ] as const) {
    // Not awaited here: the request stays open until Bia answers further down.
    const mudanca = admin.pedir('POST /moderate/move', mover)
    const { id, ...aviso } = await ouvir('voice:move')
    expect(aviso).toMatchObject({ room: 'geral', destination: 'jogos', sourceSid: 'PA_1', by: admin.id })
    // Only the target may answer; the refused try leaves the move waiting for Bia.
    expect(await admin.pedir(`POST /moderate/move/${id}`, { ok: true })).toMatchObject({ status: 404 })
    await bia.pedir(`POST /moderate/move/${id}`, { ok })
    expect(await mudanca).toMatchObject({ status })
  }
})

test('the media server is told what moderators decide, and only that', async () => {
  const silenciar = { target: bia.id, kind: 'voice', muted: true, room: 'geral' }
  expect(await bia.pedir('POST /moderate', silenciar)).toMatchObject({ status: 403 })
  expect(mandados).toEqual([])
  await admin.pedir('POST /moderate', silenciar)
  await admin.pedir('POST /kick', { target: bia.id, room: 'geral' })
  // The first entry is the ListParticipants call with which silenciar finds the track 'TR_voz'.
  expect(mandados.slice(1)).toEqual([
    ['MutePublishedTrack', { room: 'geral', identity: bia.id, trackSid: 'TR_voz', muted: true }],
    ['RemoveParticipant', { room: 'geral', identity: bia.id }],
  ])
})

test('a token opens one room for one person; a closed room takes nobody new', async () => {
  const { token, murelToken } = await bia.pedir('POST /token', { room: 'geral' })
  expect(murelToken).toBeTruthy()
  expect(JSON.parse(Buffer.from(token.split('.')[1], 'base64url').toString())).toMatchObject({
    sub: bia.id,
    name: 'Bia',
    video: { roomJoin: true, room: 'geral' },
  })
  await admin.pedir('POST /channels/voice/geral/trancar', { trancado: true })
  expect(await bia.pedir('POST /token', { room: 'geral' })).toMatchObject({ status: 403 })
  // Her presence now places her in the room, which counts as coming back and not as entering anew.
  await bia.pedir('POST /presence', { voice: 'geral', roblox: null, squad: null })
  expect(await bia.pedir('POST /token', { room: 'geral' })).toMatchObject({ status: 200 })
})
