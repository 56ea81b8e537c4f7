// From a picked source to its picture. Needs the media client's code, and is loaded by the first share.
import { Track, type TrackPublishOptions } from 'livekit-client'
import type { Video } from '#comum/tipos/configuracao.ts'
import { murelApp } from '../../../ponte.ts'
import { dicaDe } from '../../preferencias/video.ts'
import { type CodecDaTela, resolveShareCodec } from './codec.ts'
import {
  ALTA_FLUIDEZ_FPS,
  alturaParaCaptura,
  BITRATE_TELA,
  bitrateDaTela,
  LARGURA_POR_ALTURA,
  normalizeShareQuality,
  type QualidadePedida,
  videoDaTela,
} from './qualidade.ts'

interface ShareOptions {
  capture: DisplayMediaStreamOptions
  publish: TrackPublishOptions
  publishAudio: TrackPublishOptions
}

export interface Captura {
  stream: MediaStream
  videoTrack: MediaStreamTrack
  /** The computer's sound was asked for. It is no part of the stream, and starts when the share goes live. */
  withAudio: boolean
  options: ShareOptions
}

export function screenShareOptions(
  quality: QualidadePedida,
  video: { codec: CodecDaTela; maxBitrate: number },
): ShareOptions {
  const { fps, maxHeight } = normalizeShareQuality(quality)
  const altura = alturaParaCaptura(fps, maxHeight)
  const maxBitrate = video.maxBitrate === BITRATE_TELA ? bitrateDaTela(fps) : video.maxBitrate
  return {
    capture: {
      audio: false,
      video: {
        frameRate: { ideal: fps, max: fps },
        // Upper limits only: with an ideal height, a monitor of 1920×1080 is captured at 1080×608.
        ...(altura > 0 && { width: { max: altura * LARGURA_POR_ALTURA }, height: { max: altura } }),
      },
    },
    publish: {
      source: Track.Source.ScreenShare,
      name: 'screen',
      videoCodec: video.codec,
      backupCodec: false,
      simulcast: false,
      // For a screen the client ignores `videoEncoding`, and without this sends 15 fps at 2.5 Mbit/s.
      screenShareEncoding: { maxBitrate, maxFramerate: fps, priority: 'high' },
      // With any other the encoder begins at 480×270, and takes half a minute to become legible.
      degradationPreference: 'maintain-resolution',
    },
    publishAudio: { source: Track.Source.ScreenShareAudio, name: 'screen-audio' },
  }
}

/** Captures one source. Whoever gets the track stops it. */
export async function capturar(
  sourceId: string,
  withAudio: boolean,
  quality: QualidadePedida,
  preferido: Video,
): Promise<Captura> {
  const video = videoDaTela(preferido, quality)
  const [codec] = await Promise.all([resolveShareCodec(video, quality), murelApp.selectScreen(sourceId, withAudio)])
  const options = screenShareOptions(quality, { ...video, codec })
  const stream = await navigator.mediaDevices.getDisplayMedia(options.capture)
  const [videoTrack] = stream.getVideoTracks()
  if (videoTrack?.readyState !== 'live') throw new Error('a captura veio sem imagem')
  videoTrack.contentHint = normalizeShareQuality(quality).fps === ALTA_FLUIDEZ_FPS ? 'motion' : dicaDe(preferido)
  return { stream, videoTrack, withAudio, options }
}
