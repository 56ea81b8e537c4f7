/*
 * Draws signatures as plain functions of the frame: shapes are worked out from `t` and `e`, with
 * nothing remembered between calls. Most sit near the right end, measured back from `w`, and grow
 * or brighten as `e` goes to 1. Blending arrives additive, so a painter that needs dark or solid
 * colour switches to normal before it. Line caps, transforms and blending are left changed,
 * because the caller restores them.
 */
import {
  BRANCO,
  brilho,
  caminhoCurva,
  caminhoElipse,
  caminhoPor,
  degradeLinear,
  elipse,
  em,
  encher,
  normal,
  type Ponto,
  polar,
  type Rgb,
  retangulo,
  rgba,
  riscar,
  TAU,
} from '../../kit/index.ts'
import type { Ctx } from '../../tipos.ts'
import { luz, type Vinheta } from '../faixa.ts'

const CORTE_S = 0.32
const MARINHO: Rgb = [20, 32, 64]
const FOGO_DE_RAPOSA: Rgb = [90, 196, 255]
const LUZ_DO_CIRCULO: Rgb = [220, 248, 255]

/** The outer and the inner flames: colour, size, alpha. */
const AURAS: readonly [Rgb, number, number][] = [
  [[255, 176, 30], 1, 0.45],
  [[255, 248, 196], 0.55, 0.75],
]

/** Begins the path of a flame that stands on (x, y). */
function lingua(ctx: Ctx, x: number, y: number, meia: number, altura: number, balanco: number) {
  // Leaves the path open at the right foot. `aura` lets the fill close it with a straight base,
  // while `kitsune` adds a round one.
  caminhoCurva(ctx, [x - meia, y], [x - meia, y - 0.5 * altura], [x + balanco, y - altura])
  ctx.quadraticCurveTo(x + meia, y - 0.5 * altura, x + meia, y)
}

