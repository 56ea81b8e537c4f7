import type { ConfiguracaoDaPagina } from './carga.ts'
import { onConfigChange } from './configuracao.ts'

/** Whether the user's own shared screen is drawn on the stage, which costs the graphics card its share. */
export const showOwnShare = ({ video }: ConfiguracaoDaPagina): boolean => video?.['showOwnShare'] === true

export const onToggleOwnShare = (): void =>
  onConfigChange((config) => ({ video: { ...config.video, showOwnShare: !showOwnShare(config) } }))
