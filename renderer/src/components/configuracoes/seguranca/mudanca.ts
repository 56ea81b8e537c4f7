export type Canal = 'sms' | 'whatsapp'

/** A contact change under way: 1 proves the account, 2 the current contact, 3 the new one. */
export interface Mudanca {
  kind: 'email' | 'phone'
  channel?: Canal | undefined
  step: string
  ticket?: string
}

export interface Digitado {
  target: string
  password: string
  code: string
  mfaCode: string
}
