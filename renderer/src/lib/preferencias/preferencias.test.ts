import { beforeEach, expect, test, vi } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import type { Configuracao } from '../../../../comum/tipos/configuracao.ts'
import type { Conta } from '../../../../comum/tipos/sessao.ts'
import { empurrar, murelApp } from '../../ponteFalsa.ts'
import { type ConfiguracaoDaPagina, carregar } from './carga.ts'
import { entrarComo } from './entrar.ts'
import { telaDe } from './tela.ts'
import { useConfiguracao } from './useConfiguracao.ts'

vi.mock('../../ponte.ts', () => import('../../ponteFalsa.ts'))

const BASE = 'https://murel.exemplo'
const ana: Conta = { id: 'u1', displayName: 'Ana', birthDate: '2000-02-29' }
const guardar = async (registro: Configuracao) => {
  await murelApp.saveConfig(registro)
  murelApp.saveConfig.mockClear()
}
const entrou = () => murelApp.authRestore.mockResolvedValue({ account: ana, accessToken: 'x', expiresAt: 0 })

beforeEach(() => {
  vi.clearAllMocks()
  murelApp.authRestore.mockResolvedValue(null)
})

const ATUAL = { prefsVersion: 4, videoCodecAuto: true }
test.each<[string, Configuracao, Configuracao, number]>([
  ['a first start', {}, ATUAL, 2],
  ['a record of today', { ...ATUAL, video: { codec: 'vp8' } }, { ...ATUAL, video: { codec: 'vp8' } }, 0],
  [
    'an older form of the preferences',
    { ...ATUAL, prefsVersion: 3, audio: { noise: 'ia' }, video: { fps: 30 }, tema: 'neve' },
    { ...ATUAL, tema: 'neve' },
    1,
  ],
  [
    'an old noise level',
    { ...ATUAL, audio: { noise: 'ia', gate: true } },
    { ...ATUAL, audio: { noise: 'max', gate: true } },
    1,
  ],
  [
    'an old codec',
    { prefsVersion: 4, video: { codec: 'vp8', fps: 60 } },
    { ...ATUAL, video: { codec: 'auto', fps: 60 } },
    1,
  ],
])('%s is brought up to date, and saved once a step', async (_, antes, depois, vezes) => {
  await guardar(antes)
  expect(await carregar()).toEqual({ ...depois, account: null })
  expect(murelApp.saveConfig).toHaveBeenCalledTimes(vezes)
  expect(await murelApp.loadConfig()).toEqual(depois)
})

test.each([
  ['', 'Ana'],
  ['Aninha', 'Aninha'],
])('a restored session fills a nickname of %j in as %j, in memory only', async (apelido, mostrado) => {
  const registro = { ...ATUAL, tokenUrl: BASE, apelido }
  await guardar(registro)
  entrou()
  expect(await carregar()).toEqual({ ...registro, account: ana, name: 'u1', apelido: mostrado })
  expect(murelApp.saveConfig).not.toHaveBeenCalled()
})

test('the end of a session signs out of that service alone', async () => {
  await guardar({ ...ATUAL, tokenUrl: BASE })
  entrou()
  const { result } = await renderHook(() => useConfiguracao())
  await expect.poll(() => result.current.config?.account).toEqual(ana)
  empurrar('onAuthExpired', 'https://outro.exemplo')
  expect(result.current.config?.account).toEqual(ana)
  empurrar('onAuthExpired', BASE)
  await expect.poll(() => result.current.config?.account).toBeNull()
  expect(murelApp.saveConfig).not.toHaveBeenCalled()
})

test('a record that cannot be had can be asked for again', async () => {
  await guardar({ ...ATUAL, tema: 'neve' })
  murelApp.loadConfig.mockRejectedValueOnce(new Error('fora'))
  const { result } = await renderHook(() => useConfiguracao())
  await expect.poll(() => result.current.falha).toBe(true)
  result.current.tentar()
  await expect.poll(() => result.current.config?.tema).toBe('neve')
  expect(result.current.falha).toBe(false)
})

test.each([
  ['entrada', {}],
  ['entrada', { tokenUrl: BASE, name: 'u1', account: null }],
  ['entrada', { tokenUrl: '', name: 'u1', account: ana }],
  ['nascimento', { tokenUrl: BASE, name: 'u1', account: { id: 'u1', displayName: 'Ana' } }],
  ['principal', { tokenUrl: BASE, name: 'u1', account: ana }],
])('the screen is %s for %j', (tela, config) => {
  expect(telaDe(config)).toBe(tela)
})

const perfil = {
  name: 'u1',
  apelido: 'Aninha',
  avatar: 'data:a',
  bio: 'oi',
  efeito: 'tolva',
  steamId: '7',
  tema: 'neve',
}
const bia: Conta = { id: 'u2', displayName: 'Bia' }
test.each<[string, ConfiguracaoDaPagina, ConfiguracaoDaPagina]>([
  ['the same person', { account: ana }, { ...perfil, account: ana }],
  [
    'another person',
    { account: bia, name: 'u2', apelido: 'Bia' },
    { account: bia, name: 'u2', apelido: 'Bia', tema: 'neve' },
  ],
  [
    'another person without a nickname',
    { account: bia, name: 'u2' },
    { account: bia, name: 'u2', apelido: 'Bia', tema: 'neve' },
  ],
])('what stays on the machine when %s signs in', (_, entrada, depois) => {
  expect({ ...perfil, ...entrarComo(perfil, entrada) }).toEqual(depois)
})
