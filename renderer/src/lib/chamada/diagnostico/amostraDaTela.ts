import { nomeDoPerfil, perfilDe } from '../webrtc/perfilH264.ts'
import {
  type Delta,
  deltaEntre,
  doTipo,
  type Entrada,
  emKbps,
  inteiro,
  maiorVideo,
  paresLigados,
  perdaPct,
  type Relatorio,
  razao,
  umaCasa,
  viaDe,
} from './relatorio.ts'

export type Lado = 'envia' | 'assiste'

/** What the two sides call the same things. */
const NOMES = {
  envia: {
    fluxo: 'outbound-rtp',
    bytes: 'bytesSent',
    hw: 'powerEfficientEncoder',
    impl: 'encoderImplementation',
    banda: 'availableOutgoingBitrate',
    quadros: 'framesEncoded',
    tempo: 'totalEncodeTime',
    msPorQuadro: 'encMs',
  },
  assiste: {
    fluxo: 'inbound-rtp',
    bytes: 'bytesReceived',
    hw: 'powerEfficientDecoder',
    impl: 'decoderImplementation',
    banda: 'availableIncomingBitrate',
    quadros: 'framesDecoded',
    tempo: 'totalDecodeTime',
    msPorQuadro: 'decMs',
  },
} as const

function deQuemEnvia(relatorio: Relatorio, rtp: Entrada, antes: Entrada | undefined, delta: Delta) {
  const preso = (por: 'cpu' | 'bandwidth') =>
    umaCasa((rtp.qualityLimitationDurations?.[por] ?? 0) - (antes?.qualityLimitationDurations?.[por] ?? 0))
  const fontes = doTipo(relatorio, 'media-source', 'video')
  const fonte = fontes.find(({ id }) => id === rtp.mediaSourceId) ?? fontes[0]
  const reduzida = fonte?.width && (fonte.width !== rtp.frameWidth || fonte.height !== rtp.frameHeight)
  return {
    alvoKbps: emKbps(rtp.targetBitrate),
    limite: rtp.qualityLimitationReason,
    presoCpuS: preso('cpu'),
    presoBandaS: preso('bandwidth'),
    pli: delta('pliCount'),
    nack: delta('nackCount'),
    kf: delta('keyFramesEncoded'),
    perdaPct: umaCasa(doTipo(relatorio, 'remote-inbound-rtp', 'video')[0]?.fractionLost, 100),
    capFps: umaCasa(fonte?.framesPerSecond),
    cap: reduzida ? `${fonte.width}x${fonte.height}` : undefined,
    enviados: delta('framesSent'),
  }
}

const deQuemAssiste = (delta: Delta) => ({
  perdaPct: perdaPct(delta),
  travadas: delta('freezeCount'),
  travadoMs: inteiro(delta('totalFreezesDuration') ?? 0, 1000),
  descartados: delta('framesDropped'),
  kf: delta('keyFramesDecoded'),
  pli: delta('pliCount'),
  bufferMs: inteiro(razao(delta('jitterBufferDelay'), delta('jitterBufferEmittedCount')), 1000),
})

/** How a screen fared in the seconds since `antes`, which is the `rtp` of the sample before; none without video. */
export function amostra(relatorio: Relatorio, lado: Lado, antes: Entrada | undefined, segundos: number) {
  const nomes = NOMES[lado]
  const rtp = maiorVideo(relatorio, nomes.fluxo)
  if (!rtp) return undefined

  const delta = deltaEntre(rtp, antes)
  const codec = relatorio.get(rtp.codecId ?? '')
  const perfil = perfilDe(codec?.sdpFmtpLine)
  const pares = paresLigados(relatorio)
  const par = pares.find(({ nominated }) => nominated) ?? pares[0]
  const linha = {
    lado,
    w: rtp.frameWidth,
    h: rtp.frameHeight,
    fps: umaCasa(rtp.framesPerSecond),
    kbps: emKbps(razao((delta(nomes.bytes) ?? 0) * 8, segundos)) ?? 0,
    codec: codec?.mimeType?.split('/')[1],
    hw: rtp[nomes.hw],
    impl: rtp[nomes.impl],
    bandaKbps: emKbps(par?.[nomes.banda]),
    rttMs: inteiro(par?.currentRoundTripTime, 1000),
    via: viaDe(relatorio, par, ['protocol', 'candidateType', 'relayProtocol']),
    perfil,
    qp: umaCasa(razao(delta('qpSum'), delta(nomes.quadros))),
    [nomes.msPorQuadro]: umaCasa(razao(delta(nomes.tempo), delta(nomes.quadros)), 1000),
    perfilNome: perfil && nomeDoPerfil(perfil),
    ...(lado === 'envia' ? deQuemEnvia(relatorio, rtp, antes, delta) : deQuemAssiste(delta)),
  }
  return { linha, rtp }
}

export type LinhaDaTela = NonNullable<ReturnType<typeof amostra>>['linha']
