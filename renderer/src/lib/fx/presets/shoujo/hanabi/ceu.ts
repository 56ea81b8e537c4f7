/*
 * Paints the night behind the fireworks, clipped to the cover, from back to front: sky, flash,
 * stars, fireflies, then the hills with the gate. The flash is not kept here: `estourar` raises
 * `p.clarao` and sets `p.corClarao`, and this scene reads them to tint the sky, dim the stars and
 * light the ridge. `p.ceu` fades the scene in, and at zero nothing is drawn.
 */
import {
  aditivo,
  brilho,
  caminhoCurva,
  clamp01,
  desenharBrilho,
  em,
  encher,
  escalaDe,
  faseDe,
  lembrar,
  naCapa,
  normal,
  opacidade,
  pintarCeu,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo } from '../../../tipos.ts'
import { FASES } from './fases.ts'
import type { Hanabi } from './params.ts'

const VAGALUME: Rgb = [190, 255, 140]

/** Heights are parts of the cover's. */
const gerarNoite = (w: number) => ({
  estrelas: varios(34, () => ({ x: rnd(0, w), y: rnd(0, 0.75), r: rnd(0.4, 1.2), fase: rnd(0, TAU) })),
  vagalumes: varios(10, () => ({ x: rnd(0, w), y: rnd(0.5, 1), fase: rnd(0, TAU), v: rnd(0.3, 0.8) })),
})

/**
 * Leaves the path open at the right edge. The hills close it down to the cover's foot and fill it,
 * while the flash strokes it as it is, so the lit rim lies exactly on the silhouette.
 */
function caminhoDaCrista(ctx: Ctx, { w, capa }: Geo) {
  caminhoCurva(ctx, [0, 0.84 * capa], [0.22 * w, 0.66 * capa], [0.45 * w, 0.86 * capa])
  ctx.quadraticCurveTo(0.7 * w, 0.62 * capa, w, 0.8 * capa)
}

/** Two hills, and a shrine's gate on the right one. */
function desenharMorros(ctx: Ctx, geo: Geo, cor: string) {
  const { w, capa } = geo
  caminhoDaCrista(ctx, geo)
  ctx.lineTo(w, capa)
  ctx.lineTo(0, capa)
  encher(ctx, cor)

  // Lengths inside the gate are multiplied by `s`, which is why the posts divide their reach by
  // it: that part comes out as 0.08 of the cover at any width.
  const s = 0.8 * escalaDe(w)
  em(ctx, 0.76 * w, 0.69 * capa, 0, () => {
    ctx.scale(s, s)
    // The posts reach down into the hill, whose ridge lies lower the taller the cover is.
    for (const x of [-9, 7]) retangulo(ctx, cor, x, -14, 2.2, 14 + (0.08 * capa) / s)
    retangulo(ctx, cor, -11, -11, 22, 1.8)
    caminhoCurva(ctx, [-14, -16.5], [0, -15], [14, -16.5])
    ctx.lineTo(13, -14)
    ctx.lineTo(-13, -14)
    encher(ctx, cor)
  })
}

/** The night over the hills, which every burst lights up. */
export const cenaCeu: Cena<Hanabi> = () => {
  // The night is drawn at random, so it has to be remembered for a width; made anew each frame,
  // the stars would jump about.
  const noiteDe = lembrar(gerarNoite)
  return (ctx, f) => {
    const { t, p, geo } = f
    const k = clamp01(p.ceu)
    if (k <= 0) return
    const { w, capa } = geo
    const esc = escalaDe(w)
    const fase = faseDe(FASES, f)
    const { estrelas, vagalumes } = noiteDe(w)

    naCapa(ctx, f, () => {
      pintarCeu(ctx, f, fase.ceu, 0.6, 0.97 * k)
      aditivo(ctx)
      // A flash of 1 gives 0.35; the largest, 1.6, would give 0.56 and is held at 0.45.
      opacidade(ctx, Math.min(0.45, 0.35 * p.clarao) * k)
      if (p.clarao > 0.01) retangulo(ctx, rgb(p.corClarao), 0, 0, w, capa)

      // Stars pale under a flash but keep at least 0.3 of their light.
      const escuridao = k * (1 - Math.min(0.7, p.clarao))
      ctx.fillStyle = '#fff'
      for (const { x, y, r, fase } of estrelas) {
        opacidade(ctx, (0.35 + 0.35 * Math.sin(1.3 * t + fase)) * escuridao)
        ctx.fillRect(x, y * capa, r, r)
      }
      for (const vagalume of fase.vagalumes ? vagalumes : []) {
        const x = vagalume.x + 14 * esc * Math.sin(vagalume.v * t + vagalume.fase)
        const y = vagalume.y * capa + 6 * esc * Math.cos(1.3 * vagalume.v * t + vagalume.fase)
        // The negative half of the wave is cut off, so a firefly rests at its dimmest for half of
        // each cycle.
        const aceso = Math.max(0, Math.sin(2 * t + vagalume.fase))
        desenharBrilho(ctx, brilho(VAGALUME), x, y, 4 * esc, (0.3 + 0.7 * aceso) * k)
      }

      // Additive blending would let the stars shine through the hills, so it ends before they are
      // painted.
      normal(ctx)
      opacidade(ctx, k)
      desenharMorros(ctx, geo, fase.morro)
      if (p.clarao <= 0.02) return
      aditivo(ctx)
      opacidade(ctx, Math.min(0.5, 0.5 * p.clarao))
      caminhoDaCrista(ctx, geo)
      riscar(ctx, rgb(p.corClarao), 1)
    })
  }
}