export const ANIME = {
  oni(ctx, { w, h, cy, t, e, c2, cor }) {
    // The slash lasts 0.32 s, its tip running from 0.15 to 0.93 of the width while the stroke
    // thins to nothing. At t = 0.16, k is 0.5: the tip is at 0.54 w and half the height, and the
    // white line is 1.1 px wide.
    const k = t / CORTE_S
    ctx.lineCap = 'round'
    if (k < 1) {
      caminhoPor(ctx, [
        [0.15 * w, h - 3],
        [w * (0.15 + 0.78 * k), h - 3 - (h - 6) * k],
      ])
      riscar(ctx, '#fff', 2.2 * (1 - k))
      riscar(ctx, rgba(c2, 0.9 * (1 - k)), 5 * (1 - k))
    }
    for (const lado of [-1, 1]) {
      // Mirrors an offset about x = w - 26, so one set of numbers gives both eyes, with the outer
      // corners raised.
      const fora = (px: number) => w - 26 + lado * px
      luz(ctx, cor, fora(6), cy, 8 * e, 0.65)
      caminhoCurva(ctx, [fora(2), cy + 1], [fora(6), cy - 3.5 * e], [fora(10), cy - 1.5 * e])
      ctx.quadraticCurveTo(fora(6), cy + 2.5 * e, fora(2), cy + 1)
      encher(ctx, '#fff5f7')
    }
  },

  dragao(ctx, { w, cy, t, e, c2, palido }) {
    // Joint 0 is the head, fixed at w - 14; joint 13 ends at w - 100 once `e` is 1. The lag of
    // 0.55 per joint sends the wave towards the tail, where its swing has shrunk from 6.5 px to
    // 3.9.
    const vertebra = (i: number): Ponto => [
      w - 14 - 86 * (i / 13) * e,
      cy + 6.5 * Math.sin(6.5 * t - 0.55 * i) * (1 - (0.4 * i) / 13),
    ]
    ctx.lineCap = 'round'
    ctx.lineJoin = 'round'
    caminhoPor(
      ctx,
      Array.from({ length: 14 }, (_, i) => vertebra(i)),
    )
    riscar(ctx, rgba(c2, 0.75 * e), 2.4)
    luz(ctx, palido, ...vertebra(0), 7 * e, 0.9)
  },

  overclock(ctx, { w, h, t, e, c2, cor, palido }) {
    for (const x of [2, w - 2]) {
      for (const y of [2, h - 2]) {
        caminhoPor(ctx, [
          [x + Math.sign(w / 2 - x) * 7 * e, y],
          [x, y],
          [x, y + Math.sign(h / 2 - y) * 7 * e],
        ])
        riscar(ctx, rgba(c2, 0.85 * e), 1.6)
      }
    }
    // A lap of the row takes about 1.8 s. The second light uses w - x on the bottom edge, so the
    // two run in opposite directions.
    const x = ((0.55 * t) % 1) * w
    luz(ctx, palido, x, 0, 5, 0.8 * e)
    luz(ctx, cor, w - x, h, 5, 0.8 * e)
  },

  verao(ctx, { w, t, e }) {
    // Navy would hardly show if it were added to what lies beneath.
    normal(ctx)
    caminhoCurva(ctx, [w - 46, 4], [w - 24, 9], [w + 4, 5])
    riscar(ctx, rgba(MARINHO, 0.9 * e), 1)
    // Cutting the sine at zero keeps the bird on the wire for half of the cycle, then lifts it by
    // up to 0.8 px.
    em(ctx, w - 32, 7.2 - 0.8 * Math.max(0, Math.sin(3 * t)), 0, () => {
      const pardal = rgba(MARINHO, e)
      elipse(ctx, pardal, 0, -3, 3.2, 2.5, -0.15)
      elipse(ctx, pardal, 2.4, -5.4, 1.8)
      caminhoPor(ctx, [
        [-2.6, -2.6],
        [-5.8, -0.8],
        [-2, -1.4],
      ])
      encher(ctx, pardal)
    })
    // The origin is the point of suspension on the top edge, so the rotation swings cord, bowl and
    // paper together as a pendulum.
    em(ctx, w - 12, 0, 0.25 * Math.sin(2.2 * t), () => {
      caminhoPor(ctx, [
        [0, 0],
        [0, 11],
      ])
      riscar(ctx, rgba(BRANCO, 0.5 * e), 0.6)
      ctx.beginPath()
      ctx.arc(0, 15, 4, Math.PI, TAU)
      encher(ctx, rgba([200, 236, 255], 0.55 * e))
      retangulo(ctx, rgba([80, 170, 255], 0.95 * e), -1.6 + 1.2 * Math.sin(3 * t), 17, 3.2, 10)
    })
  },

  kitsune(ctx, { w, cy, t, e }) {
    for (let j = 0; j < 2; j++) {
      const x = w - 12 - 15 * j + 2.5 * Math.sin(1.3 * t + 2 * j)
      const y = cy + 4 + 3 * Math.cos(1.7 * t + j) - 7 * j
      const r = (3.2 - 0.8 * j) * e
      luz(ctx, brilho(FOGO_DE_RAPOSA, 0.25), x, y, 4 * r, 0.35 * e)
      lingua(ctx, x, y, r, 3.2 * r, 0.6 * r * Math.sin(5 * t + j))
      // Continues the flame's open path from its right foot round the bottom to the left one, so
      // it must come before the fill and without a new path.
      ctx.arc(x, y, r, 0, Math.PI)
      encher(ctx, rgba(FOGO_DE_RAPOSA, 0.6 * e))
      luz(ctx, brilho([225, 248, 255], 0.5), x, y, 1.3 * r, 0.95 * e)
    }
  },

  aura(ctx, { w, h, t, e }) {
    for (const [cor, escala, alfa] of AURAS) {
      for (let i = 0; i < 5; i++) {
        // The factor (7 * i) % 5 gives 0, 2, 4, 1, 3, so neighbours differ in height: 8, 12.8,
        // 17.6, 10.4 and 15.2 px at most for the outer flames. The half sine brings a flame to
        // zero where its cycle wraps, which hides the jump.
        const altura = (8 + 2.4 * ((7 * i) % 5)) * Math.sin(Math.PI * ((1.8 * t + 0.37 * i) % 1)) * e * escala
        if (altura < 1) continue
        lingua(ctx, w - 6 - 6 * i, h, 2.6 * escala, altura, 0.15 * altura * Math.sin(9 * t + i))
        encher(ctx, rgba(cor, alfa * e))
      }
    }
  },

  circulo(ctx, { w, cy, t, e }) {
    const [x, y, r] = [w - 16, cy + 10, 11 * e]
    const [nada, clara] = [rgba(LUZ_DO_CIRCULO, 0), rgba(LUZ_DO_CIRCULO, 0.35 * e)]
    retangulo(ctx, degradeLinear(ctx, [x - r, 0], [x + r, 0], [0, nada], [0.5, clara], [1, nada]), x - r, 0, 2 * r, y)

    const traco = rgba([80, 200, 255], 0.9 * e)
    // Flattens what follows to 0.32 of its height, so circles look as if they lay on the ground.
    // The column of light is drawn earlier because it needs plain row coordinates.
    ctx.transform(1, 0, 0, 0.32, x, y)
    for (const anel of [r, 0.62 * r]) {
      caminhoElipse(ctx, 0, 0, anel)
      riscar(ctx, traco, 1)
    }
    caminhoPor(
      ctx,
      [0, 1, 2, 3].map((i) => polar(0, 0, 0.92 * r, 0.8 * t + (i * TAU) / 3)),
    )
    riscar(ctx, traco, 1)
    for (let i = 0; i < 16; i++) {
      elipse(ctx, rgba(LUZ_DO_CIRCULO, 0.8 * e), ...polar(0, 0, 0.8 * r, (i * TAU) / 16 - 0.6 * t), 0.6)
    }
  },
} satisfies Record<string, Vinheta>
