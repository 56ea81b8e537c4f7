export type Atalho = 'ptt' | 'mutar' | 'ensurdecer'

/** Windows virtual-key codes that must be held together, by action. */
export type CombosDeTeclas = Partial<Record<Atalho, number[]>>

export type EventoDeTecla = { tipo: 'apertou' | 'soltou'; id: Atalho } | { tipo: 'indisponivel' }
