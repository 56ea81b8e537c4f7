/** What the helper that watches the game's window may answer. */
export const RESPOSTAS_DO_ACEITE = [
  'ready',
  'ocr-unavailable',
  'background',
  'waiting',
  'detected',
  'clicked',
  'sent',
  'paused',
  'input-blocked',
  'capture-unavailable',
] as const

export type RespostaDoAceite = (typeof RESPOSTAS_DO_ACEITE)[number]

export interface Cs2AcceptorSnapshot {
  /** Never true off Windows. */
  aceitar: boolean
  soPresente: boolean
  state: Exclude<RespostaDoAceite, 'ready'> | 'disabled' | 'unsupported' | 'starting' | 'worker-error'
  /** Clicks made since the program started. */
  count: number
  supported: boolean
}
