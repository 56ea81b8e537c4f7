import type { PreferenciasDePessoa } from '#comum/tipos/configuracao.ts'
import { VOLUME_NORMAL } from '../../preferencias/pessoas.ts'

/** In percent. */
export const VOLUME_TELA_MAX = 200

export const ganhoDaVoz = (volume: number = VOLUME_NORMAL): number =>
  Number.isFinite(volume) ? volume / VOLUME_NORMAL : 1

/** The sound of somebody's screen is heard only while one of their screens is watched. */
export function ganhoDaTela(record: PreferenciasDePessoa | undefined, watching: boolean): number {
  if (!watching || record?.sfx === false) return 0
  const volume = Number(record?.telaVol ?? VOLUME_NORMAL)
  return Number.isFinite(volume) ? Math.min(Math.max(volume, 0), VOLUME_TELA_MAX) / VOLUME_NORMAL : 1
}
