/** The signed-in account, as the service answers it. Lives in memory only. */
export interface Conta {
  id: string
  displayName: string
  email?: string
  /** ISO calendar date; absent until it was given, once. */
  birthDate?: string
  role?: string
  /** "menor" below 18 years. */
  faixa?: string
  verified?: boolean
  emailVerified?: boolean
  phoneMasked?: string
  phoneVerified?: boolean
  mfaEnabled?: boolean
  hasPassword?: boolean
}

/** What a page gets of a session: never the refresh token. */
export interface Sessao {
  account: Conta
  accessToken: string
  /** Milliseconds since the epoch. */
  expiresAt: number
  [campo: string]: unknown
}

export type Provedor = 'google' | 'steam'
