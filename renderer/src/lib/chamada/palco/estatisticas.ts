// The three lines on a screen's tile, from WebRTC's statistics.
import { type Entrada, maiorVideo, type Relatorio } from '../diagnostico/relatorio.ts'

const LIMIT_LABEL: Record<string, string> = { cpu: 'CPU no limite', bandwidth: 'banda no limite', other: 'limitado' }
const MAIOR_PERDA_PCT = 2
const MAIOR_ATRASO_MS = 300

function notaDeQuemAssiste(video: Entrada, travadas: number): string {
  const { packetsLost, packetsReceived, jitterBufferDelay, jitterBufferEmittedCount } = video
  const perda = packetsLost && packetsReceived ? (packetsLost / (packetsLost + packetsReceived)) * 100 : 0
  if (perda > MAIOR_PERDA_PCT) return `perda ${Math.round(perda)}%`
  if (travadas > 0) return `travou ${travadas}x`
  const atraso =
    jitterBufferDelay && jitterBufferEmittedCount ? (jitterBufferDelay / jitterBufferEmittedCount) * 1000 : 0
  return atraso > MAIOR_ATRASO_MS ? `atraso ${Math.round(atraso)}ms` : ''
}

function nomeDoCodec(mimeType: string | undefined, naPlaca: boolean | undefined): string {
  const nome = mimeType?.split('/')[1]?.toUpperCase() || '?'
  return naPlaca === undefined ? nome : `${nome} · ${naPlaca ? 'GPU' : 'CPU'}`
}

/** Reads one track's reports in turn: rates and freezes are counted from the one before. */
export function criarLeitor(isLocal: boolean) {
  const tipo = isLocal ? 'outbound-rtp' : 'inbound-rtp'
  let antes: { bytes: number; ms: number; travadas: number } | undefined

  return (relatorio: Relatorio, ms: number): [imagem: string, taxa: string, nota: string] | undefined => {
    const video = maiorVideo(relatorio, tipo)
    if (!video) return undefined

    const { frameWidth = 0, frameHeight = 0, framesPerSecond = 0, freezeCount = 0 } = video
    const bytes = (isLocal ? video.bytesSent : video.bytesReceived) ?? 0
    const kbps = antes ? Math.max(0, Math.round(((bytes - antes.bytes) * 8) / (ms - antes.ms))) : 0
    const travadas = antes ? freezeCount - antes.travadas : 0
    antes = { bytes, ms, travadas: freezeCount }

    const codec = relatorio.get(video.codecId ?? '')
    const naPlaca = isLocal ? video.powerEfficientEncoder : video.powerEfficientDecoder
    return [
      `${frameWidth}×${frameHeight} · ${Math.round(framesPerSecond)}fps`,
      `${(kbps / 1000).toFixed(1)} Mbps · ${nomeDoCodec(codec?.mimeType, naPlaca)}`,
      isLocal ? (LIMIT_LABEL[video.qualityLimitationReason ?? ''] ?? '') : notaDeQuemAssiste(video, travadas),
    ]
  }
}
