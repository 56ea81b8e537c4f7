// What the loud effects are all built of: a dark cover and frame, a ring round the avatar, and things that fly.
import { comParadas, degradeLinear, opacidade, type Paradas, type Ponto, retangulo } from '../../kit/index.ts'
import type { Camada, Cena, Ctx, QuadroFx, Sinais } from '../../tipos.ts'

export const MOLDURA_PX = 7

/** The cover shares the ring's slot: in front, it would hide the ring's upper half. */
export const tresCamadas = <P>(capa: Cena<P>, anel: Cena<P>, noAr: Cena<P>): Camada<P>[] => [
  { tipo: 'canvas', slot: 'aura', cena: capa },
  { tipo: 'canvas', slot: 'aura', cena: anel },
  { tipo: 'canvas', slot: 'fora', cena: noAr },
]

interface Fundo {
  /** Where the gradient ends; it starts at the card's corner. */
  ate: Ponto
  /** Where along it the lighter tone lies. */
  claroEm: number
  alfa: number
}

/** Hides the owner's cover. The alpha stays set. */
export function forrar(ctx: Ctx, { p, geo }: QuadroFx, cores: { escura: string; meio: string }, fundo: Fundo): void {
  const { escura, meio } = cores
  opacidade(ctx, fundo.alfa * p.intensidade)
  const tinta = degradeLinear(ctx, [0, 0], fundo.ate, [0, escura], [fundo.claroEm, meio], [1, escura])
  retangulo(ctx, tinta, 0, 0, geo.w, geo.h)
}

/** How bright the avatar's ring is: a muted owner's loses the part `abafa`. */
export const vidaDoAnel = (p: Sinais, presenca: number, abafa = 0.6): number =>
  (1 - abafa * p.mudo) * presenca * p.intensidade

/** Begins a path with an arc round the origin. */
export function arco(ctx: Ctx, r: number, de: number, ate: number): void {
  ctx.beginPath()
  ctx.arc(0, 0, r, de, ate)
}

export const degradeConico = (ctx: Ctx, giro: number, ...paradas: Paradas): CanvasGradient =>
  comParadas(ctx.createConicGradient(giro, 0, 0), paradas)

/** A figure's half, as an SVG path, together with its mirror image across the upright axis. */
export function espelhado(metade: string): Path2D {
  const forma = new Path2D(metade)
  forma.addPath(new Path2D(metade), { a: -1 })
  return forma
}
