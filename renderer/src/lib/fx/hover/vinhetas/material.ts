/*
 * Draws signatures made of gradients, lines and small shapes, in most cases tinted with the
 * effect's own colours. They remember nothing: moving bands and drops come from remainders of `t`,
 * and `e` brings them in. Painters that fill to the row's ends clip to it first, and that clip
 * holds until the caller restores the context, so whatever must reach outside has to be drawn
 * before it.
 */
import {
  aditivo,
  caminhoPor,
  clamp01,
  degradeLinear,
  elipse,
  encher,
  normal,
  opacidade,
  type Paradas,
  type Ponto,
  type Rgb,
  retangulo,
  rgba,
  riscar,
  TAU,
} from '../../kit/index.ts'
import { dentroDaLinha, luz, type Vinheta } from '../faixa.ts'

/** Clear at both ends, so that the band has no edge. */
const ESPECTRO: Paradas = ['#ff6b8b00', '#ff6b8b', '#ffd36b', '#5dffb4', '#5fb2ff', '#c07bff', '#c07bff00'].map(
  (cor, i) => [i / 6, cor],
)

export const MATERIAL = {
  holo(ctx, f) {
    const { w, h, t, e, v } = f
    // Crosses from -0.2 w to 1.2 w in 4 s; at t = 2 the band is centred on 0.5 w.
    const x = (((0.35 * t) % 1.4) - 0.2) * w
    dentroDaLinha(ctx, f)
    opacidade(ctx, v * 0.3 * e)
    retangulo(ctx, degradeLinear(ctx, [x - 60, 0], [x + 60, h], ...ESPECTRO), 0, 0, w, h)
  },

  ouro(ctx, { w, h, t, e, c1, c2 }) {
    const metal = degradeLinear(ctx, [0, 0], [w, 0], [0, rgba(c1, 0.9)], [0.5, rgba(c2, 1)], [1, rgba(c1, 0.9)])
    const k = (0.6 * t) % 1
    normal(ctx)
    // Must precede the clip, since the drop falls below the row. At its lowest it reaches h + 5 +
    // 3.7, still inside the canvas's margin of 10 px.
    elipse(ctx, metal, 0.7 * w, h - 1 + 6 * k, 2.2, 2.2 + 1.5 * k)
    dentroDaLinha(ctx, { w, h })
    retangulo(ctx, metal, 0, h - 2.5, w * e, 2.5)
  },

  constelacao(ctx, { w, cy, t, e, c2, palido }) {
    const estrelas: Ponto[] = [
      [w - 110, cy - 8],
      [w - 84, cy + 7],
      [w - 58, cy - 5],
      [w - 36, cy + 9],
      [w - 16, cy - 7],
    ]
    caminhoPor(ctx, estrelas)
    riscar(ctx, rgba(c2, 0.4 * e), 0.8)
    for (const [i, estrela] of estrelas.entries()) {
      // The stars light up from left to right: the third begins at e = 0.4 and is full at 0.6,
      // then twinkles between half and full strength.
      luz(ctx, palido, ...estrela, 5, clamp01(5 * e - i) * (0.75 + 0.25 * Math.sin(2 * t + i)))
    }
  },

  matiz(ctx, f) {
    const { w, h, t, e, c0, c1, c2 } = f
    // Takes the dark colour but holds each channel to at least 60% of the light one. From [20, 10,
    // 60] and [200, 100, 50] comes [120, 60, 60].
    const fim: Rgb = [Math.max(c0[0], 0.6 * c2[0]), Math.max(c0[1], 0.6 * c2[1]), Math.max(c0[2], 0.6 * c2[2])]
    const paradas: Paradas = [
      [0, rgba(c1, 0)],
      [0.45 + 0.15 * Math.sin(0.8 * t), rgba(c2, 0.28 * e)],
      [1, rgba(fim, 0.2 * e)],
    ]
    dentroDaLinha(ctx, f)
    retangulo(ctx, degradeLinear(ctx, [0, 0], [w, 0], ...paradas), 0, 0, w, h)
  },

  tempera(ctx, f) {
    const { w, h, t, e, c1, c2 } = f
    dentroDaLinha(ctx, f)
    for (let i = 0; i < 9; i++) retangulo(ctx, rgba(i % 2 ? c2 : c1, 0.12 * e), 0, 3 + (i * (h - 6)) / 8, w, 1)
    const x = (((0.25 * t) % 1.3) - 0.15) * w
    const frio = rgba(c2, 0)
    const calor = degradeLinear(ctx, [x - 50, 0], [x + 50, 0], [0, frio], [0.5, rgba(c2, 0.35 * e)], [1, frio])
    retangulo(ctx, calor, x - 50, 0, 100, h)
  },

  geada(ctx, { w, h, e, c2 }) {
    for (let i = 0; i < 12; i++) {
      const x = 10 + (i * (w - 20)) / 11
      const pe = i % 2 ? 0 : h
      // Even needles rise from the bottom and odd ones hang from the top, so the sign flips with
      // `i`. The remainder varies their length from 4 to 10 px.
      const ponta = (4 + ((37 * i) % 7)) * e * (i % 2 ? 1 : -1)
      caminhoPor(ctx, [
        [x - 3, pe + 0.8 * ponta],
        [x, pe + ponta / 2],
        [x + 3, pe + 0.8 * ponta],
      ])
      // Extends the path of the barbs with the stem, so one stroke draws both.
      ctx.moveTo(x, pe)
      ctx.lineTo(x, pe + ponta)
      riscar(ctx, rgba(c2, 0.55), 0.8)
    }
  },

  tinta(ctx, { w, cy, t, e, c1, c2 }) {
    const raio = 10 * e + 1.5 * Math.sin(1.3 * t)
    const mancha = Array.from({ length: 24 }, (_, i): Ponto => {
      const a = (i * TAU) / 24
      // Five whole waves fit in a turn, so the outline meets itself without a step.
      const r = raio * (0.8 + 0.2 * Math.sin(5 * a + 1.7 * t))
      return [w - 16 + r * Math.cos(a), cy + 0.7 * r * Math.sin(a)]
    })
    caminhoPor(ctx, mancha)
    ctx.closePath()
    // Blending changes don't discard the path, so the same outline is filled solid and then given
    // a glowing edge.
    normal(ctx)
    encher(ctx, rgba(c1, 0.8))
    aditivo(ctx)
    riscar(ctx, rgba(c2, 0.6 * e), 1)
  },

  neon(ctx, f) {
    const { w, h, t, e, c2 } = f
    // The flicker is confined to the first 0.4 s of every 3 s, and there to the peaks of a fast
    // sine.
    const falha = t % 3 < 0.4 && Math.sin(23 * t) > 0.9
    dentroDaLinha(ctx, f)
    for (let y = 1; y < h; y += 3) retangulo(ctx, rgba(c2, 0.05 * e), 0, y, w, 1)
    ctx.beginPath()
    ctx.roundRect(1.5, 1.5, w - 3, h - 3, 7)
    riscar(ctx, rgba(c2, 0.7 * e * (falha ? 0.3 : 1)), 1.5)
  },
} satisfies Record<string, Vinheta>
