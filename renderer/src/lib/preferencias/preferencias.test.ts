import { expect, onTestFinished, test, vi } from 'vitest'
import type { Configuracao } from '#comum/tipos/configuracao.ts'
import type { Conta } from '#comum/tipos/sessao.ts'
import { empurrar, murelApp } from '../../teste/ponte.ts'
import { receberAviso } from '../entrada/aviso.ts'
import { type ConfiguracaoDaPagina, carregar, entrarComo } from './carga.ts'
import { carregarConfig, onConfigChange, ouvirFimDaSessao, sairDaConta, useConfig } from './configuracao.ts'
import { setUpref, setVolume } from './pessoas.ts'
import { telaDe } from './tela.ts'

const BASE = 'https://murel.exemplo'
const ana: Conta = { id: 'u1', displayName: 'Ana', birthDate: '2000-02-29' }
const guardar = async (registro: Configuracao) => {
  await murelApp.saveConfig(registro)
  murelApp.saveConfig.mockClear()
}
const entrou = () => murelApp.authRestore.mockResolvedValue({ account: ana, accessToken: 'x', expiresAt: 0 })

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

test('a restored session takes nothing of the profile that another account left in the record', async () => {
  await guardar({ ...ATUAL, tokenUrl: BASE, name: 'u9', apelido: 'Zé', avatar: 'data:z', bio: 'dele', tema: 'neve' })
  entrou()
  expect(await carregar()).toEqual({ ...ATUAL, tokenUrl: BASE, account: ana, name: 'u1', apelido: 'Ana', tema: 'neve' })
})

test('signing out reaches the privileged process', () => {
  useConfig.setState({ tokenUrl: BASE, account: ana })
  sairDaConta()
  expect(murelApp.authLogout).toHaveBeenCalledExactlyOnceWith(BASE)
  expect(useConfig.getState().account).toBeNull()
})

test('the end of a session signs out of that service alone', async () => {
  await guardar({ ...ATUAL, tokenUrl: BASE })
  entrou()
  await carregarConfig()
  onTestFinished(ouvirFimDaSessao())
  empurrar(murelApp.onAuthExpired, 'https://outro.exemplo')
  expect(useConfig.getState().account).toEqual(ana)
  empurrar(murelApp.onAuthExpired, BASE)
  expect(useConfig.getState().account).toBeNull()
  expect(murelApp.saveConfig).not.toHaveBeenCalled()
})

test.each(['lido', 'ainda por ler'])(
  'a session that the service refuses leaves a word, with the record %s',
  async (quando) => {
    if (quando === 'lido') useConfig.setState({ tokenUrl: BASE, account: ana })
    onTestFinished(ouvirFimDaSessao())
    const receber = vi.fn()
    onTestFinished(receberAviso(receber))
    empurrar(murelApp.onAuthExpired, BASE)
    expect(receber).not.toHaveBeenCalled()
    empurrar(murelApp.onAuthExpired, BASE, true)
    expect(receber).toHaveBeenCalledExactlyOnceWith('Sua sessão foi encerrada. Entre de novo.')
  },
)

test('changes made in one turn all reach the file, which keeps only what differs from the usual', async () => {
  await carregarConfig()
  setVolume('bia', 150)
  setVolume('caio', 0)
  setVolume('bia', 100)
  setUpref('bia', { video: false, telaVol: 40 })
  setUpref('bia', { telaVol: 100, sfx: true })
  setUpref('caio', { sfx: true })
  onConfigChange({ tema: 'neve' })
  expect(await murelApp.loadConfig()).toEqual({
    ...ATUAL,
    tema: 'neve',
    volumes: { caio: 0 },
    userPrefs: { bia: { video: false } },
  })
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
  ['the same person', { account: ana, name: 'u1', apelido: 'Ana' }, { ...perfil, account: ana }],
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
