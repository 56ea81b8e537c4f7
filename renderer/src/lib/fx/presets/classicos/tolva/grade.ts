/*
 * Spaces the railing's spears over the card's width and draws the railing along its foot. The
 * scene keeps the list from `lancasPara` and changes each `carga` itself; `desenharGrade` reads
 * only the positions, so the glow has to be painted over it afterwards.
 */
import {
  caminhoPor,
  degradeLinear,
  encher,
  normal,
  opacidade,
  type Rgb,
  retangulo,
  riscar,
  TAU,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'

export const VIOLETA: Rgb = [150, 100, 255]
export const LILAS: Rgb = [200, 170, 255]
export const ALTURA_DA_GRADE = 46

const VAO = 22
const REFLEXO = 'rgba(190,156,255,0.8)'

export interface Lanca {
  x: number
  /** How much its tip glows, from 0 to 1. */
  carga: number
}

/** The first and the last stand on the card's sides. */
export function lancasPara(w: number): Lanca[] {
  // Rounds the number of gaps and stretches them to fit: 340 px give 15 gaps of about 22.7 and 16
  // spears. At least one gap keeps the division below from being by zero.
  const vaos = Math.max(1, Math.round(w / VAO))
  return Array.from({ length: vaos + 1 }, (_, i) => ({ x: (i * w) / vaos, carga: 0 }))
}

/** Two rails, spear-headed pickets, and a ring between each two. What the card shows behind them sinks into the dark. */
export function desenharGrade(ctx: Ctx, lancas: readonly Lanca[], w: number, h: number): void {
  const topo = h - ALTURA_DA_GRADE
  normal(ctx)
  opacidade(ctx, 1)
  const sombra = degradeLinear(
    ctx,
    [0, topo],
    [0, h],
    [0, 'rgba(10,6,20,0)'],
    [0.4, 'rgba(10,6,20,0.9)'],
    [1, '#0a0614'],
  )
  retangulo(ctx, sombra, 0, topo, w, ALTURA_DA_GRADE)
  const ferro = degradeLinear(ctx, [0, topo], [0, h], [0, '#4b3a80'], [0.5, '#241a42'], [1, '#120c22'])
  ctx.fillStyle = ferro
  for (const y of [topo + 14, h - 9]) {
    ctx.fillRect(0, y, w, 3.5)
    caminhoPor(ctx, [
      [0, y + 0.5],
      [w, y + 0.5],
    ])
    riscar(ctx, REFLEXO, 1)
  }

  ctx.beginPath()
  for (const { x } of lancas) {
    ctx.fillRect(x - 1.6, topo + 6, 3.2, 40)
    ctx.moveTo(x, topo - 4)
    ctx.lineTo(x + 4.2, topo + 7)
    ctx.lineTo(x + 1.6, topo + 6)
    ctx.lineTo(x - 1.6, topo + 6)
    ctx.lineTo(x - 4.2, topo + 7)
    ctx.closePath()
    // A bare line along the picket's left edge: it adds nothing to the fill, but the last stroke
    // turns it into a reflection.
    ctx.moveTo(x - 1.6, topo + 7)
    ctx.lineTo(x - 1.6, h)
  }
  encher(ctx, ferro)
  // The rings join the path only after the fill, so they are outlined and stay hollow. As the
  // first spear is cut off, `lancas[i]` is the one to the left of `x`.
  for (const [i, { x }] of lancas.slice(1).entries()) {
    const meio = (x + (lancas[i]?.x ?? x)) / 2
    ctx.moveTo(meio + 3.6, topo + 25)
    ctx.arc(meio, topo + 25, 3.6, 0, TAU)
  }
  riscar(ctx, REFLEXO, 1)
}
