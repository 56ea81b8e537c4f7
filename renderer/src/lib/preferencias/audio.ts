import type { Audio } from '#comum/tipos/configuracao.ts'
import type { ConfiguracaoDaPagina } from './carga.ts'
import { onConfigChange } from './configuracao.ts'

export const NOISE_LABELS = {
  off: 'Sem redução de ruído',
  standard: 'Redução básica',
  strong: 'Voz equilibrada',
  max: 'Ambiente barulhento',
}

export type NivelDeRuido = keyof typeof NOISE_LABELS

/** Where the voice gate may open, in dBFS. */
export const LIMIAR = { min: -70, max: -25, padrao: -55 }

export const DEFAULT_AUDIO: Readonly<Audio> = {
  inputId: '',
  outputId: '',
  noise: 'max',
  gate: false,
  gateThreshold: LIMIAR.padrao,
  echo: true,
  gain: true,
  bitrate: 96_000,
}

export const withDefaults = (audio?: Partial<Audio>): Audio => ({ ...DEFAULT_AUDIO, ...audio })

const ehNivel = (noise: string): noise is NivelDeRuido => Object.hasOwn(NOISE_LABELS, noise)

export const nivelDe = ({ noise }: Audio): NivelDeRuido => (ehNivel(noise) ? noise : 'max')

export const limiarDe = ({ gateThreshold: limiar }: Audio): number =>
  limiar !== null && Number.isFinite(limiar) ? Math.min(Math.max(limiar, LIMIAR.min), LIMIAR.max) : LIMIAR.padrao

let lido = { de: undefined as Partial<Audio> | undefined, audio: withDefaults() }

/** The completed record, for `useConfig`: the same object until the stored one changes. */
export function audioDe({ audio }: ConfiguracaoDaPagina): Audio {
  if (audio !== lido.de) lido = { de: audio, audio: withDefaults(audio) }
  return lido.audio
}

/** Only saves; `onAudioChange` of the call's controls also applies the change to a running call. */
export const salvarAudio = (patch: Partial<Audio>): void =>
  onConfigChange((config) => ({ audio: { ...audioDe(config), ...patch } }))
