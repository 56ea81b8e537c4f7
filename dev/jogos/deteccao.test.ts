import { execFileSync } from 'node:child_process'
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import {
  criarJogoAberto,
  criarJogosDetectados,
  criarProcessos,
  PROCESSO_VALORANT,
} from '../../main/jogos/deteccao/index.ts'
import { executarNoSistema } from '../../main/sistema/programas.ts'
import { abrirProcesso } from '../windows/maquina.mjs'
import { pastaDeTeste } from './pasta.ts'

const WINDOWS = join(import.meta.dirname, '../windows')
const plataforma = 'win32'
let dados: string

beforeEach(() => {
  dados = pastaDeTeste()
  vi.stubEnv('SystemRoot', WINDOWS).stubEnv('MUREL_DADOS', dados)
})
afterEach(() => void vi.unstubAllEnvs())

/** The real program, with all the time that a busy machine needs. */
const executar = (programa: string, args: string[]) => executarNoSistema(programa, args, 50_000)

test.each([
  [['notcod.exe', 'cs2.exe'], null],
  [['ROBLOXPLAYERBETA.EXE'], { id: 'roblox', nome: 'Roblox' }],
  [['"C:\\Jogos\\ROB RUN.exe" -tela'], { id: 'robrun', nome: 'ROB RUN' }],
  [['RobRun.exe', 'FortniteClient-Win64-Shipping.exe'], { id: 'fortnite', nome: 'Fortnite' }],
])('among %j the game is %j', async (processos, jogo) => {
  for (const linha of processos) abrirProcesso(dados, linha)
  expect(await criarJogosDetectados({ plataforma, executar }).atual()).toEqual(jogo)
})

test('Valorant is found, although the table would cut its name', async () => {
  const aberto = () => criarJogoAberto({ processo: PROCESSO_VALORANT, plataforma, executar }).cs2()
  expect(await aberto()).toBe(false)
  abrirProcesso(dados, PROCESSO_VALORANT)
  expect(String(execFileSync(join(WINDOWS, 'System32/tasklist.exe')))).toContain('VALORANT-Win64-Shipping.e ')
  expect(await aberto()).toBe(true)
})

test('a list that hangs is given up', async () => {
  mkdirSync(join(dados, 'System32'))
  writeFileSync(join(dados, 'System32/tasklist.exe'), '#!/bin/sh\necho \'"cs2.exe"\'\nexec sleep 600', { mode: 0o755 })
  vi.stubEnv('SystemRoot', dados)
  await expect(executarNoSistema('tasklist', [], 50)).rejects.toMatchObject({ killed: true })
})

test('an answer serves for 30 s, is shared while it is asked for, and outlives failures by two minutes', async () => {
  let segundos = 0
  const executar = vi.fn(async () => '"cs2.exe","1"').mockName('tasklist')
  const { cs2 } = criarJogoAberto({ plataforma, executar, agora: () => segundos * 1000 })
  expect(await Promise.all([cs2(), cs2()])).toEqual([true, true])
  executar.mockRejectedValue(new Error('travou'))
  const vistos = []
  for (segundos of [29, 100, 129, 130]) vistos.push([await cs2(), executar.mock.calls.length])
  expect(vistos).toEqual([
    [true, 1],
    [true, 2],
    [true, 2],
    [false, 3],
  ])
})

test('one process list answers every question', async () => {
  const executar = vi.fn(async () => '"VALORANT-Win64-Shipping.exe","1"\r\n"cod.exe","2"')
  const processos = criarProcessos({ plataforma, executar })
  const perguntas = () => [
    criarJogoAberto({ processos }).cs2(),
    criarJogoAberto({ processo: PROCESSO_VALORANT, processos }).cs2(),
    criarJogosDetectados({ processos }).atual(),
  ]
  expect(await Promise.all(perguntas())).toEqual([false, true, { id: 'cod', nome: 'Call of Duty' }])
  await Promise.all(perguntas())
  expect(executar).toHaveBeenCalledOnce()
})

test('live data counts as the game being open for 30 s more, and other systems are never asked', async () => {
  let [aoVivo, agora] = [true, 0]
  const executar = vi.fn(async () => '')
  const { cs2 } = criarJogoAberto({ plataforma, executar, agora: () => agora, gsi: () => ({ aoVivo }) })
  expect(await cs2()).toBe(true)
  ;[aoVivo, agora] = [false, 29_999]
  expect(await cs2()).toBe(true)
  expect(await criarJogoAberto({ plataforma: 'linux', executar }).cs2()).toBe(false)
  expect(await criarJogosDetectados({ plataforma: 'linux', executar }).atual()).toBeNull()
  expect(executar).not.toHaveBeenCalled()
  agora++
  expect(await cs2()).toBe(false)
})
