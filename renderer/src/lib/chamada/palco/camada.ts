import { VideoQuality } from 'livekit-client'

const MEDIA_A_PARTIR_DE_PX = 200
const ALTA_A_PARTIR_DE_PX = 420

/** The layer of a camera that is worth receiving for a tile of this height, in device pixels. */
export function camadaPara(altura: number): VideoQuality | undefined {
  if (!altura) return undefined
  if (altura < MEDIA_A_PARTIR_DE_PX) return VideoQuality.LOW
  return altura < ALTA_A_PARTIR_DE_PX ? VideoQuality.MEDIUM : VideoQuality.HIGH
}
