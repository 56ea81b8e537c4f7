import type { Room } from 'livekit-client'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { murelApp } from '../../../teste/ponte.ts'
import { gravarDiagnosticos } from './index.ts'
import type { Entrada } from './relatorio.ts'

beforeEach(() => void vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'performance'] }))
afterEach(() => void vi.useRealTimers())

const REDE: Entrada[] = [
  { type: 'candidate-pair', id: 'velho', state: 'succeeded', currentRoundTripTime: 9 },
  {
    type: 'candidate-pair',
    id: 'par',
    state: 'succeeded',
    nominated: true,
    currentRoundTripTime: 0.0125,
    availableOutgoingBitrate: 9_400_400,
    localCandidateId: 'daqui',
  },
  { type: 'local-candidate', id: 'daqui', protocol: 'udp', candidateType: 'relay', relayProtocol: 'tls' },
  { type: 'codec', id: 'h264', mimeType: 'video/H264', sdpFmtpLine: 'profile-level-id=64001f' },
]

/** Records a room with one track, whose nth report is `entradas(n)`. */
function gravar(de: 'ana' | 'bia', source: string, entradas: (n: number) => Entrada[]) {
  let n = 0
  const getParameters = () => ({ degradationPreference: 'maintain-resolution', encodings: [{ maxBitrate: 8e6 }] })
  const track = {
    sid: 'TR_1',
    mediaStreamTrack: { contentHint: '', getSettings: () => ({ width: 1920, height: 1080, frameRate: 60 }) },
    ...(de === 'ana' && { sender: { getParameters } }),
    getRTCStatsReport: async () => new Map(entradas(++n).map((entrada, i) => [entrada.id ?? i, entrada])),
  }
  const publicacoes = new Map([[track.sid, { source, audioTrack: track, videoTrack: track }]])
  const [ana, bia] = ['ana', 'bia'].map((identity) => {
    const suas = identity === de ? publicacoes : new Map()
    return { identity, trackPublications: suas, videoTrackPublications: suas }
  })
  const room = { name: 'geral', localParticipant: ana, remoteParticipants: new Map([['bia', bia]]) }
  const parar = gravarDiagnosticos(room as unknown as Room)
  onTestFinished(parar)
  return { parar, tirar: () => publicacoes.clear() }
}

