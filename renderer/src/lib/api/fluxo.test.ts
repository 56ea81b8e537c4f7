import { afterEach, beforeEach, expect, type Mock, test, vi } from 'vitest'
import { murelApp } from '../../teste/ponte.ts'
import type { Authed } from './estrada.ts'
import { esperaAntesDe, subscribeEvents } from './fluxo.ts'
import { createChatSubscriptions, criarAvisosPrivados } from './fluxosJuntos.ts'
import { abrirSocket } from './socket.ts'

interface Conexao {
  path: string
  enviar: (texto: string | Uint8Array) => Promise<void>
  cair: () => void
  fechada: boolean
}

let conexoes: Conexao[]
let recusar: number
const paradas: (() => void)[] = []

/** A service whose streams the test writes by hand. */
const authed: Authed = async (path, opts) => {
  if (recusar-- > 0) throw new Error('sem rede')
  let controle!: ReadableStreamDefaultController<Uint8Array>
  const corpo = new ReadableStream<Uint8Array>({
    start: (c) => {
      controle = c
    },
  })
  const conexao: Conexao = {
    path,
    enviar: async (texto) => {
      controle.enqueue(typeof texto === 'string' ? new TextEncoder().encode(texto) : texto)
      await vi.advanceTimersByTimeAsync(0)
    },
    cair: () => controle.close(),
    fechada: false,
  }
  opts?.signal?.addEventListener('abort', () => {
    conexao.fechada = true
    try {
      controle.error(new Error('abortada'))
    } catch {
      // Closed already.
    }
  })
  conexoes.push(conexao)
  return new Response(corpo, { headers: { 'content-type': 'text/event-stream; charset=utf-8' } })
}

