/*
 * Tests the line that carries the shortcuts and the helper process that reads it. The Windows
 * cases set the platform to win32 and point SystemRoot at a folder of their own, so that
 * criarTeclas starts a real child process from there. Its events arrive later and are gathered in
 * an array, which is why most expectations wait with vi.waitFor.
 */
import { chmodSync, mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import type { EventoDeTecla } from '#comum/tipos/teclas.ts'
import { linhaDosAtalhos } from './linha.ts'
import { criarTeclas } from './teclas.ts'

// In the second row 84 comes fifth, so it is cut before the four 17s shrink to one.
test.each([
  ['in the order of the actions', { ensurdecer: [18, 68], ptt: [17, 84] }, 'ptt:17,84;ensurdecer:18,68'],
  [
    'four at most, before repeats are dropped',
    { ptt: [17, 17, 17, 17, 84], mutar: [1, 2, 3, 4, 5, 6] },
    'ptt:17;mutar:1,2,3,4',
  ],
  ['only whole codes of keys', { ptt: [0, 255, 3.5, '17', null, 254], mutar: ['\n'], ensurdecer: 'x' }, 'ptt:254'],
  ['nothing of anything else', 'ptt', ''],
])('a line holds combinations %s', (_, combos, linha) => {
  expect(linhaDosAtalhos(combos)).toBe(linha)
})

/**
 * What is told when the helper ends by itself: a release for each action, held or not.
 */
const SOLTAS = ['ptt', 'mutar', 'ensurdecer'].map((id) => ({ tipo: 'soltou', id }))

/**
 * The helper is stopped through onTestFinished, so also when an expectation fails halfway.
 */
function abrirTeclas() {
  const eventos: EventoDeTecla[] = []
  const teclas = criarTeclas({ script: '/native/teclas.ps1', avisar: (evento) => eventos.push(evento) })
  onTestFinished(teclas.parar)
  return { ...teclas, eventos }
}

test('off Windows the page is told to watch its own window', () => {
  const { definir, eventos } = abrirTeclas()
  // Without combinations nothing is started and nothing is told; only a shortcut that can't be
  // watched brings 'indisponivel'.
  expect(definir({})).toEqual({ ativo: false })
  expect(eventos).toEqual([])
  expect(definir({ ptt: [84] })).toEqual({ ativo: false })
  expect(eventos).toEqual([{ tipo: 'indisponivel' }])
})

describe('on Windows', () => {
  const { platform } = process
  beforeEach(() => {
    // Set before definir is called, since the platform is read each time a helper is opened.
    Object.defineProperty(process, 'platform', { value: 'win32' })
    vi.stubEnv('SystemRoot', join(import.meta.dirname, '../../dev/windows'))
  })
  afterEach(() => {
    Object.defineProperty(process, 'platform', { value: platform })
    vi.unstubAllEnvs()
    vi.restoreAllMocks()
  })

  // Replaces the whole list of keys that are down: a key left out is released, and no codes at all
  // release everything.
  const apertar = (...codigos: number[]) =>
    writeFileSync(join(process.env['MUREL_DADOS'] ?? '', 'teclado'), codigos.join(' '))

  /** A Windows whose PowerShell does this instead. */
  function comPowerShell(corpo: string) {
    const windows = mkdtempSync(join(tmpdir(), 'murel-'))
    const pasta = join(windows, 'System32/WindowsPowerShell/v1.0')
    mkdirSync(pasta, { recursive: true })
    // A shell script despite its name, so it needs both its first line and the right to be
    // executed.
    writeFileSync(join(pasta, 'powershell.exe'), `#!/bin/sh\n${corpo}`)
    chmodSync(join(pasta, 'powershell.exe'), 0o755)
    vi.stubEnv('SystemRoot', windows)
  }

  test('combinations are told as they are held and released, also when they change under the fingers', async () => {
    const { definir, eventos } = abrirTeclas()
    apertar(17)
    expect(definir({ ptt: [17, 84] })).toEqual({ ativo: true })
    apertar(84, 17)
    await vi.waitFor(() => expect(eventos).toEqual([{ tipo: 'apertou', id: 'ptt' }]), 60_000)
    // The same process gets a second line. Key 17 is still down, so ptt ends and mutar begins
    // without a finger moving.
    expect(definir({ mutar: [17] })).toEqual({ ativo: true })
    await vi.waitFor(() =>
      expect(eventos.slice(1)).toEqual([
        { tipo: 'soltou', id: 'ptt' },
        { tipo: 'apertou', id: 'mutar' },
      ]),
    )
    apertar()
    await vi.waitFor(() => expect(eventos[3]).toEqual({ tipo: 'soltou', id: 'mutar' }), 60_000)
    expect(definir({})).toEqual({ ativo: false })
  })

  test('a watcher that dies with a key held releases every action, and the next request starts another', async () => {
    // The first definir answers the first read and brings the press; the second one lets the
    // script run on to its exit, with ptt never released.
    comPowerShell('read linha; echo "d ptt"; read linha; exit 1')
    const { definir, eventos } = abrirTeclas()
    definir({ ptt: [84] })
    await vi.waitFor(() => expect(eventos).toHaveLength(1), 60_000)
    definir({ ptt: [85] })
    await vi.waitFor(() => expect(eventos.slice(1)).toEqual([...SOLTAS, { tipo: 'indisponivel' }]), 60_000)
    // The dead helper was forgotten, so this opens a new process, whose first read brings "d ptt"
    // again.
    expect(definir({ ptt: [84] })).toEqual({ ativo: true })
    await vi.waitFor(() => expect(eventos.at(-1)).toEqual({ tipo: 'apertou', id: 'ptt' }), 60_000)
  })

  test('only lines of the protocol count', async () => {
    // Two lines get through: the word after "u ptt" is ignored, and blanks around "d mutar" don't
    // matter. cat then keeps the process alive, and its echo of "mutar:84" is no event either.
    comPowerShell('printf "\\nd\\nx ptt\\nd toString\\nu ptt extra\\n\\001\\377\\n  d \\t mutar \\r\\n"; cat')
    const { definir, eventos } = abrirTeclas()
    definir({ mutar: [84] })
    // Lines come in order, so once the last one has been told, the earlier ones have been dealt
    // with.
    await vi.waitFor(() => expect(eventos.at(-1)).toEqual({ tipo: 'apertou', id: 'mutar' }), 60_000)
    expect(eventos).toEqual([
      { tipo: 'soltou', id: 'ptt' },
      { tipo: 'apertou', id: 'mutar' },
    ])
  })

  test('a program that is not there leaves the shortcuts to the page, not dead', async () => {
    vi.stubEnv('SystemRoot', '/nada')
    const erro = vi.spyOn(console, 'error').mockImplementation(() => {})
    const { definir, eventos } = abrirTeclas()
    // A missing program shows at once as a process without a pid; the error event, and so the log,
    // comes only later.
    expect(definir({ ptt: [84] })).toEqual({ ativo: false })
    expect(eventos).toEqual([{ tipo: 'indisponivel' }])
    await vi.waitFor(
      () => expect(erro).toHaveBeenCalledWith('[teclas] leitor de teclas falhou:', expect.any(String)),
      60_000,
    )
  })
})
