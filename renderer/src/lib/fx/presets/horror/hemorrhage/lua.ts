/*
 * Paints the moon into a sprite and draws it at the card's upper right corner, clipped so that the
 * card hides what lies behind it. The centre is exported so that the light effects can sit on the
 * same spot.
 */
import {
  caminhoCartao,
  caminhoElipse,
  degradeRadial,
  desenharBrilho,
  elipse,
  encher,
  type Ponto,
  retangulo,
  riscar,
  sprite,
} from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import type { P } from './params.ts'

const RAIO_PX = 28
const LADO_PX = 128
/** Places and radii, where the moon's own radius is 1. */
const MARES = [
  [-0.3, -0.38, 0.42],
  [0.2, -0.5, 0.26],
  [0.48, -0.08, 0.36],
  [-0.55, 0.1, 0.34],
  [0.25, 0.3, 0.24],
] as const
const CRATERAS = [
  [-0.05, -0.12, 0.1],
  [0.58, 0.48, 0.13],
  [0.62, -0.5, 0.08],
  [-0.62, -0.5, 0.07],
  [0.02, -0.8, 0.06],
] as const

export const centroDaLua = ({ w }: Geo): Ponto => [w - 10, -8]

const face = () =>
  sprite('lua de sangue', LADO_PX, (ctx) => {
    // Maps the unit disc onto the whole square, so places, radii and line widths below are in moon
    // radii: 0.025 is 1.6 px of the sprite.
    ctx.setTransform(LADO_PX / 2, 0, 0, LADO_PX / 2, LADO_PX / 2, LADO_PX / 2)
    elipse(ctx, degradeRadial(ctx, [0.35, -0.4], 1.55, [0, '#ff7358'], [0.45, '#d01a22'], [1, '#4a000b']), 0, 0, 1)
    // From here paint lands only where the disc already is.
    ctx.globalCompositeOperation = 'source-atop'
    for (const [x, y, r] of MARES) {
      retangulo(ctx, degradeRadial(ctx, [x, y], r, [0.45, '#5a000c80'], [1, '#5a000c00']), -1, -1, 2, 2)
    }
    for (const [x, y, r] of CRATERAS) {
      caminhoElipse(ctx, x, y, r)
      encher(ctx, '#5a000c55')
      riscar(ctx, '#ff9a8040', 0.025)
    }
  })

/** A blood moon, half risen behind the card's corner. */
export function desenharLua(ctx: Ctx, f: QuadroFx<P>): void {
  const [x, y] = centroDaLua(f.geo)
  ctx.save()
  caminhoCartao(ctx, f)
  ctx.rect(x - RAIO_PX, y - RAIO_PX, 2 * RAIO_PX, 2 * RAIO_PX)
  // A point inside both the card and the moon's square is crossed twice and cut; the part of the
  // square outside the card counts once and shows.
  ctx.clip('evenodd')
  desenharBrilho(ctx, face(), x, y, RAIO_PX, f.p.topo * (1 - 0.6 * f.p.mudo))
  ctx.restore()
}
