import { decimal } from '#comum/numeros.ts'
import type { SeloDe, SeloDePerfil } from '#comum/tipos/pessoa.ts'
import { num } from './formato.ts'

export const TIPOS_CS = ['rating', 'faceit', 'gc'] as const
export type SeloCs = SeloDe<(typeof TIPOS_CS)[number]>

export const ehSeloCs = (selo: SeloDePerfil): selo is SeloCs => TIPOS_CS.some((tipo) => tipo === selo.tipo)

/** By level, from 0. */
// biome-ignore format: a row for every seven levels
const CORES_GC = [
  '#58597a',
  '#643284', '#5c2d84', '#532883', '#492381', '#402686', '#2d3a8a', '#2967b0',
  '#2967b0', '#2a7bc2', '#2a8acc', '#3e9cb7', '#53a18b', '#68a761', '#7cac35',
  '#91b20a', '#bdb700', '#f0bc00', '#f89a06', '#ff4a00', '#eb2f2f', '#ff00c0',
] as const

export const corGc = (nivel: number): string =>
  CORES_GC[Math.min(Math.trunc(nivel), CORES_GC.length - 1)] ?? CORES_GC[0]

/** The colour of the first band from the top that a value reaches. */
const porFaixa = (faixas: [desde: number, cor: string][], abaixo: string) => (valor: number) =>
  faixas.find(([desde]) => valor >= desde)?.[1] ?? abaixo

export const corFaceit = porFaixa(
  [
    [10, '#fe1f00'],
    [8, '#ff6309'],
    [4, '#ffc800'],
    [2, '#1ce400'],
  ],
  '#eeeeee',
)

export const corPremier = porFaixa(
  [
    [30_000, '#ffd700'],
    [25_000, '#eb4b4b'],
    [20_000, '#f03cff'],
    [15_000, '#c166ff'],
    [10_000, '#6a7dff'],
    [5000, '#8cc6ff'],
  ],
  '#b1c3d9',
)

const MIL = 1000

/** The rating as the game writes it: large thousands, and the rest in small type. */
export const numeroPremier = (valor: number): [grande: string, pequeno: string] =>
  valor < MIL ? [String(valor), ''] : [String(Math.floor(valor / MIL)), `,${String(valor % MIL).padStart(3, '0')}`]

/** 12345 is "12,3k". */
export function curto(n: number): string {
  if (!Number.isFinite(n)) return ''
  return n < MIL ? String(n) : `${decimal(Math.round(n / 100) / 10)}k`
}

/** What hovering a rank says. */
export function titulo(s: SeloCs): string {
  if (s.tipo === 'rating') return `CS Rating: ${num(s.valor)} no Premier`
  if (s.tipo === 'faceit') return `FACEIT nível ${s.nivel}${s.elo ? ` — ${s.elo} de elo` : ''}`
  return `Gamers Club nível ${s.nivel}${s.apelido ? ` — ${s.apelido}` : ''}`
}
