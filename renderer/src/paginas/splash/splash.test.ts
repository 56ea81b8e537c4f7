import { beforeAll, expect, test, vi } from 'vitest'
import type { EstadoSplash } from '#comum/tipos/splash.ts'
import html from '../../../splash.html?raw'

const texto = (id: string) => document.getElementById(id)?.textContent
const pular = () => document.getElementById('pular') as HTMLButtonElement
const enviada = vi.fn()
let mostrar: (estado: EstadoSplash) => void = () => {}
let responderVersao: (versao: string) => void = () => {}

beforeAll(async () => {
  document.body.innerHTML = new DOMParser().parseFromString(html, 'text/html').body.innerHTML
  const splash = {
    onEstado(ouvir: typeof mostrar) {
      mostrar = ouvir
      return () => {
        mostrar = () => {}
      }
    },
    onSaindo: () => () => {},
    pular: enviada,
  }
  const version = () => new Promise((pronta) => (responderVersao = pronta))
  Object.assign(window, { murelApp: { splash, version } })
  await import('./index.ts')
})

const MB = 1024 * 1024
const BAIXANDO = { fase: 'baixando', versao: '2.0.0' } as const

test.each<[string, EstadoSplash, estado: string, detalhe: string, largura: string]>([
  ['a search', { fase: 'procurando' }, 'procurando atualizações…', '', ''],
  [
    'a download',
    { ...BAIXANDO, percent: 12.34, transferido: 1.5 * MB, total: 80 * MB, velocidade: 2.25 * MB },
    'baixando a versão 2.0.0…',
    '1.5 de 80.0 MB  ·  2.3 MB/s',
    '12.3%',
  ],
  [
    'a download that stands still',
    { ...BAIXANDO, percent: 1, transferido: MB, total: 80 * MB, velocidade: 0 },
    'baixando a versão 2.0.0…',
    '1.0 de 80.0 MB',
    '1%',
  ],
  [
    'a download of unknown length, beyond its end',
    { ...BAIXANDO, percent: 130, transferido: MB, total: 0, velocidade: 5 },
    'baixando a versão 2.0.0…',
    '',
    '100%',
  ],
  ['a download before its start', { ...BAIXANDO, percent: -1 }, 'baixando a versão 2.0.0…', '', '0%'],
  ['the installer', { fase: 'instalando', versao: '2.0.0' }, 'instalando — o Murel reabre sozinho', '', '100%'],
  ['the end', { fase: 'pronto' }, 'tudo em dia', '', '100%'],
  ['a notice', { fase: 'pronto', aviso: 'modo de desenvolvimento' }, 'modo de desenvolvimento', '', '100%'],
])('shows %s', (_, d, estado, detalhe, largura) => {
  mostrar(d)
  expect([texto('estado'), texto('detalhe'), document.getElementById('cheio')?.style.width]).toEqual([
    estado,
    detalhe,
    largura,
  ])
})

test('names the version on its way, even when its own comes late', async () => {
  mostrar({ ...BAIXANDO })
  responderVersao('1.0.0')
  await Promise.resolve()
  expect(texto('versao')).toBe('v2.0.0')
})

test('offers the way out only during a download, and what is still reported does not undo the choice', () => {
  mostrar({ ...BAIXANDO, podePular: true })
  expect(pular().hidden).toBe(false)
  mostrar({ fase: 'pronto' })
  expect(pular().hidden).toBe(true)

  mostrar({ ...BAIXANDO, podePular: true })
  pular().click()
  mostrar({ ...BAIXANDO, percent: 50, podePular: true })
  expect([texto('estado'), pular().hidden, enviada.mock.calls.length]).toEqual(['abrindo o Murel…', true, 1])
})
