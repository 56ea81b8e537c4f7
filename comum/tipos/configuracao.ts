/** The configuration record of `murel-config.json`: one per installation, handed to the main page whole. */
export interface Configuracao {
  /** The service the user signs in to. */
  tokenUrl?: string
  /** The app icon variant. */
  icone?: string
  /** Closing the main window hides it in the tray; only `false` turns that off. */
  fecharParaBandeja?: boolean
  /** The tray notice was shown. */
  avisoBandeja?: boolean
  sobreposicao?: Registro
  painelLol?: Registro
  painelRobrun?: Registro
  robrunAuto?: { lerTela?: boolean }
  lolAutoAceitar?: boolean
  lolSoPresente?: boolean
  lolPath?: string
  cs2AutoAceitar?: boolean
  cs2SoPresente?: boolean
  cs2GsiToken?: string
  /** Shares the Roblox server the user plays on; only `false` turns that off. */
  robloxCompartilhar?: boolean

  /** The account id of who signed in last. */
  name?: string
  apelido?: string
  /** The photo as a data URL; empty for none. */
  avatar?: string
  /** The chosen colour in hex; empty for the one that the name gives. */
  cor?: string
  tema?: string
  /** The background choice; any value is read as one. */
  fundo?: unknown
  /** The form of `audio` and `video`; others than the current one are dropped. */
  prefsVersion?: number
  audio?: Registro
  video?: Registro
  videoCodecAuto?: boolean
  /** Everything else belongs to the main page and is handed back as it was saved. */
  [chave: string]: unknown
}

export type Registro = Record<string, unknown>

export const ehRegistro = (valor: unknown): valor is Registro =>
  typeof valor === 'object' && valor !== null && !Array.isArray(valor)
