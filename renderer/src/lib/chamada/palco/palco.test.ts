import { VideoQuality } from 'livekit-client'
import { expect, test } from 'vitest'
import { salaDeTeste } from '../../../teste/sala.ts'
import { escopoDeTeste } from '../../../teste/tela.tsx'
import { useChamada } from '../../sala/estado.ts'
import type { Entrada } from '../diagnostico/relatorio.ts'
import { camadaPara } from './camada.ts'
import { conexaoDe } from './conexao.ts'
import { criarLeitor } from './estatisticas.ts'
import { useReconectando } from './useReconectando.ts'

test.each([
  [0, undefined],
  [199, VideoQuality.LOW],
  [200, VideoQuality.MEDIUM],
  [420, VideoQuality.HIGH],
])('a tile %i device pixels high asks for layer %s', (altura, camada) => {
  expect(camadaPara(altura)).toBe(camada)
})

test.each([
  ['connected', 'good', [2, 'Voz conectada', 'Boa']],
  ['connected', 'lost', [0, 'Voz desconectada', 'Sem sinal']],
  ['signalReconnecting', 'excellent', [1, 'Reconectando voz…', 'Instável']],
  ['disconnected', 'excellent', [0, 'Voz desconectada', 'Sem sinal']],
] as const)('a room that is %s with %s quality', (state, quality, dito) => {
  const { bars, title, word } = conexaoDe(state, quality)
  expect([bars, title, word]).toEqual(dito)
})

test.each([
  ['new', 'connected', false],
  ['connecting', 'connected', false],
  ['connected', 'disconnected', true],
  ['failed', 'connected', true],
])('a call that sends over a %s connection and hears over a %s one is reconnecting: %s', (envia, recebe, dito) => {
  const { room } = salaDeTeste()
  const via = (estado: string) => ({ getConnectionState: () => estado })
  Object.assign(room.engine, { pcManager: { publisher: via(envia), subscriber: via(recebe) } })
  const escopo = escopoDeTeste()
  escopo.store(useChamada).setState({ room })
  expect(escopo.ler(useReconectando).reconectando).toBe(dito)
})

test('a call is reconnecting from the moment when the network goes until it is back', () => {
  const escopo = escopoDeTeste()
  escopo.store(useChamada).setState({ room: salaDeTeste().room })
  const depoisDe = (evento: string) => {
    window.dispatchEvent(new Event(evento))
    return escopo.ler(useReconectando).reconectando
  }
  expect([escopo.ler(useReconectando).reconectando, depoisDe('offline'), depoisDe('online')]).toEqual([
    false,
    true,
    false,
  ])
})

const CODEC = { type: 'codec', id: 'c', mimeType: 'video/h264' }
const video = (type: string, campos: Partial<Entrada>): Entrada => ({ type, kind: 'video', codecId: 'c', ...campos })
const de = (...entradas: Entrada[]) => new Map(entradas.map((entrada, i) => [entrada.id ?? `${i}`, entrada]))

test('the own screen is told by its widest layer, and its rate from the second report on', () => {
  const ler = criarLeitor(true)
  const larga = { frameWidth: 1920, frameHeight: 1080, framesPerSecond: 59.6, powerEfficientEncoder: true }
  const relatorio = (campos: Partial<Entrada>) =>
    de(CODEC, video('outbound-rtp', { ...larga, ...campos }), video('outbound-rtp', { frameWidth: 640 }))
  expect(ler(de(CODEC), 0)).toBeUndefined()
  expect(ler(relatorio({ bytesSent: 5000 }), 0)).toEqual(['1920×1080 · 60fps', '0.0 Mbps · H264 · GPU', ''])
  expect(ler(relatorio({ bytesSent: 2_005_000, qualityLimitationReason: 'bandwidth' }), 2000)?.slice(1)).toEqual([
    '8.0 Mbps · H264 · GPU',
    'banda no limite',
  ])
})

test.each([
  [{ freezeCount: 5 }, ''],
  [{ freezeCount: 8 }, 'travou 3x'],
  [{ freezeCount: 8, packetsLost: 5, packetsReceived: 95 }, 'perda 5%'],
  [{ freezeCount: 5, jitterBufferDelay: 4, jitterBufferEmittedCount: 10 }, 'atraso 400ms'],
])('a watched screen with %o notes "%s"', (campos, nota) => {
  const ler = criarLeitor(false)
  expect(ler(de(video('inbound-rtp', { freezeCount: 5 })), 0)?.[2]).toBe('')
  expect(ler(de(video('inbound-rtp', campos)), 2000)?.[2]).toBe(nota)
})
