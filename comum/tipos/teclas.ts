/** The voice shortcuts, in the order in which everything names them. */
export const IDS_ATALHO = ['ptt', 'mutar', 'ensurdecer'] as const

export type Atalho = (typeof IDS_ATALHO)[number]

/** Windows virtual-key codes that must be held together, by action. */
export type CombosDeTeclas = Partial<Record<Atalho, number[]>>

export type EventoDeTecla = { tipo: 'apertou' | 'soltou'; id: Atalho } | { tipo: 'indisponivel' }
