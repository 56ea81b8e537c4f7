import { ehRegistro } from '#comum/json.ts'
import type { Atalho } from '#comum/tipos/teclas.ts'
import type { ConfiguracaoDaPagina } from './carga.ts'
import { onConfigChange } from './configuracao.ts'
import { CTRL, MAIOR_COMBO, ordenar, SHIFT, teclaValida } from './teclas.ts'

export const MODOS_VOZ = ['voz', 'ptt'] as const

export type Combos = Record<Atalho, number[]>

/** The input mode, and the keys of each voice action; an empty list is no shortcut. */
export interface Atalhos extends Combos {
  modo: (typeof MODOS_VOZ)[number]
}

export const ATALHOS_PADRAO: Readonly<Atalhos> = {
  modo: 'voz',
  ptt: [],
  mutar: [CTRL, SHIFT, 'M'.charCodeAt(0)],
  ensurdecer: [CTRL, SHIFT, 'D'.charCodeAt(0)],
}

export const combo = (lista: unknown, padrao: readonly number[]): number[] =>
  Array.isArray(lista) ? ordenar([...new Set(lista.filter(teclaValida))].slice(0, MAIOR_COMBO)) : [...padrao]

export function normalizarAtalhos(guardado: unknown): Atalhos {
  const { modo, ptt, mutar, ensurdecer } = ehRegistro(guardado) ? guardado : {}
  return {
    modo: MODOS_VOZ.find((um) => um === modo) ?? ATALHOS_PADRAO.modo,
    ptt: combo(ptt, ATALHOS_PADRAO.ptt),
    mutar: combo(mutar, ATALHOS_PADRAO.mutar),
    ensurdecer: combo(ensurdecer, ATALHOS_PADRAO.ensurdecer),
  }
}

/** The combinations in force: the push-to-talk one counts only in its mode. */
export const combosAtivos = ({ modo, ptt, mutar, ensurdecer }: Atalhos): Combos => ({
  ptt: modo === 'ptt' ? ptt : [],
  mutar,
  ensurdecer,
})

let lido = { de: undefined as unknown, atalhos: normalizarAtalhos(undefined) }

/** The normalised record, for `useConfig`: the same object until the stored one changes. */
export function atalhosDe({ atalhos }: ConfiguracaoDaPagina): Atalhos {
  if (atalhos !== lido.de) lido = { de: atalhos, atalhos: normalizarAtalhos(atalhos) }
  return lido.atalhos
}

export const onAtalhos = (patch: Partial<Atalhos>): void =>
  onConfigChange((config) => ({ atalhos: { ...atalhosDe(config), ...patch } }))
