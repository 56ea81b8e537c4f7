// The left wing, in its own units, with the shoulder for its origin. The right one is its mirror image.
import {
  caminhoCurva,
  degradeLinear,
  em,
  encher,
  lembrar,
  opacidade,
  type Paradas,
  type Ponto,
  retangulo,
  riscar,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { pena } from './pena.ts'

export interface Pena {
  base: Ponto
  ang: number
  len: number
  fase: number
}

interface Fileira {
  penas: Pena[]
  larg: number
  /** How much longer speech makes its feathers. */
  erica: number
  tinta: (ctx: Ctx) => CanvasGradient
}

const OMBRO: Ponto = [0, 0]
const COTOVELO: Ponto = [-30, -14]
const PULSO: Ponto = [-50, -46]

/** From root to tip, for primaries, secondaries and coverts. */
const TONS = [
  ['rgba(90,60,170,.12)', 'rgba(214,204,252,.5)', 'rgba(246,242,255,.86)', 'rgba(186,124,255,.9)'],
  ['rgba(80,55,150,.2)', 'rgba(205,194,246,.55)', 'rgba(240,234,255,.8)', 'rgba(170,120,250,.8)'],
  ['rgba(46,30,92,.75)', 'rgba(150,130,210,.8)', 'rgba(222,214,252,.85)', 'rgba(200,180,255,.9)'],
] as const

export const graus = (g: number): number => (g * TAU) / 360

/** From the shoulder, at 0, to the wrist. */
const osso = (u: number): Ponto => [
  2 * u * (1 - u) * COTOVELO[0] + u * u * PULSO[0],
  2 * u * (1 - u) * COTOVELO[1] + u * u * PULSO[1],
]

/** `forma` is told how far along the row a feather is, from 0 to 1. */
function fileira(fi: 0 | 1 | 2, quantas: number, larg: number, forma: (k: number) => Omit<Pena, 'fase'>): Fileira {
  const [raiz, meio, claro, ponta] = TONS[fi]
  const paradas: Paradas = [
    [0, raiz],
    [0.5, meio],
    [0.88, claro],
    [1, ponta],
  ]
  return {
    penas: varios(quantas, (i) => ({ ...forma(i / (quantas - 1)), fase: rnd(0, TAU) })),
    larg,
    erica: fi ? 1.2 : 3,
    // For a feather 1 long, so that one gradient serves them all.
    tinta: lembrar((ctx: Ctx) => degradeLinear(ctx, [0, 0], [1, 0], ...paradas)),
  }
}

/** Each row lies over the one before. */
export const criarAsa = (): [primarias: Fileira, secundarias: Fileira, coberteiras: Fileira] => [
  fileira(0, 8, 6.2, (k) => ({
    base: [PULSO[0] + 4 * k, PULSO[1] + 6 * k],
    ang: graus(238 - 80 * k),
    len: 50 + 20 * Math.sin(Math.PI * (0.25 + 0.6 * k)) + rnd(-2, 2),
  })),
  fileira(1, 10, 6, (k) => ({ base: osso(1 - k), ang: graus(150 - 52 * k), len: 50 - 20 * k + rnd(-2, 2) })),
  fileira(2, 9, 5, (k) => ({ base: osso(1 - k), ang: graus(172 - 60 * k), len: 27 - 12 * k })),
]

function desenharPena(ctx: Ctx, len: number, { larg, tinta }: Fileira, mudo: number) {
  opacidade(ctx, 0.16 * (1 - 0.5 * mudo))
  pena(ctx, len + 3, 1.9 * larg)
  encher(ctx, '#a978ff')
  opacidade(ctx, 1 - 0.4 * mudo)
  ctx.scale(len, 1)
  pena(ctx, 1, larg)
  encher(ctx, tinta(ctx))
  retangulo(ctx, 'rgba(255,255,255,.3)', 0.12, -0.275, 0.82, 0.55)
}

export function desenharAsa(ctx: Ctx, asa: readonly Fileira[], { t, p }: QuadroFx): void {
  for (const fileira of asa) {
    for (const { base, ang, len, fase } of fileira.penas) {
      const giro = ang + 0.012 * Math.sin(1.6 * t + fase)
      em(ctx, ...base, giro, () => desenharPena(ctx, len + fileira.erica * p.fala, fileira, p.mudo))
    }
  }
  opacidade(ctx, 0.5)
  caminhoCurva(ctx, OMBRO, COTOVELO, PULSO)
  riscar(ctx, '#efe8ff', 1.2)
}
