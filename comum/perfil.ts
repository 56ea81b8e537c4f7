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