const passar = (s: number) => vi.advanceTimersByTimeAsync(s * 1000)
/** As the file has them, without their time. */
const linhas = () =>
  murelApp.diagnosticoTela.mock.calls.map(([l]) => JSON.stringify(l).replace(/^\{"t":"[^"]+Z",/, '{'))

const enviando = (n: number): Entrada[] => [
  ...REDE,
  { type: 'outbound-rtp', kind: 'video', frameWidth: 320 },
  {
    type: 'outbound-rtp',
    kind: 'video',
    codecId: 'h264',
    frameWidth: 1920,
    frameHeight: 1080,
    framesPerSecond: n === 2 ? 59.96 : 30,
    bytesSent: n * 2_000_000,
    powerEfficientEncoder: n < 3,
    encoderImplementation: n < 3 ? 'placa' : 'processador',
    qpSum: n * 3050,
    framesEncoded: n * 120,
    framesSent: n * 119,
    totalEncodeTime: n * 0.5,
    targetBitrate: 7_999_600,
    qualityLimitationReason: 'cpu',
    qualityLimitationDurations: { cpu: n * 0.5 },
    pliCount: n,
    nackCount: n * 2,
    keyFramesEncoded: 1,
  },
  { type: 'remote-inbound-rtp', kind: 'video', fractionLost: 0.0125 },
  { type: 'media-source', kind: 'video', width: 2560, height: 1440, framesPerSecond: 60 },
]

test.each(['tirar', 'parar'] as const)('an own share has a start, samples, and a summary on "%s"', async (fim) => {
  const gravacao = gravar('ana', 'screen_share', enviando)
  await passar(6)
  gravacao[fim]()
  await passar(4)
  const [inicio, amostra, troca, resumo, ...resto] = linhas()
  expect(inicio).toBe(
    '{"sala":"geral","quem":"ana","lado":"envia","inicio":true,"codec":"H264","perfil":"64001f","perfilNome":"high","impl":"placa","hw":true,"captura":{"w":1920,"h":1080,"fps":60,"superficie":null,"dica":null,"degradacao":"maintain-resolution","maxKbps":8000,"maxFps":null}}',
  )
  expect(amostra).toBe(
    '{"sala":"geral","quem":"ana","lado":"envia","w":1920,"h":1080,"fps":60,"kbps":8000,"codec":"H264","hw":true,"impl":"placa","bandaKbps":9400,"rttMs":13,"via":"udp/relay/tls","perfil":"64001f","qp":25.4,"encMs":4.2,"perfilNome":"high","alvoKbps":8000,"limite":"cpu","presoCpuS":0.5,"presoBandaS":0,"pli":1,"nack":2,"kf":0,"perdaPct":1.3,"capFps":60,"cap":"2560x1440","enviados":119}',
  )
  expect(troca).toMatch(/"impl":"processador".*,"implAntes":"placa"\}$/)
  const duracao = fim === 'tirar' ? '4,"fpsMedio":45,"presoCpuPct":25' : '2,"fpsMedio":45,"presoCpuPct":50'
  expect(resumo).toBe(
    `{"sala":"geral","lado":"envia","tipo":"resumo","duracaoS":${duracao},"presoBandaPct":0,"encoders":["placa","processador"],"perfis":["64001f"]}`,
  )
  expect(resto).toEqual([])
})

const recebendo = (kind: string) => (n: number) => [
  ...REDE,
  {
    type: 'inbound-rtp',
    kind,
    packetsLost: n,
    packetsReceived: n * 49,
    jitter: 0.004,
    jitterBufferDelay: n * 4,
    jitterBufferEmittedCount: n * 100,
    totalSamplesReceived: n * 48_000,
    concealedSamples: n * 960,
    framesDecoded: n * 100,
    totalDecodeTime: n * 0.25,
    freezeCount: n,
    totalFreezesDuration: n * 0.25,
  },
]

test.each<[string, Parameters<typeof gravar>, string]>([
  [
    'an own share with nothing known',
    ['ana', 'screen_share', () => [{ type: 'outbound-rtp', kind: 'video' }]],
    '{"sala":"geral","quem":"ana","lado":"envia","fps":null,"kbps":0,"bandaKbps":null,"rttMs":null,"via":null,"qp":null,"encMs":null,"alvoKbps":null,"presoCpuS":0,"presoBandaS":0,"pli":null,"nack":null,"kf":null,"perdaPct":null,"capFps":null,"enviados":null}',
  ],
  [
    'a watched screen',
    ['bia', 'screen_share', recebendo('video')],
    '{"sala":"geral","quem":"bia","lado":"assiste","fps":null,"kbps":0,"bandaKbps":null,"rttMs":13,"via":"udp/relay/tls","qp":null,"decMs":2.5,"perdaPct":2,"travadas":1,"travadoMs":250,"descartados":null,"kf":null,"pli":null,"bufferMs":40}',
  ],
  [
    'a voice',
    ['bia', 'microphone', recebendo('audio')],
    '{"tipo":"voz","sala":"geral","quem":"bia","s":3,"encolheu":0,"esticou":0,"inventou":2,"bufMs":40,"alvoMs":0,"jitterMs":4,"perdaPct":2,"rttMs":13,"via":"udp/relay"}',
  ],
  [
    'a voice with nothing known',
    ['bia', 'microphone', () => [{ type: 'inbound-rtp', kind: 'audio' }]],
    '{"tipo":"voz","sala":"geral","quem":"bia","s":3,"encolheu":null,"esticou":null,"inventou":null,"bufMs":null,"alvoMs":null,"jitterMs":null,"perdaPct":null,"rttMs":null,"via":null}',
  ],
])('the line of %s', async (_, faixa, linha) => {
  gravar(...faixa)
  await passar(4)
  expect(linhas().at(-1)).toBe(linha)
})

test('a voice is sampled every second for half a minute, then every ten', async () => {
  gravar('bia', 'microphone', recebendo('audio'))
  await passar(55)
  const segundos = murelApp.diagnosticoTela.mock.calls.map(([{ s }]) => s)
  expect(segundos).toEqual([...Array.from({ length: 30 }, (_, i) => i + 1), 40, 50])
})
