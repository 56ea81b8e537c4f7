import type { Video } from '#comum/tipos/configuracao.ts'

export const TAXAS_FPS = [30, 60, 120] as const
/** In pixels; 0 is the source's own size. */
export const ALTURAS = [720, 1080, 1440, 0] as const

/** The most that a share may be. */
export interface ShareQuality {
  fps: (typeof TAXAS_FPS)[number]
  maxHeight: (typeof ALTURAS)[number]
}

/** A quality as anybody may give it: with fields missing, or numbers as text. */
export type QualidadePedida = { [Campo in keyof ShareQuality]?: unknown } | null | undefined

export const DEFAULT_SHARE_QUALITY: Readonly<ShareQuality> = Object.freeze({ fps: 60, maxHeight: 1080 })

export const ALTA_FLUIDEZ_FPS = 120
/** In bit/s. */
export const BITRATE_TELA = 8_000_000
export const BITRATE_TELA_120 = 14_000_000
/** So wide that only the height limits a capture, and ultrawide screens keep their shape. */
export const LARGURA_POR_ALTURA = 4
/** Hardware encoders take no more lines than this at the highest rate. */
const ALTURA_EM_ALTA_FLUIDEZ = 1080

const entre = <N extends number>(opcoes: readonly N[], valor: unknown) =>
  opcoes.find((opcao) => opcao === Number(valor ?? Number.NaN))

export const normalizeShareQuality = (value?: QualidadePedida): ShareQuality => ({
  fps: entre(TAXAS_FPS, value?.fps) ?? DEFAULT_SHARE_QUALITY.fps,
  maxHeight: entre(ALTURAS, value?.maxHeight) ?? DEFAULT_SHARE_QUALITY.maxHeight,
})

/** The height that a capture may have; 0 for any. */
export const alturaParaCaptura = (fps: number, maxHeight = 0): number =>
  fps === ALTA_FLUIDEZ_FPS ? Math.min(maxHeight || ALTURA_EM_ALTA_FLUIDEZ, ALTURA_EM_ALTA_FLUIDEZ) : maxHeight

export const bitrateDaTela = (fps?: unknown): number =>
  Number(fps) === ALTA_FLUIDEZ_FPS ? BITRATE_TELA_120 : BITRATE_TELA

/** The user's video settings as a share takes them: its codec and its bitrate are never the stored ones. */
export const videoDaTela = (video: Partial<Video> | undefined, quality: QualidadePedida) => ({
  ...video,
  codec: 'auto',
  maxBitrate: bitrateDaTela(quality?.fps ?? video?.fps),
})
