// How the user hears and sees other people and rooms: selectors for `useConfig`, and what changes them.
import type { PreferenciasDePessoa } from '#comum/tipos/configuracao.ts'
import type { ConfiguracaoDaPagina } from './carga.ts'
import { notificationScope, onConfigChange } from './configuracao.ts'

const NADA = {}
export const VOLUME_NORMAL = 100

export const volumes = (config: ConfiguracaoDaPagina): Record<string, number> => config.volumes ?? NADA
export const uprefs = (config: ConfiguracaoDaPagina): Record<string, PreferenciasDePessoa> => config.userPrefs ?? NADA
export const mutedChannels = (config: ConfiguracaoDaPagina): Record<string, boolean> =>
  config.chatMutedChannels?.[notificationScope(config)] ?? NADA

export const setVolume = (nome: string, volume: number): void =>
  onConfigChange((config) => {
    const { [nome]: _, ...outros } = volumes(config)
    return { volumes: volume === VOLUME_NORMAL ? outros : { ...outros, [nome]: volume } }
  })

export const setUpref = (nome: string, mudanca: PreferenciasDePessoa): void =>
  onConfigChange((config) => {
    const { [nome]: antes, ...outros } = uprefs(config)
    const { sfx, video, telaVol = VOLUME_NORMAL } = { ...antes, ...mudanca }
    const dela = {
      ...(sfx === false && { sfx }),
      ...(video === false && { video }),
      ...(telaVol !== VOLUME_NORMAL && { telaVol }),
    }
    return { userPrefs: Object.keys(dela).length ? { ...outros, [nome]: dela } : outros }
  })

export const toggleChannelMute = (sala: string): void =>
  onConfigChange((config) => {
    const antes = mutedChannels(config)
    return {
      chatMutedChannels: {
        ...config.chatMutedChannels,
        [notificationScope(config)]: { ...antes, [sala]: !antes[sala] },
      },
    }
  })
