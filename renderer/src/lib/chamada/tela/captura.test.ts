import { expect, onTestFinished, test, vi } from 'vitest'
import { murelApp } from '../../../teste/ponte.ts'
import { withVideoDefaults } from '../../preferencias/video.ts'
import { capturar } from './captura.ts'
import { resolveShareCodec } from './codec.ts'

const ate = (altura: number) => ({ width: { max: 4 * altura }, height: { max: altura } })

test.each([
  ['nothing', undefined, {}, 60, ate(1080), 8e6, 'motion'],
  ['what is not offered', { fps: 24, maxHeight: 900 }, { hint: 'detail' }, 60, ate(1080), 8e6, 'detail'],
  ['null fields', { fps: null, maxHeight: null }, { hint: null, fps: null }, 60, ate(1080), 8e6, 'motion'],
  ['the native size', { fps: 30, maxHeight: 0 }, { maxBitrate: 1 }, 30, {}, 8e6, 'motion'],
  ['120 fps as text', { fps: '120', maxHeight: '1440' }, { hint: 'detail' }, 120, ate(1080), 14e6, 'motion'],
  ['120 fps, native', { fps: 120, maxHeight: 0 }, {}, 120, ate(1080), 14e6, 'motion'],
  ['120 fps, small', { fps: 120, maxHeight: 720 }, {}, 120, ate(720), 14e6, 'motion'],
])('a capture of %s', async (_, quality, video, fps, tamanho, maxBitrate, dica) => {
  const fluxo = document.createElement('canvas').captureStream()
  const pedir = vi.spyOn(navigator.mediaDevices, 'getDisplayMedia').mockResolvedValue(fluxo)
  onTestFinished(() => pedir.mockRestore())
  murelApp.selectScreen.mockResolvedValue(true)

  const { options, videoTrack } = await capturar('screen:0:0', true, quality, withVideoDefaults(video))
  expect(pedir).toHaveBeenCalledWith({ audio: false, video: { frameRate: { ideal: fps, max: fps }, ...tamanho } })
  expect(options.publish.screenShareEncoding).toEqual({ maxBitrate, maxFramerate: fps, priority: 'high' })
  expect(videoTrack.contentHint).toBe(dica)
})

const falhar = (): never => {
  throw new Error('não sei')
}
const responde = (supported: boolean, powerEfficient: boolean) => async () => ({ supported, powerEfficient })
const SEM_PLACA = {
  codecsDeEnvio: () => [{ mimeType: 'video/H264' }],
  hardwareVideoEncode: async () => false,
  encodingInfo: responde(true, false),
}

test.each<[string, string, Parameters<typeof resolveShareCodec>[2]]>([
  ['vp8', 'only the processor encodes H.264', {}],
  ['h264', 'the card encodes', { hardwareVideoEncode: async () => true }],
  ['h264', 'H.264 is efficient', { hardwareVideoEncode: falhar, encodingInfo: responde(true, true) }],
  ['vp8', 'H.264 can’t be sent', { codecsDeEnvio: () => undefined, hardwareVideoEncode: async () => true }],
  ['h264', 'the codecs can’t be listed', { codecsDeEnvio: falhar, hardwareVideoEncode: async () => true }],
  ['vp8', 'the platform can’t tell', { encodingInfo: falhar }],
])('the codec is %s when %s', async (codec, _, maquina) => {
  expect(await resolveShareCodec({ maxBitrate: 8e6 }, {}, { ...SEM_PLACA, ...maquina })).toBe(codec)
})
