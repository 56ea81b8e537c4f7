import type { Registro } from '../json.ts'

/**
 * The configuration record of `murel-config.json`: one per installation, handed to the main page whole.
 * Keys that this version doesn't know are handed back as they were saved. The settings that the privileged process owns
 * lie in the same file, but a save of the page can't change them.
 */
export interface Configuracao {
  /** The service the user signs in to. */
  tokenUrl?: string
  /** The app icon variant. */
  icone?: string
  /** Another folder to look for League's client in. Nothing writes it but the user's own hand. */
  lolPath?: string

  /** The account id of who signed in last. */
  name?: string
  apelido?: string
  /** The photo as a data URL; empty for none. */
  avatar?: string
  /** The chosen colour in hex; empty for the one that the name gives. */
  cor?: string
  status?: string
  bio?: string
  /** The service's media id of the cover; empty for none. */
  capa?: string
  presenca?: Presenca
  steamId?: string
  /** The card's effect; empty for none. */
  efeito?: string
  efeitoOpcoes?: Registro
  nomeEstilo?: Registro
  tema?: string
  /** The background choice; any value is read as one. */
  fundo?: unknown
  /** The form of `audio` and `video`; others than the current one are dropped. */
  prefsVersion?: number
  audio?: Partial<Audio>
  /** The input mode and the voice shortcuts; any value is read as such a record. */
  atalhos?: unknown
  video?: Partial<Video>
  videoCodecAuto?: boolean
  /** How loud each person is heard, 0 to 200, by account id; 100 is never stored. */
  volumes?: Record<string, number>
  userPrefs?: Record<string, PreferenciasDePessoa>
  sons?: Partial<Sons>
  /** The user's own volume and mute of sound effects; any value is read as such a record. */
  soundboard?: unknown
  /** Lists of favourite effects, by service and account. */
  soundboardFavorites?: Registro
  /** Silenced rooms, by service and account. */
  chatMutedChannels?: Record<string, Record<string, boolean>>
}

/** The app's own sounds. Volumes go from 0 to 100. */
export interface Sons {
  /** Everything but the ring. */
  efeitos: boolean
  mensagens: boolean
  chamadas: boolean
  volumeAvisos: number
  volumeChamadas: number
}

/** The devices of a call, and how the voice is treated on its way there. */
export interface Audio {
  /** Empty for the system's default, like `outputId`. */
  inputId: string
  outputId: string
  /** One of the noise levels; anything else counts as the highest. */
  noise: string
  gate: boolean
  /** Where the gate opens, in dBFS. */
  gateThreshold: number | null
  echo: boolean
  gain: boolean
  /** Of the published voice, in bit/s. */
  bitrate: number
}

export type Presenca = 'disponivel' | 'ausente' | 'ocupado' | 'dormindo'

/** How the user sees and hears one person's camera and screen; only what differs from the usual is stored. */
export interface PreferenciasDePessoa {
  /** The sound of their shared screen. */
  sfx?: boolean
  video?: boolean
  telaVol?: number
}

/** The settings of shared screens. A stored field wins over its default even when it is null. */
export interface Video {
  /** What the picture favours: "detail" or "motion". */
  hint: string | null
  /** The user sees their own shared screen on the stage. */
  showOwnShare: boolean | null
  /** These four are only kept: a share takes its own from what was picked for it. */
  codec: string | null
  fps: number | null
  maxBitrate: number | null
  maxHeight: number | null
}
