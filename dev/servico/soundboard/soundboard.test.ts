/*
 * Exercises the soundboard routes against a whole example service, which each test opens for
 * itself and closes when it ends. The first test watches the media part to see which play requests
 * reach a room. The second sets, reads and clears one person's entry sound as people with
 * different standing on two servers.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { soundboardSelection } from '#comum/soundboard.ts'
import { abrirExemplo } from '../exemplo/index.ts'

const sound = soundboardSelection({ id: 'boing', name: 'Boing', file: 'boing.mp3' })

async function abrir() {
  const mundo = await abrirExemplo()
  onTestFinished(() => mundo.servico.fechar())
  return mundo
}

test('an effect goes to the room only when it is sound and the caller is there under that session', async () => {
  const { servico, pessoas, servidores } = await abrir()
  const { midia } = servico.pecas
  // Every identity gets a session id derived from it, so Ana's requests pass only with her own
  // `PA_` id; Bia's gives 403.
  vi.spyOn(midia, 'participante').mockImplementation(async (_, identity) => ({ identity, sid: `PA_${identity}` }))
  const avisar = vi.spyOn(midia, 'avisar')
  const { ana, bia } = pessoas
  const tocar = async (pedido: object) =>
    (await ana.pedir('POST /soundboard/play', { sound, room: 'geral', sid: `PA_${ana.id}`, ...pedido })).status

  expect(await tocar({ sound: { ...sound, file: '../x.mp3' } })).toBe(400)
  expect(await tocar({ sid: `PA_${bia.id}` })).toBe(403)
  expect(await tocar({ room: servidores.fenda.voz('geral') })).toBe(403)
  expect(await tocar({})).toBe(200)
  // The whole list of calls is compared, so the three refused requests must have sent nothing.
  expect(avisar.mock.calls).toEqual([
    [
      'geral',
      'murel.soundboard.v1',
      { t: 'soundboard:play', room: 'geral', id: expect.any(String), by: ana.id, sound },
    ],
  ])
})

test('an entry sound holds on one server, where only its administrators set it', async () => {
  const { pessoas, servidores } = await abrir()
  const { ana, bia, helo, lia } = pessoas
  const noClube = servidores.clube.voz('Resenha')
  const daBia = (room: string) => `/soundboard/entry/${bia.id}?room=${room}`

  expect((await ana.pedir(`PATCH ${daBia('geral')}`, { sound })).status).toBe(403)
  expect(await helo.pedir(`PATCH ${daBia('geral')}`, { sound })).toEqual({ status: 200, sound })
  // Set through `geral` and read through `jogos`: the sound follows the room's server, not the
  // room.
  expect(await ana.pedir(`GET ${daBia('jogos')}`)).toEqual({ status: 200, sound })
  expect(await ana.pedir(`GET ${daBia(noClube)}`)).toEqual({ status: 200, sound: null })
  expect((await lia.pedir(`GET ${daBia(noClube)}`)).status).toBe(403)
  expect((await ana.pedir(`PATCH /soundboard/entry/${lia.id}?room=${noClube}`, { sound })).status).toBe(404)

  // A null sound clears the entry; reading it then still answers 200.
  await helo.pedir(`PATCH ${daBia('geral')}`, { sound: null })
  expect(await ana.pedir(`GET ${daBia('geral')}`)).toEqual({ status: 200, sound: null })
})
