/*
 * Draws a glow and a wheel of slowly turning rays around the avatar, all driven by the single
 * value `flash`. The rays' shapes are drawn at random once per scene, so they do not flicker from
 * frame to frame.
 */
import {
  aditivo,
  brilho,
  desenharBrilho,
  em,
  esmaecerNasBordas,
  faseDe,
  opacidade,
  poligono,
  rgb,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import { FASES } from './fases.ts'
import type { Laco } from './params.ts'

const RAIOS = 64

/** Rays of light that burst from the avatar. */
export const cenaFlash: Cena<Laco> = ({ fora }) => {
  const raios = varios(RAIOS, (i) => ({
    angulo: (i / RAIOS) * TAU + rnd(-0.04, 0.04),
    meia: rnd(0.5, 2.2),
    /** In avatar radii. */
    dentro: rnd(1.3, 2.2),
    comprimento: rnd(0.25, 0.6),
  }))
  return (ctx, f) => {
    const k = f.p.flash
    if (k <= 0.01) return
    const { w, h, av } = f.geo
    const { flash } = faseDe(FASES, f)
    // The rays shorten as the flash fades, to 0.4 of their full reach.
    const alcance = 0.7 * Math.hypot(w, h) * (0.4 + 0.6 * k)
    const tinta = rgb(flash)
    aditivo(ctx)
    desenharBrilho(ctx, brilho(flash), av.x, av.y, av.r * (2 + 2 * k), 0.7 * k)
    opacidade(ctx, 0.42 * k)
    for (const { angulo, meia, dentro, comprimento } of raios) {
      // The narrow end moves outwards by up to 80 pixels as `k` falls, so the rays seem to fly
      // off.
      const ponta = av.r * dentro + 80 * (1 - k)
      const base = ponta + alcance * comprimento
      em(ctx, av.x, av.y, angulo + 0.25 * f.t, () =>
        poligono(ctx, tinta, [
          [ponta, 0],
          [base, -meia],
          [base, meia],
        ]),
      )
    }
    if (fora) esmaecerNasBordas(ctx)
  }
}
