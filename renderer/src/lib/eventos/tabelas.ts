/** The games of events and tournaments, in the order of their chips. */
export const JOGOS = new Map<string | null, { nome: string; cor?: string }>([
  ['lol', { nome: 'League of Legends', cor: '#c8aa6e' }],
  ['cs2', { nome: 'CS2', cor: '#de9b35' }],
  ['valorant', { nome: 'VALORANT', cor: '#ff4655' }],
  ['outro', { nome: 'Outro' }],
])

export const DESTAQUE = 'var(--accent)'
export const AO_VIVO = '#ff5d73'

export const corDoJogo = (jogo: string | null): string => JOGOS.get(jogo)?.cor ?? DESTAQUE

/** The label beside an event's title; a scheduled one has none. */
export const ESTADO = new Map([
  ['ao_vivo', 'Ao vivo'],
  ['encerrado', 'Encerrado'],
  ['cancelado', 'Cancelado'],
])

/** In minutes. */
export const DURACOES = [30, 60, 90, 120, 180, 240, 360]
