import { beforeEach, expect, test, vi } from 'vitest'
import { escopoDeTeste } from '../../teste/tela.tsx'
import type { Api } from '../api/index.ts'
import { pedacos } from './marcacao.ts'
import { useNovidades } from './useNovidades.ts'
import { compararVersao, dataPorExtenso } from './versoes.ts'

const CHAVE = 'murel.novidades.v1'
const notas = ['1.10.0', '1.9.9'].map((version) => ({ version, released_on: '', summary: '', items: [] }))
const GUARDADAS = { conta: 'ana', notas, ultimaVista: '1.9.9', hosts: [], equipe: true, etag: 'a' }
const semRede = () => Promise.reject(new Error('sem rede'))

beforeEach(() => localStorage.clear())

function abrir(novidades: Api['novidades'], guardado?: unknown) {
  if (guardado) localStorage.setItem(CHAVE, JSON.stringify(guardado))
  const api = { novidades: vi.fn(novidades), marcarNovidadesVistas: vi.fn(semRede) }
  const escopo = escopoDeTeste(api)
  return { api, ler: () => escopo.ler(useNovidades) }
}

test.each([
  ['1.10.0', '1.9.9', 1],
  ['1.2.3', '01.2.3', 0],
  ['1.2.3', '2.0.0', -1],
  ['9.9', '0.0.0', -1],
  ['beta', 'v2.0.0', 0],
])('version %s against %s', (a, b, sinal) => {
  expect(Math.sign(compararVersao(a, b))).toBe(sinal)
})

test.each([
  ['2025-03-05', '5 de março de 2025'],
  ['2025-02-30', '2025-02-30'],
  ['2025-13-01', '2025-13-01'],
  ['ontem', 'ontem'],
])('the date %s', (data, mostrada) => {
  expect(dataPorExtenso(data)).toBe(mostrada)
})

test.each([
  ['', []],
  ['um **dois** `**três**`', ['texto:um ', 'negrito:dois', 'texto: ', 'codigo:**três**']],
  ['**sem fim', ['texto:**sem fim']],
  ['[a](https://GitHub.com:443)', ['link:a:https://github.com/']],
  ['[a](http://github.com)', ['texto:a']],
  ['[a](https://github.com:444)', ['texto:a']],
  ['[a](https://eu@github.com)', ['texto:a']],
  ['[a](https://github.com.exemplo.com)', ['texto:a']],
  ['[a](/relativo)', ['texto:a']],
])('the markup of "%s"', (texto, esperados) => {
  expect(pedacos(texto, ['github.com']).map((pedaco) => Object.values(pedaco).join(':'))).toEqual(esperados)
})

test('the cache shows at once, its tag is sent, and it stays when the service is down', async () => {
  const { api, ler } = abrir(semRede, GUARDADAS)
  expect(ler()).toMatchObject({ carregado: true, offline: false, naoLida: true, notas })
  expect(api.novidades).toHaveBeenCalledWith('a')
  await expect.poll(ler).toMatchObject({ offline: true, notas })

  api.novidades.mockResolvedValue({ naoMudou: true })
  await ler().recarregar()
  expect(ler()).toMatchObject({ offline: false, notas })

  ler().marcarVista()
  expect(ler().naoLida).toBe(false)
  expect(JSON.parse(localStorage.getItem(CHAVE) ?? '')).toMatchObject({ ultimaVista: '1.10.0', etag: 'a' })
})

test.each([
  ['another account’s', { ...GUARDADAS, conta: 'bia' }],
  ['one of the wrong shape', { ...GUARDADAS, notas: 'muitas' }],
  ['a list', [1]],
])('as a cache, %s counts as none', (_, guardado) => {
  const { api, ler } = abrir(semRede, guardado)
  expect(ler()).toMatchObject({ carregado: false, equipe: false, notas: [] })
  expect(api.novidades).toHaveBeenCalledWith(undefined)
})

test('an account that has seen nothing starts with the current version seen', async () => {
  const { api, ler } = abrir(async () => ({ ...GUARDADAS, ultimaVista: null }))
  await expect.poll(ler).toMatchObject({ ultimaVista: '1.10.0', naoLida: false })
  expect(api.marcarNovidadesVistas).toHaveBeenCalledExactlyOnceWith('1.10.0')
})

test.each([
  ['a malformed version', 'nova', '1.0.0'],
  ['a version before the last seen', '1.0.0', '2.0.0'],
])('%s is neither unread nor marked', (_, version, ultimaVista) => {
  const { ler } = abrir(semRede, { ...GUARDADAS, notas: [{ version }], ultimaVista })
  ler().marcarVista()
  expect(ler()).toMatchObject({ naoLida: false, ultimaVista })
})
