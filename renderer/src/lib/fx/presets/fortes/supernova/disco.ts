/*
 * Draws the avatar's layer: two glows, a ring with a turning gradient, then a tilted ellipse with
 * a knot of light at either end. The origin moves to the avatar first, and the tilt comes after
 * the ring, so it affects only the ellipse and its knots.
 */
import {
  aditivo,
  brilho,
  caminhoElipse,
  clamp01,
  criarRelogio,
  desenharBrilho,
  faseDe,
  LADOS,
  opacidade,
  rgba,
  riscar,
} from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import { degradeConico, vidaDoAnel } from '../comum.ts'
import { FASES, type Supernova } from './tema.ts'

/** A ring of light round the avatar, and an accretion disc seen at a slant with two bright knots. */
export const cenaDiscoAvatar: Cena<Supernova> = () => {
  const relogio = criarRelogio()
  return (ctx, f) => {
    const { t, p } = f
    const k = clamp01(p.nebulosa)
    if (k <= 0) return
    const { av } = f.geo
    const { quente, fria, nucleo } = faseDe(FASES, f)
    const vida = vidaDoAnel(p, k)
    const r = av.r + 5

    ctx.translate(av.x, av.y)
    aditivo(ctx)
    desenharBrilho(ctx, brilho(quente, 0.28), 0, 0, 1.75 * r, (0.35 + 0.4 * p.fala) * vida)
    desenharBrilho(ctx, brilho(fria, 0.22), 0, 0, 1.45 * r, (0.25 + 0.3 * p.fala) * vida)

    const [branco, morno] = [rgba(nucleo, 0.95), rgba(quente, 0.85)]
    // The first and last stops share a colour, so no seam shows where the gradient closes on
    // itself.
    const luz = degradeConico(
      ctx,
      1.6 * t,
      [0, branco],
      [0.25, morno],
      [0.5, rgba(fria, 0.35)],
      [0.75, morno],
      [1, branco],
    )
    opacidade(ctx, vida)
    caminhoElipse(ctx, 0, 0, r)
    riscar(ctx, luz, 2.8 + 1.6 * p.fala)

    const [rx, ry] = [1.38 * r, 0.42 * r]
    ctx.rotate(-0.38 + 0.08 * Math.sin(0.5 * t))
    caminhoElipse(ctx, 0, 0, rx, ry)
    riscar(ctx, rgba(quente, (0.65 + 0.35 * p.fala) * vida), 1.8)
    const giro = relogio(f, 2.4 + 1.5 * p.fala)
    // The knots follow the ellipse because they use its own radii inside the same tilt. Mirroring
    // both coordinates puts the second one straight across the centre.
    const [x, y] = [rx * Math.cos(giro), ry * Math.sin(giro)]
    for (const lado of LADOS) desenharBrilho(ctx, brilho(nucleo, 0.35), lado * x, lado * y, 8 + 4 * p.fala, 0.9 * vida)
  }
}
