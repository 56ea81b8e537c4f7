import { DisconnectReason } from '@livekit/protocol'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { abrirFigurantes } from '../dev/midia/ensaio/figurantes.ts'
import { escutar } from '../dev/midia/ensaio/ouvido.ts'
import { abrirServico, type Servico } from '../dev/servico/index.ts'
import { criarPessoa } from '../dev/servico/pessoa.ts'

let servico: Servico
let figurantes: Awaited<ReturnType<typeof abrirFigurantes>>
type Figurante = Awaited<ReturnType<typeof figurantes.entrar>>

beforeAll(async () => {
  servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  figurantes = await abrirFigurantes()
})
afterAll(() => Promise.all([figurantes.fechar(), servico.fechar()]))

const ate = (conferir: () => Promise<void>) => vi.waitFor(conferir, 60_000)
const fimDe = ({ sala }: Figurante) => sala.evaluate((room) => new Promise((fim) => room.once('disconnected', fim)))

test('sound and pictures reach whoever subscribes, and a mute silences', async () => {
  const ouvir = await escutar(figurantes.pagina)
  const ana = await figurantes.entrar(criarPessoa(servico, 'Ana'), 'geral', { tom: 440 })
  const bia = await figurantes.entrar(criarPessoa(servico, 'Bia'), 'geral', { assiste: true })
  await ate(async () => expect(await ouvir(440)).toBeCloseTo(0.25, 1))
  expect(await ouvir(880)).toBeLessThan(0.02)
  await ate(async () => expect(await bia.sala.evaluate((r) => r.activeSpeakers.map((p) => p.name))).toEqual(['Ana']))

  await ana.sala.evaluate(async ({ localParticipant }) => {
    const { Source } = window.LivekitClient.Track
    await localParticipant.setCameraEnabled(true, {}, { simulcast: true })
    const [som] = (await navigator.mediaDevices.getUserMedia({ audio: true })).getTracks()
    if (som) await localParticipant.publishTrack(som, { source: Source.ScreenShareAudio })
  })
  await figurantes.pagina.waitForFunction(() => (document.querySelector('video')?.videoWidth ?? 0) > 320)
  await ate(async () =>
    expect(await bia.sala.evaluate((r) => r.engine.pcManager?.subscriber?.getLocalDescription()?.sdp)).toMatch(
      /stereo=1/,
    ),
  )

  await ana.mutar()
  await ate(async () => expect(await ouvir(440)).toBeLessThan(0.01))
  await Promise.all([ana.sair(), bia.sair()])
})

test('the service speaks into a room, puts the expelled out, and ends a deleted room', async () => {
  const [dona, caio] = [criarPessoa(servico, 'Dona'), criarPessoa(servico, 'Caio')]
  const { banco } = servico.pecas
  banco.fazer(`INSERT INTO servidor (id, nome, dono) VALUES ('toca', 'Toca', ?)`, dona.id)
  banco.fazer(`INSERT INTO membro VALUES ('toca', ?), ('toca', ?)`, dona.id, caio.id)
  const { channel } = await dona.pedir('POST /channels?server=toca', {
    kind: 'voice',
    name: 'Papo',
    server: 'toca',
  })
  const [daDona, doCaio] = [await figurantes.entrar(dona, channel.id), await figurantes.entrar(caio, channel.id)]

  const recebidos = await doCaio.sala.evaluateHandle((room) => {
    const lista: unknown[] = []
    room.on('dataReceived', (bytes, de, _, topico) => lista.push([new TextDecoder().decode(bytes), !de, topico]))
    return lista
  })
  await ate(async () => {
    await servico.pecas.midia.avisar(channel.id, 'avisos', { oi: 1 })
    expect(await recebidos.jsonValue()).toContainEqual(['{"oi":1}', true, 'avisos'])
  })

  const [fimDoCaio, fimDaDona] = [fimDe(doCaio), fimDe(daDona)]
  await figurantes.pagina.evaluate('0')
  await dona.pedir(`POST /servers/toca/membros/${caio.id}/expulsar`, {})
  expect(await fimDoCaio).toBe(DisconnectReason.PARTICIPANT_REMOVED)
  await dona.pedir(`DELETE /channels/voice/${channel.id}?server=toca`)
  expect(await fimDaDona).toBe(DisconnectReason.ROOM_DELETED)
})

test('a client comes back by itself after the media server died', async () => {
  const { sala } = await figurantes.entrar(criarPessoa(servico, 'Edu'), 'jogos', { tom: 440 })
  await servico.midia.desligar()
  await ate(async () => expect(await sala.evaluate((room) => room.state)).not.toBe('connected'))
  await servico.midia.ligar()
  await ate(async () => expect(await sala.evaluate((room) => room.state)).toBe('connected'))
})

test('a token signed with another secret opens nothing', async () => {
  const { url, token } = await criarPessoa(servico, 'Fê').pedir('POST /token', { room: 'geral' })
  const validar = (token: string) => fetch(`${url.replace('ws', 'http')}/rtc/validate?access_token=${token}`)
  expect((await validar(token)).status).toBe(200)
  expect((await validar(token.replace(/[^.]+$/, 'A'.repeat(43)))).status).toBe(401)
})
