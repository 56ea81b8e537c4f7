/*
 * Tests the diagnostics from the day's file down to the readers that feed it. The file tests send
 * records to a receiver made by criarDiagnostico and read back what it wrote, each in a new
 * temporary folder. The portrait, log and GPU page tests give their readers prepared text, so they
 * need neither Windows nor a real card. Sizes and ages lie close to the limits in the code, so
 * changing a limit there means changing the numbers here.
 */
import { mkdtempSync, readdirSync, readFileSync, statSync, truncateSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { app } from 'electron'
import { describe, expect, test } from 'vitest'
import { lerPaginaDaGpu } from './gpu.ts'
import { criarDiagnostico, emUmaLinha } from './index.ts'
import { linhasDoEncoder, prepararLogChromium } from './motor.ts'
import { type Perguntar, retratoDoSistema } from './sistema.ts'

const pastaNova = () => mkdtempSync(join(tmpdir(), 'murel-'))
const MIB = 1024 * 1024

describe('a day’s file', () => {
  /** Diagnostics in a folder of their own, without what takes a while to find out. */
  function montar() {
    const pasta = pastaNova()
    const receber = criarDiagnostico(pasta)
    // The receiver names its file by the UTC day, so the path is built from the same ISO date.
    const dia = join(pasta, `${new Date().toISOString().slice(0, 10)}.jsonl`)
    const lidas = () =>
      readFileSync(dia, 'utf8')
        .trimEnd()
        .split('\n')
        .map((linha) => JSON.parse(linha))
    return { pasta, dia, receber, lidas }
  }

  test('gets the load of the machine on the own share’s samples alone', () => {
    const { receber, lidas } = montar()
    const registros = [
      { t: '1', lado: 'assiste', fps: 30 },
      { t: '2', tipo: 'voz' },
      { t: '3', lado: 'envia', tipo: 'resumo' },
      { t: '4', lado: 'envia', fps: 60 },
      { t: '5', lado: 'envia', fps: 60 },
    ]
    for (const registro of registros) receber(registro)
    // The first "envia" record also starts the GPU portrait, which is written later. Reading in
    // the same synchronous run sees the five records alone.
    expect(lidas().map(({ sis, ...resto }) => resto)).toEqual(registros)
    // The third record comes from the sharing side but has a tipo, so it gets no load.
    expect(lidas().map((linha) => 'sis' in linha)).toEqual([false, false, false, true, true])
    const numero = expect.any(Number)
    // Processor load is a difference between two readings, so the first sample has none and gives
    // null.
    expect(lidas()[3].sis).toEqual({ cpuPct: null, murelPct: numero, murelGpuPct: numero, ramLivrePct: numero })
  })

  test('goes after a week', () => {
    const { pasta, receber } = montar()
    for (const [nome, dias] of [
      ['velho.jsonl', 8],
      ['novo.jsonl', 6],
    ] as const) {
      // utimesSync takes seconds, while Date.now gives milliseconds.
      const quando = Date.now() / 1000 - dias * 24 * 60 * 60
      writeFileSync(join(pasta, nome), '')
      utimesSync(join(pasta, nome), quando, quando)
    }
    // Old files are swept on a receiver's first record only, so both files must exist before this
    // call. The limit is seven days: eight goes, six stays.
    receber({ t: '1' })
    expect(readdirSync(pasta)).toEqual([expect.stringContaining('.jsonl'), 'novo.jsonl'])
  })

  test('takes no more once it is full', () => {
    const { dia, receber } = montar()
    receber({ t: '1' })
    // Stretches the file to exactly the limit. Only a larger file is refused, so record 2 is still
    // written and takes it over, and record 3 is dropped.
    truncateSync(dia, 20 * MIB)
    receber({ t: '2' })
    const cheio = statSync(dia).size
    expect(cheio).toBeGreaterThan(20 * MIB)
    receber({ t: '3' })
    expect(statSync(dia).size).toBe(cheio)
  })
})

/**
 * Each line starts with its number and is padded to the given length, so the tests can tell which
 * lines were kept.
 */
const linhas = (quantas: number, tamanho: number) => Array.from({ length: quantas }, (_, i) => `${i}`.padEnd(tamanho))

// The limit is 16,000 characters. 13 lines of 100 fit; 50 of 400 make over 20,000, and the last 12
// bring that under 5,000. Two lines of 9,000 are both among the last 12, so cutting lines does not
// help and only the kind is left.
test.each([
  ['whole', { t: 'x', linhas: linhas(13, 100) }, { t: 'x', linhas: linhas(13, 100) }],
  ['with its last lines', { t: 'x', linhas: linhas(50, 400) }, { t: 'x', linhas: linhas(50, 400).slice(-12) }],
  [
    'as its kind alone when its lines are not what is long',
    { t: 'x', lado: 'envia', nota: 'y'.repeat(20_000) },
    { t: 'x', lado: 'envia', cortado: true },
  ],
  [
    'as its kind alone when few lines are too long',
    { t: 'x', tipo: 'z', linhas: linhas(2, 9000) },
    { t: 'x', tipo: 'z', cortado: true },
  ],
])('a record is written %s', (_, registro, escrito) => {
  expect(JSON.parse(emUmaLinha(registro))).toEqual(escrito)
})

describe('the machine’s portrait', () => {
  // Keyed by the last argument of each command, which is how perguntar below picks its answer.
  const WINDOWS: Record<string, string> = {
    HwSchMode: '\r\nHKEY_LOCAL_MACHINE\\…\\GraphicsDrivers\r\n    HwSchMode    REG_DWORD    0x2\r\n\r\n',
    AutoGameModeEnabled: '    AutoGameModeEnabled    REG_DWORD    0x0\r\n',
    '/getactivescheme': 'GUID do Esquema de Energia: 381b4222-f694-41f0-9685-ff5bb260df2e  (Jogos (máximo))\r\n',
    '/NH': '"System","4"\r\n"OBS64.exe","10"\r\n"jogo.exe","11"\r\n"obs32.exe","12"\r\n"vgc.exe","13"\r\n',
  }
  const perguntar =
    (saidas: Record<string, string>): Perguntar =>
    async (_, ...args) =>
      saidas[args.at(-1) ?? ''] ?? ''

  test('reads what Windows prints', async () => {
    // OBS64.exe and obs32.exe give one "OBS", and programs without a label are left out. The
    // plan's name keeps its inner parentheses, and 0x0 reads as false rather than as no answer.
    expect(await retratoDoSistema({ tipo: 'tela', nome: 'Tela 1' }, perguntar(WINDOWS))).toMatchObject({
      tipo: 'sistema',
      energia: 'Jogos (máximo)',
      agendamentoGpu: 'ligado',
      modoJogo: false,
      programas: ['OBS', 'Vanguard (Riot)'],
      fonte: { tipo: 'tela', nome: 'Tela 1' },
      monitores: [{ w: 1920, h: 1080, escala: 1, hz: 60, id: 1 }],
      versoes: { app: app.getVersion() },
    })
  })

  test.each([
    ['no answers', {}, { energia: null, agendamentoGpu: null, modoJogo: null, programas: [] }],
    ['other values', { HwSchMode: 'HwSchMode REG_DWORD 0x1' }, { agendamentoGpu: 'desligado' }],
  ])('stands with %s', async (_, saidas, esperado) => {
    expect(await retratoDoSistema(null, perguntar(saidas))).toMatchObject(esperado)
  })
})

describe('the engine’s log', () => {
  test('is turned on before the engine starts, and begins anew once large', () => {
    const pasta = pastaNova()
    const log = join(pasta, 'chromium.log')
    // One byte over the limit, since a log of exactly 4 MiB is kept.
    writeFileSync(log, Buffer.alloc(4 * MIB + 1))
    expect(prepararLogChromium(pasta)).toBe(log)
    expect(statSync(log, { throwIfNoEntry: false })).toBeUndefined()
    expect(app.commandLine.getSwitchValue('log-file')).toBe(log)
    expect(app.commandLine.getSwitchValue('vmodule')).toContain('*rtc_video_encoder*=1')
  })

  test('stays off where the folder can’t be made', () => {
    // /dev/null is not a folder, so making one inside it fails even with full rights.
    expect(prepararLogChromium('/dev/null/x')).toBeUndefined()
  })

  test('gives its last lines about encoding', async () => {
    const log = join(pastaNova(), 'chromium.log')
    const util = (i: number) => `[ERROR:rtc_video_encoder.cc(${i})] ${'x'.repeat(500)}`
    const tudo = Array.from({ length: 60 }, (_, i) => `${util(i)}\r\n[INFO:bus.cc] nada`).join('\n')
    // The old lines take 650,000 bytes, more than the 256 KiB read from the end. Some of them
    // still fall in that tail and match, but the 60 newer matches fill the last 40 places.
    writeFileSync(log, `${'NVENC antigo\n'.repeat(50_000)}${tudo}`)
    const lidas = await linhasDoEncoder(log)
    expect(lidas).toHaveLength(40)
    // The line is longer than 400 characters, so its end is cut; the line from bus.cc after it is
    // filtered out.
    expect(lidas?.[39]).toBe(util(59).slice(0, 400))
    expect(await linhasDoEncoder(`${log}.nada`)).toBeNull()
  })
})

test('the engine’s GPU page tells the card, its encoders and their troubles', () => {
  const texto = `Driver Information
==================
GPU0
:
VENDOR= 0x10de, DEVICE= 0x2484 *ACTIVE*
GPU1
:
VENDOR= 0x1414
Driver Bug Workarounds
======================
*
disable_d3d11_vp8_decoder
*
outro_contorno
Video Acceleration Information
==============================
Decode h264 baseline
:
64x64 to 4096x4096 pixels
Encode h264 high
:
32x32 to 3840x2160 pixels, and/or 30.000 fps
Encode h264 high
:
32x32 to 2160x3840 pixels, and/or 30.000 fps
Encode h264 high: 32x32 to 3840x2160 pixels, and/or 30.000 fps
Encode av1: 32x32 to 1920x1080 pixels
Log Messages
============
GpuProcessHost: tudo bem
MediaFoundation: ${'e'.repeat(400)}`
  const { logGpu, ...resto } = lerPaginaDaGpu(texto)
  // The 2160x3840 entry is dropped as upright, and the one-line h264 entry equals the first, so it
  // appears once. Without a frame rate, av1 gets no "@".
  expect(resto).toEqual({
    gpuAtiva: 'VENDOR= 0x10de, DEVICE= 0x2484',
    encodersHw: ['h264 high 3840x2160@30', 'av1 1920x1080'],
    workarounds: ['disable_d3d11_vp8_decoder', 'outro_contorno'],
  })
  // The first message does not speak of encoding and is dropped; the other is cut to 300
  // characters.
  expect(logGpu.map((linha) => linha.length)).toEqual([300])
  // For encodersHw, null means the page told nothing, while an empty list would mean it was read
  // and named no encoder.
  expect(lerPaginaDaGpu('')).toEqual({ gpuAtiva: null, encodersHw: null, workarounds: [], logGpu: [] })
})
