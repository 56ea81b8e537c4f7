import { murelApp } from '../../../ponte.ts'
import { ehH264 } from '../webrtc/perfilH264.ts'
import { alturaParaCaptura, normalizeShareQuality, type QualidadePedida } from './qualidade.ts'

export type CodecDaTela = 'h264' | 'vp8'

/** What the machine is asked. */
interface Perguntas {
  codecsDeEnvio(): readonly { mimeType: string }[] | undefined
  hardwareVideoEncode(): Promise<boolean>
  encodingInfo(pedido: MediaEncodingConfiguration): Promise<{ supported: boolean; powerEfficient: boolean }>
}

const DA_MAQUINA: Perguntas = {
  codecsDeEnvio: () => RTCRtpSender.getCapabilities('video')?.codecs,
  hardwareVideoEncode: () => murelApp.hardwareVideoEncode(),
  encodingInfo: (pedido) => navigator.mediaCapabilities.encodingInfo(pedido),
}

/** What a source of its own size is taken to be. */
const ALTURA_SUPOSTA = 1080
const PROPORCAO = 16 / 9

async function responder(pergunta: () => boolean | Promise<boolean>, naFalha: boolean): Promise<boolean> {
  try {
    return await pergunta()
  } catch {
    return naFalha
  }
}

/** H.264 where the graphics card encodes it, so that the game keeps the processor; otherwise VP8. Never fails. */
export async function resolveShareCodec(
  video: { maxBitrate: number },
  quality: QualidadePedida,
  deps: Partial<Perguntas> = {},
): Promise<CodecDaTela> {
  const { codecsDeEnvio, hardwareVideoEncode, encodingInfo } = { ...DA_MAQUINA, ...deps }

  async function ehEficiente() {
    const { fps, maxHeight } = normalizeShareQuality(quality)
    const height = alturaParaCaptura(fps, maxHeight) || ALTURA_SUPOSTA
    const width = Math.round(height * PROPORCAO)
    const { supported, powerEfficient } = await encodingInfo({
      type: 'webrtc',
      video: { contentType: 'video/H264', width, height, bitrate: video.maxBitrate, framerate: fps },
    })
    return supported && powerEfficient
  }

  if (!(await responder(() => codecsDeEnvio()?.some(ehH264) ?? false, true))) return 'vp8'
  return (await responder(hardwareVideoEncode, false)) || (await responder(ehEficiente, false)) ? 'h264' : 'vp8'
}
