/*
 * Runs the match acceptor against fake helper processes and a fake clock. The tests play the
 * helper: they write its answers as JSON lines, read the commands that come back on its input, and
 * move time by hand to reach pauses, timeouts and restarts. `abrir` builds a fresh acceptor each
 * time and asks it to accept at once.
 */
import type { ChildProcessWithoutNullStreams } from 'node:child_process'
import { EventEmitter } from 'node:events'
import { PassThrough } from 'node:stream'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createCs2Acceptor } from './aceite.ts'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function criarProcesso() {
  const [stdin, stdout, stderr] = [new PassThrough(), new PassThrough(), new PassThrough()]
  // Emitting directly delivers the text at once, without waiting for the stream. `ouvido` empties
  // the input, so each call returns only what was written since the last.
  const escrever = (texto: string) => stdout.emit('data', texto)
  const dizer = (state: string) => escrever(`${JSON.stringify({ state })}\r\n`)
  const ouvido = () => String(stdin.read() ?? '')
  return Object.assign(new EventEmitter(), { stdin, stdout, stderr, kill: vi.fn(), escrever, dizer, ouvido })
}
type Processo = ReturnType<typeof criarProcesso>

function abrir(platform: NodeJS.Platform = 'win32') {
  const processos: Processo[] = []
  const present = vi.fn(() => true)
  function spawn() {
    processos.push(criarProcesso())
    return processos.at(-1) as unknown as ChildProcessWithoutNullStreams
  }
  const aceitador = createCs2Acceptor({ command: 'ps', script: 'a.ps1', platform, spawn, present, onChange() {} })
  aceitador.configure({ aceitar: true })
  return { ...aceitador, processos, present, ultimo: () => processos.at(-1) as Processo }
}

test('off Windows nothing starts', () => {
  const { snapshot, processos } = abrir('linux')
  expect(snapshot()).toMatchObject({ aceitar: false, state: 'unsupported', supported: false })
  expect(processos).toEqual([])
})

test('each answer brings one command, a pause for somebody away; only clicks count', () => {
  const { snapshot, configure, ultimo, present, processos } = abrir()
  // The command may not come within 849 ms of the answer. The 5000 ms after that show that it
  // comes only once, and stay short of the 12 seconds after which a silent helper is given up.
  const responder = (state: string) => {
    ultimo().dizer(state)
    vi.advanceTimersByTime(849)
    expect(ultimo().ouvido()).toBe('')
    vi.advanceTimersByTime(5000)
    return ultimo().ouvido()
  }
  present.mockReturnValue(false)
  expect([responder('ready'), snapshot().state]).toEqual(['scan\n', 'waiting'])
  configure({ soPresente: true })
  expect(responder('clicked')).toBe('pause\n')
  present.mockReturnValue(true)
  expect([responder('sent'), responder('clicked')]).toEqual(['scan\n', 'scan\n'])
  // Of the four answers two were `clicked`; `sent` adds nothing.
  expect([snapshot().count, processos.length]).toEqual([2, 1])
})

// The flood is 500 lines of 20 characters, 10,000 in one piece. In the second row a click follows
// the bad line in the same piece and must not count. A hang is the 850 ms before the command plus
// 12 seconds without an answer.
test.each<[string, (processo: Processo) => unknown]>([
  ['floods', (p) => p.escrever('{"state":"waiting"}\n'.repeat(500))],
  ['writes what is no answer', (p) => p.escrever('null\n{"state":"clicked"}\n')],
  ['names a state that is not its to name', (p) => p.dizer('disabled')],
  ['hangs', () => vi.advanceTimersByTime(850 + 12_000)],
  ['dies', (p) => p.emit('exit')],
  ['closes its input', (p) => p.stdin.emit('error', new Error('EPIPE'))],
])('a helper that %s is ended, unheard from then on, and replaced', (_, falhar) => {
  const { snapshot, ultimo, processos } = abrir()
  const primeiro = ultimo()
  primeiro.dizer('ready')
  falhar(primeiro)
  primeiro.dizer('clicked')
  // A late exit of the ended helper must not start a second replacement.
  primeiro.emit('exit')
  expect(snapshot()).toMatchObject({ state: 'worker-error', count: 0 })
  expect(primeiro.kill).toHaveBeenCalled()
  vi.advanceTimersByTime(3000)
  expect([snapshot().state, processos.length]).toEqual(['starting', 2])
})

test('three restarts and no more, and none without text recognition, until it is asked for again', () => {
  const { snapshot, configure, stop, ultimo, processos } = abrir()
  const inicio = Date.now()
  // No helper ever answers here, so the first and its three replacements all time out.
  // `Date.now()` follows the fake clock.
  vi.runAllTimers()
  expect([snapshot().state, processos.length, Date.now() - inicio]).toEqual(['worker-error', 4, 98_000])
  configure({ aceitar: true })
  ultimo().dizer('ocr-unavailable')
  vi.runAllTimers()
  expect([snapshot().state, processos.length]).toEqual(['ocr-unavailable', 5])
  expect(configure({ aceitar: true }).state).toBe('starting')
  stop()
  expect([snapshot().state, vi.getTimerCount()]).toEqual(['disabled', 0])
})

// Six exits are twice the restarts allowed in a row, yet the seventh helper starts, because each
// one before it had answered every second for about a minute.
test('hiccups of different days are never too many', () => {
  const { snapshot, ultimo, processos } = abrir()
  for (let dia = 0; dia < 6; dia++) {
    for (let segundos = 0; segundos <= 60; segundos++) {
      ultimo().dizer('waiting')
      vi.advanceTimersByTime(1000)
    }
    ultimo().emit('exit')
    vi.advanceTimersByTime(3000)
  }
  expect([snapshot().state, processos.length]).toEqual(['starting', 7])
})
