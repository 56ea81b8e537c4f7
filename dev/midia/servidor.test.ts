import { once } from 'node:events'
import { SignalRequest, SignalResponse } from '@livekit/protocol'
import { afterAll, expect, test } from 'vitest'
import { WebSocket } from 'ws'
import { criarMidiaLocal } from './index.ts'
import { assinar, type Passe } from './passe.ts'

const midia = criarMidiaLocal()
const servidor = await midia.ligar()
afterAll(midia.desligar)

const room = 'geral'
const ana: Passe = { sub: 'ana', video: { room, roomJoin: true } }
const endereco = (passe: Passe, chaves = servidor) => `/rtc?access_token=${assinar(chaves, passe)}`

test.each([
  ['a forged token', endereco(ana, { ...servidor, segredo: 'outro' }), 401],
  ['a token without the right to join', endereco({ ...ana, video: { room, roomAdmin: true } }), 401],
  ['a token of nobody', endereco({ video: ana.video }), 401],
  ['an address that is none', '//', 404],
])('%s is turned away', async (_, caminho, status) => {
  const [erro] = await once(new WebSocket(servidor.url + caminho), 'error')
  expect(erro.message).toContain(status)
})

test.each<[string, Passe['video']]>([
  ['RemoveParticipant', ana.video],
  ['RemoveParticipant', { room: 'outra', roomAdmin: true }],
  ['DeleteRoom', { room, roomAdmin: true }],
])('%s is refused to %j', async (comando, video) => {
  const { status } = await fetch(`${servidor.url.replace('ws', 'http')}/twirp/livekit.RoomService/${comando}`, {
    method: 'POST',
    headers: { authorization: `Bearer ${assinar(servidor, { video })}` },
    body: JSON.stringify({ room, identity: 'ana' }),
  })
  expect(status).toBe(401)
})

test.each([true, false])('publishing and metadata follow the token (allowed: %s)', async (pode) => {
  const video = { ...ana.video, canPublish: pode, canUpdateOwnMetadata: pode }
  const socket = new WebSocket(servidor.url + endereco({ sub: `pode-${pode}`, video: { ...video, room: `${pode}` } }))
  const ouvidos: unknown[] = []
  socket.on('message', (bytes: Buffer) => ouvidos.push(SignalResponse.fromBinary(bytes).message.case))
  await once(socket, 'open')
  socket.send(new SignalRequest({ message: { case: 'addTrack', value: { cid: 'voz' } } }).toBinary())
  socket.send(new SignalRequest({ message: { case: 'updateMetadata', value: { metadata: '{}' } } }).toBinary())
  socket.send(new SignalRequest({ message: { case: 'pingReq', value: {} } }).toBinary())
  await expect.poll(() => ouvidos).toContain('pongResp')
  expect([ouvidos.includes('trackPublished'), ouvidos.includes('update')]).toEqual([pode, pode])
  socket.close()
})
