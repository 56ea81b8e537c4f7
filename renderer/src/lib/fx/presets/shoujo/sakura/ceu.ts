/*
 * Paints the night scene on the cover from back to front: sky, moon with its halo, misty crowns,
 * then drifting lights. The intro's ceu fades them all together. The crowns and lights are
 * scattered at random for a given width; their heights are fractions, so a new cover height moves
 * them without a new scattering.
 */
import {
  aditivo,
  brilho,
  clamp01,
  degradeRadial,
  desenharBrilho,
  elipse,
  escalaDe,
  faseDe,
  lembrar,
  naCapa,
  normal,
  opacidade,
  pintarCeu,
  type Rgb,
  rgb,
  rnd,
  sprite,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import { FASES } from './fases.ts'
import type { Sakura } from './params.ts'

const COPAS = 16
const LUZES = 14

/**
 * The colour is part of the name, so phases with different mist get separate pictures.
 */
const spriteCopa = (bruma: Rgb) =>
  sprite(`copa${bruma}`, 64, (ctx) =>
    elipse(ctx, degradeRadial(ctx, [32, 32], 32, [0, rgb(bruma, 0.9)], [1, rgb(bruma, 0)]), 32, 32, 32),
  )

/** Heights are parts of the cover's. */
function gerarBosque(w: number) {
  const esc = escalaDe(w)
  return {
    luzes: varios(LUZES, () => ({
      x: rnd(0, w),
      y: rnd(0.1, 0.95),
      r: rnd(4, 13) * esc,
      fase: rnd(0, TAU),
      v: rnd(3, 9) * esc,
    })),
    copas: varios(COPAS, (i) => ({
      x: (i / (COPAS - 1)) * w + rnd(-12, 12),
      r: rnd(16, 30) * esc,
      y: rnd(0.86, 1.02),
    })),
  }
}

/** The moon over misty tree crowns, and blurred lights that drift to the left. */
export const cenaCeu: Cena<Sakura> = () => {
  const bosqueDe = lembrar(gerarBosque)
  return (ctx, f) => {
    const k = clamp01(f.p.ceu)
    if (k <= 0) return
    const { w, capa } = f.geo
    const { ceu, lua, bruma } = faseDe(FASES, f)
    const { luzes, copas } = bosqueDe(w)

    naCapa(ctx, f, () => {
      pintarCeu(ctx, f, ceu, 0.55, 0.96 * k)

      // The moon's place and radius; the radius depends on the height alone, so it stays round on
      // any cover.
      const [x, y, r] = [0.56 * w, 0.38 * capa, 0.22 * capa]
      aditivo(ctx)
      desenharBrilho(ctx, brilho(lua, 0.2), x, y, 3.4 * r, 0.38 * k)
      opacidade(ctx, 0.9 * k)
      elipse(ctx, rgb(lua, 0.85), x, y, r)

      // Back to plain blending, so the mist veils the sky and moon behind it instead of adding
      // light to them.
      normal(ctx)
      const nevoa = spriteCopa(bruma)
      for (const copa of copas) desenharBrilho(ctx, nevoa, copa.x, copa.y * capa, copa.r, 0.32 * k)

      aditivo(ctx)
      const desfoque = brilho(bruma, 0.55)
      for (const luz of luzes) {
        // The drift is written into the grove's own objects, so it depends on bosqueDe handing
        // back the same ones next frame.
        luz.x -= luz.v * f.dt
        // It has wholly left on the left side, and comes back just beyond the right one, so the
        // jump is not seen.
        if (luz.x < -luz.r) luz.x = w + luz.r
        const pisca = 0.5 + 0.5 * Math.sin(0.9 * f.t + luz.fase)
        const altura = luz.y * capa + 3 * Math.sin(0.6 * f.t + luz.fase)
        desenharBrilho(ctx, desfoque, luz.x, altura, luz.r, (0.1 + 0.16 * pisca) * k)
      }
    })
  }
}
