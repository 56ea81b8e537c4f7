/** The profile as others see it: sent with every heartbeat, and taken back when another device changed it. */
export const CAMPOS_DO_PERFIL = [
  'avatar',
  'status',
  'apelido',
  'cor',
  'bio',
  'capa',
  'presenca',
  'efeito',
  'efeitoOpcoes',
  'nomeEstilo',
] as const

/** In UTF-16 units. */
export const LIMITES_DO_PERFIL = { apelido: 32, status: 60, bio: 140 }

/** What a field comes to when two devices compare it: nothing, an empty text and an empty record are the same. */
export function comoTexto(valor: unknown): string {
  if (valor === null || valor === undefined) return ''
  if (typeof valor !== 'object') return String(valor).trim()
  return Object.keys(valor).length ? JSON.stringify(valor) : ''
}
