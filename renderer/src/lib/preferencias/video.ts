import type { Video } from '#comum/tipos/configuracao.ts'
import type { ConfiguracaoDaPagina } from './carga.ts'
import { onConfigChange, useConfig } from './configuracao.ts'

export const DEFAULT_VIDEO: Readonly<Video> = {
  codec: 'auto',
  fps: 60,
  maxBitrate: 10_000_000,
  hint: 'motion',
  maxHeight: 1080,
  showOwnShare: false,
}

export const withVideoDefaults = (video?: Partial<Video>): Video => ({ ...DEFAULT_VIDEO, ...video })

export const onVideoChange = (patch: Partial<Video>): void =>
  onConfigChange(({ video }) => ({ video: { ...withVideoDefaults(video), ...patch } }))

/** What a shared screen favours: sharpness only where that was chosen. */
export const dicaDe = (video?: Partial<Video>): 'detail' | 'motion' => (video?.hint === 'detail' ? 'detail' : 'motion')

/** Whether the user's own shared screen is drawn on the stage, which costs the graphics card its share. */
export const showOwnShare = ({ video }: ConfiguracaoDaPagina): boolean => video?.showOwnShare === true

export const onToggleOwnShare = (): void => onVideoChange({ showOwnShare: !showOwnShare(useConfig.getState()) })
