// Scenery on the cover, and art that is painted once.
import type { Ctx, QuadroFx } from '../tipos.ts'
import { naZona } from './cartao.ts'
import { degradeLinear, opacidade, retangulo } from './pincel.ts'
import type { Sprite } from './sprites.ts'

export type Ceu = readonly [alto: string, meio: string, baixo: string]

/** Canvas pixels to a layout pixel: sharp on a dense screen, and a clean halving on a plain one. */
const DENSIDADE = 2

/** Paints only on the cover, and never on the face. */
export const naCapa = (ctx: Ctx, f: QuadroFx, pintar: () => void): void => naZona(ctx, f, 0, pintar, { soCapa: true })

/** Fills the cover with a sky whose middle colour lies at the part `meio` of its height. Leaves the alpha set. */
export function pintarCeu(ctx: Ctx, { geo: { w, capa } }: QuadroFx, ceu: Ceu, meio: number, alfa: number): void {
  opacidade(ctx, alfa)
  retangulo(ctx, degradeLinear(ctx, [0, 0], [0, capa], [0, ceu[0]], [meio, ceu[1]], [1, ceu[2]]), 0, 0, w, capa)
}

/** A picture of `w` by `h` layout pixels, which its scene keeps and draws at that size. Never empty: that would throw. */
export function pintura(w: number, h: number, pintar: (ctx: Ctx) => void, densidade = DENSIDADE): Sprite {
  const [width, height] = [Math.max(1, Math.ceil(w) * densidade), Math.max(1, Math.ceil(h) * densidade)]
  const tela = Object.assign(document.createElement('canvas'), { width, height })
  const ctx = tela.getContext('2d')
  ctx?.scale(densidade, densidade)
  if (ctx) pintar(ctx)
  return tela
}

/** The same for a figure within `raio` of its origin, shown at `escala`: draw it with a radius of `raio * escala`. */
export function figura(raio: number, escala: number, pintar: (ctx: Ctx) => void): Sprite {
  const lado = Math.ceil(2 * raio * escala)
  return pintura(lado, lado, (ctx) => {
    ctx.scale(lado / (2 * raio), lado / (2 * raio))
    ctx.translate(raio, raio)
    pintar(ctx)
  })
}