beforeEach(() => {
  vi.useFakeTimers()
  conexoes = []
  recusar = 0
})
afterEach(() => {
  for (const parar of paradas.splice(0)) parar()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

function ouvir() {
  const eventos: unknown[] = []
  const estados: string[] = []
  paradas.push(
    subscribeEvents(
      authed,
      '/x',
      (e) => eventos.push(e),
      (e) => estados.push(e),
    ),
  )
  return { eventos, estados }
}
const passar = (ms: number) => vi.advanceTimersByTimeAsync(ms)

test('events come whole, however their bytes arrive', async () => {
  const { eventos, estados } = ouvir()
  await passar(0)
  const [conexao] = conexoes
  const bytes = new TextEncoder().encode(': oi\r\nevent: x\r\ndata:{"t":"ação"}\r\n\r\n')
  for (const byte of bytes) await conexao?.enviar(Uint8Array.of(byte))
  expect(eventos).toEqual([{ t: 'ação' }])
  expect(estados).toEqual(['connecting', 'live'])
})

test('a service that is away is asked gently, and quickly again once it spoke', async () => {
  expect([0, 1, 2, 3, 4, 9].map(esperaAntesDe)).toEqual([1000, 2000, 4000, 8000, 15_000, 15_000])
  recusar = 3
  const { estados } = ouvir()
  await passar(1000 + 2000 + 3999)
  expect(conexoes).toHaveLength(0)
  await passar(1)
  await conexoes[0]?.enviar('data:{"t":"ready"}\n')
  conexoes[0]?.cair()
  await passar(1000)
  expect(conexoes).toHaveLength(2)
  expect(estados.at(-1)).toBe('reconnecting')
})

test.each([
  ['35 s of silence', () => passar(35_000)],
  ['an event that is no JSON', () => conexoes[0]?.enviar('data:{\n')],
  ['a line without end', () => conexoes[0]?.enviar('x'.repeat(65_537))],
])('%s ends the connection, and another begins', async (_, estragar) => {
  const { eventos } = ouvir()
  await passar(0)
  await conexoes[0]?.enviar('data:{"t":"ready"}\n')
  await estragar()
  await passar(1000)
  expect(conexoes.map(({ fechada }) => fechada)).toEqual([true, false])
  expect(eventos).toEqual([{ t: 'ready' }])
})

test('when a stream falls silent, a socket that spoke until the line died connects again, and one that still speaks stays', async () => {
  const sockets: { url: string; close: Mock; onmessage: (evento: object) => void }[] = []
  vi.stubGlobal('WebSocket', function (this: (typeof sockets)[number], url: string) {
    sockets.push(Object.assign(this, { url, close: vi.fn() }))
  })
  murelApp.authAction.mockResolvedValue({ ticket: 't' })
  for (const path of ['/cortado', '/falante']) {
    paradas.push(abrirSocket({ base: 'https://murel.exemplo', path, aoReceber() {} }).fechar)
  }
  ouvir()
  await passar(0)
  await conexoes[0]?.enviar('data:{"t":"ready"}\n')
  await passar(15_000)
  sockets[0]?.onmessage({ data: '{}' })
  await passar(15_000)
  sockets[1]?.onmessage({ data: '{}' })
  expect(sockets.map(({ close }) => close.mock.calls.length)).toEqual([0, 0])
  await passar(5000)
  expect(sockets.map(({ close }) => close.mock.calls.length)).toEqual([1, 0])
  // It doesn't wait for a close that nobody answers.
  await passar(3000)
  expect(sockets.map(({ url }) => new URL(url).pathname)).toEqual(['/cortado', '/falante', '/cortado'])
})

test('a sign of life every 20 s keeps a quiet stream', async () => {
  ouvir()
  for (let i = 0; i < 5; i++) {
    await passar(20_000)
    await conexoes[0]?.enviar(':\n')
  }
  expect(conexoes).toHaveLength(1)
})

test('when the network returns, a wait is over at once and a living stream stays', async () => {
  recusar = 1
  ouvir()
  await passar(0)
  window.dispatchEvent(new Event('online'))
  await passar(0)
  await conexoes[0]?.enviar('data:{"t":"ready"}\n')
  window.dispatchEvent(new Event('online'))
  await passar(5000)
  expect(conexoes).toHaveLength(1)
})

test('chat rooms share one stream; each hears of itself, and is told when more than a moment may be missing', async () => {
  const subscribe = createChatSubscriptions(authed)
  const [geral, outra, papo] = [vi.fn(), vi.fn(), vi.fn()]
  const sair = subscribe('geral', geral)
  await passar(200)
  paradas.push(subscribe('geral', outra), subscribe('papo', papo))
  await passar(200)
  expect(conexoes.map(({ path }) => path)).toEqual(['/message/events?rooms=geral%2Cpapo'])
  await conexoes[0]?.enviar('data:{"t":"ready"}\ndata:{"t":"changed","room":"geral"}\ndata:{"t":"outra"}\n')
  conexoes[0]?.cair()
  await passar(1000)
  await conexoes[1]?.enviar('data:{"t":"ready"}\n')
  const [soAbriu, mudou] = [[true], [false]]
  expect(geral.mock.calls).toEqual([soAbriu, mudou, mudou])
  expect(outra.mock.calls).toEqual(geral.mock.calls)
  expect(papo.mock.calls).toEqual([soAbriu, mudou])

  sair()
  await passar(400)
  expect(conexoes).toHaveLength(2)
  paradas.push(subscribe('tv', () => {}))
  await passar(400)
  await conexoes[2]?.enviar('data:{"t":"ready"}\n')
  expect(papo.mock.calls.slice(2)).toEqual([soAbriu])
  for (const parar of paradas.splice(0)) parar()
  await passar(400)
  expect(conexoes.map(({ fechada }) => fechada)).toEqual([true, true, true])
})

test('of more rooms than an address holds the stream hears the one on the screen, whenever that was opened', async () => {
  const subscribe = createChatSubscriptions(authed)
  const salas = Array.from({ length: 1000 }, () => `text_${crypto.randomUUID()}`)
  const aberta = salas.at(-1) ?? ''
  paradas.push(...salas.map((sala) => subscribe(sala, () => {})))
  paradas.push(subscribe(aberta, vi.fn(), vi.fn()))
  await passar(400)
  const [{ path } = { path: '' }] = conexoes
  expect(path).toContain(aberta)
  expect(path.length).toBeLessThan(8000)
})

test('conversation notices share one stream, and a latecomer learns its state at once', async () => {
  const subscribe = criarAvisosPrivados(authed)
  const estados: string[] = []
  const sair = [subscribe(() => {})]
  await passar(0)
  await conexoes[0]?.enviar('data:{"t":"ready"}\n')
  sair.push(
    subscribe(
      () => {},
      (estado) => estados.push(estado),
    ),
  )
  expect([estados, conexoes.length]).toEqual([['live'], 1])
  for (const parar of sair) parar()
  paradas.push(
    subscribe(
      () => {},
      (estado) => estados.push(estado),
    ),
  )
  expect(estados[1]).toBe('connecting')
})

test('a listener that throws keeps neither the stream nor its neighbours from going on', async () => {
  const erros = vi.spyOn(console, 'error').mockReturnValue()
  const [quebrado, outro] = [vi.fn(() => expect.fail('quebrado')), vi.fn()]
  const subscribe = criarAvisosPrivados(authed)
  const naSala = createChatSubscriptions(authed)
  paradas.push(subscribe(quebrado), subscribe(outro), naSala('geral', quebrado), naSala('geral', outro))
  paradas.push(subscribeEvents(authed, '/x', quebrado, () => {}))
  await passar(400)
  for (const { enviar } of conexoes) await enviar('data:{"t":"ready"}\n')
  await passar(5000)
  expect(
    [conexoes.length, quebrado, outro, erros].map((f) => (typeof f === 'number' ? f : f.mock.calls.length)),
  ).toEqual([3, 3, 2, 3])
  erros.mockRestore()
})
