/*
 * Starts a fresh service in memory for each test and talks to it over real WebSockets. `entrar`
 * gets a ticket, opens the socket and waits for the state that greets it. The tests then send
 * commands through `dizer` and read states through `estado`, in order of arrival. The service
 * shares this process and its `relogio`, so a test can move the time.
 */
import { on, once } from 'node:events'
import { expect, onTestFinished, test } from 'vitest'
import { WebSocket } from 'ws'
import { abrirServico } from '../index.ts'
import { criarPessoa, type Pessoa } from '../pessoa.ts'
import { relogio } from '../relogio.ts'

const VIDEO = { mode: 'youtube', videoId: 'abcdefghijk' }

async function abrir() {
  const servico = await abrirServico({ arquivo: ':memory:', porta: 0 })
  onTestFinished(servico.fechar)
  const socket = (room: string, t: string) =>
    new WebSocket(`${servico.endereco.replace('http', 'ws')}/watch?room=${room}&t=${t}`)
  const ticketDe = async (pessoa: Pessoa, room: string, path = '/watch'): Promise<string> =>
    (await pessoa.pedir('POST /auth/socket-ticket', { path, room }))['ticket']

  async function entrar(nome: string) {
    const pessoa = criarPessoa(servico, nome)
    const ws = socket('youtube', await ticketDe(pessoa, 'youtube'))
    // Listens before the socket can open, so the greeting is queued and not lost. Frames of
    // `viewers` are skipped below.
    const quadros = on(ws, 'message')
    async function estado() {
      for (;;) {
        const quadro = JSON.parse(String((await quadros.next()).value?.[0]))
        if (quadro.t === 'state') return quadro
      }
    }
    const dizer = (comando: object) => ws.send(JSON.stringify(comando))
    return { id: pessoa.id, ws, dizer, estado, primeiro: await estado() }
  }
  return { servico, socket, ticketDe, entrar }
}

test('a ticket opens its own path and room, once, for somebody who may talk there', async () => {
  const { servico, socket, ticketDe } = await abrir()
  const ana = criarPessoa(servico, 'Ana')
  const abre = (room: string, ticket: string) => once(socket(room, ticket), 'open').then(Boolean, () => false)
  const ticket = await ticketDe(ana, 'youtube')
  // The elements are awaited in turn, so the second try comes after the first has used up the
  // ticket.
  expect([await abre('youtube', ticket), await abre('youtube', ticket)]).toEqual([true, false])
  expect(await abre('cinema', await ticketDe(ana, 'youtube'))).toBe(false)
  expect(await abre('youtube', await ticketDe(ana, 'youtube', '/partidas'))).toBe(false)
  expect(await abre('alheia', await ticketDe(ana, 'alheia'))).toBe(false)
})

test('the position runs on the clock, and only news is passed on', async () => {
  const { entrar } = await abrir()
  const ana = await entrar('Ana')
  ana.dizer({ t: 'load', ...VIDEO })
  expect(await ana.estado()).toMatchObject({ ...VIDEO, playing: true, host: ana.id })

  relogio.adiantar(100_000)
  const bia = await entrar('Bia')
  // The load put the position at 0, and 100 000 ms are 100 s; real time may add a little.
  expect(bia.primeiro.position).toBeGreaterThanOrEqual(100)
  ana.dizer({ t: 'pause', position: 40 })
  await bia.estado()

  // None of these three changes the room: 41 is within the tolerance of 40, and a tick counts only
  // from the host. `ready` is answered with the current state, so a wrongly accepted command would
  // show up first.
  bia.dizer({ t: 'pause', position: 41 })
  bia.dizer({ t: 'tick', position: 7 })
  bia.dizer({ t: 'ready', ready: true })
  expect(await bia.estado()).toMatchObject({ position: 40, playing: false, host: ana.id })
  ana.dizer({ t: 'tick', position: 7 })
  expect(await bia.estado()).toMatchObject({ position: 7, playing: false })
  bia.dizer({ t: 'play', position: 7 })
  expect(await bia.estado()).toMatchObject({ playing: true, host: bia.id })
})

test.each(['{', '{"t":"play","position":"7"}', '{"t":"load","mode":"youtube","videoId":"../../x"}'])(
  'the frame %s closes its socket',
  async (quadro) => {
    const { ws } = await (await abrir()).entrar('Ana')
    ws.send(quadro)
    expect((await once(ws, 'close'))[0]).toBe(1007)
  },
)
