/*
 * Draws signatures that rely on dark shapes over light, along with a lightning painter that keeps
 * its own bolt and timers. The table's entries take their motion from `t`, or from fresh random
 * numbers in the case of the static. Near-black adds next to nothing in additive blending, so
 * glows go down first and normal blending is set before the dark parts. Clips, too, are left for
 * the caller to undo.
 */
import {
  aditivo,
  caminhoPor,
  clamp01,
  degradeLinear,
  elipse,
  em,
  encher,
  gatoSentado,
  normal,
  opacidade,
  type Ponto,
  raio,
  retangulo,
  rgba,
  riscar,
  rnd,
  TAU,
  tracarRaio,
} from '../../kit/index.ts'
import { dentroDaLinha, luz, pena, type Vinheta } from '../faixa.ts'

const VIDA_DO_RAIO_S = 0.35

/** Strikes across the row at once, and then every few seconds. */
export function criarRaios(): Vinheta {
  let pontos: Ponto[] = []
  let idade = 0
  // Zero makes the first call strike, even with a `dt` of 0.
  let falta = 0
  return (ctx, { w, h, dt, v, c2 }) => {
    falta -= dt
    idade += dt
    if (falta <= 0) {
      falta = rnd(2.2, 4)
      idade = 0
      pontos = raio(-6, rnd(4, h - 4), w + 6, rnd(4, h - 4), 12)
    }
    const k = idade / VIDA_DO_RAIO_S
    // Full strength for the first fifth of its life, about 0.07 s, then a linear fade: at 0.175 s
    // it is at half. The shortest wait is 2.2 s, so a bolt is gone before the next replaces it.
    if (k < 1) tracarRaio(ctx, pontos, c2, v * 0.9 * (k < 0.2 ? 1 : 1 - k), 0.6)
  }
}

export const HORROR = {
  singularidade(ctx, { w, cy, t, e, c2, cor }) {
    const [x, r] = [w - 24, 7 * e]
    luz(ctx, cor, x, cy, 3.2 * r, 0.7)
    normal(ctx)
    elipse(ctx, '#030006', x, cy, r)
    ctx.beginPath()
    // The ring covers 0.8 of a turn; without the gap its rotation couldn't be seen.
    ctx.arc(x, cy, r + 0.6, 3 * t, 3 * t + 0.8 * TAU)
    riscar(ctx, rgba(c2, 0.95), 1.3)
  },

  asas(ctx, { cy, t, e, v }) {
    normal(ctx)
    for (const lado of [-1, 1]) {
      for (let i = 0; i < 5; i++) {
        // The left wing is turned by half a circle and its angles change sign, which mirrors the
        // right one. At e = 1 the feathers fan from about 0.25 to 1.05 radians above the
        // horizontal, and the sine adds a slow beat.
        const giro = (lado < 0 ? Math.PI : 0) + lado * ((-0.25 - 0.2 * i) * e + 0.05 * Math.sin(1.4 * t))
        em(ctx, 28 + 8 * lado, cy - 2, giro, () => {
          opacidade(ctx, v * (0.75 - 0.08 * i))
          pena(ctx, (16 + 2.5 * i) * e, 3.2)
          encher(ctx, i < 2 ? '#f3efff' : '#c9b8ff')
        })
      }
    }
  },

  chamas(ctx, { w, h, t, e, c1, c2 }) {
    dentroDaLinha(ctx, { w, h })
    for (let x = 4; x < w; x += 9) {
      // The waves can sum to 8 - 7 - 5 = -4, and `ellipse` throws on a negative radius, hence the
      // floor.
      const altura = Math.max(0.5, (8 + 7 * Math.sin(0.7 * x + 9 * t) + 5 * Math.sin(0.23 * x - 6 * t)) * e)
      ctx.beginPath()
      ctx.ellipse(x, h, 5, altura, 0, Math.PI, TAU)
      encher(ctx, degradeLinear(ctx, [0, h], [0, h - altura], [0, rgba(c2, 0.6)], [1, rgba(c1, 0)]))
    }
  },

  lua(ctx, { w, cy, e, cor }) {
    luz(ctx, cor, w - 26, cy, 20 * e, 0.8)
    normal(ctx)
    // The disc covers the centre of a glow of radius 20, leaving a bright rim as in an eclipse.
    elipse(ctx, '#07030a', w - 26, cy, 8 * e)
  },

  vitral(ctx, { w, h, t, e, c2 }) {
    for (let i = 0; i < 3; i++) {
      const x = w - 30 - 26 * i + 4 * Math.sin(0.6 * t + i)
      caminhoPor(ctx, [
        [x, 0],
        [x + 9, 0],
        [x - 14, h],
        [x - 28, h],
      ])
      encher(ctx, degradeLinear(ctx, [x, 0], [x - 20, h], [0, rgba(c2, 0.28 * e)], [1, rgba(c2, 0)]))
    }
  },

  olhos(ctx, { w, cy, t, e, c2, cor }) {
    for (let i = 0; i < 3; i++) {
      // The eyes open in turn: the first pair is fully open at e = 0.33, the third at 0.73. Near
      // the sine's peak the lids drop to a tenth, which gives a blink of about half a second every
      // 7 s.
      const aberto = clamp01(3 * e - 0.6 * i) * (Math.sin(0.9 * t + 2.1 * i) > 0.97 ? 0.1 : 1)
      if (aberto < 0.02) continue
      const y = i % 2 ? cy - 6 : cy + 5
      for (const lado of [-5, 5]) {
        const x = w - 30 - 44 * i + lado
        // Set again for each eye, because the previous one ended in normal blending.
        aditivo(ctx)
        luz(ctx, cor, x, y, 9, 0.35 * aberto)
        normal(ctx)
        elipse(ctx, rgba(c2, 0.95), x, y, 3.4, 1.9 * aberto)
        elipse(ctx, '#050000', x - 0.8, y, 0.55, 1.6 * aberto)
      }
    }
  },

  gotas(ctx, { w, h, t, e, c2 }) {
    const tinta = rgba(c2, 0.9)
    normal(ctx)
    dentroDaLinha(ctx, { w, h })
    retangulo(ctx, tinta, 0, 0, w * e, 2.5)
    for (let i = 0; i < 7; i++) {
      // By the golden ratio, so that they bunch up at no width.
      const x = 14 + ((0.382 * i) % 1) * (w - 28)
      // A drip lengthens at its own speed and starts over at the row's foot. With h = 40, i = 2
      // and t = 5 it is 4 + 48 % 36 = 16 px. The floor of 1 keeps the remainder from being NaN on
      // a very low row.
      const fio = (4 + ((t * (5 + 1.7 * i) + 3 * i) % Math.max(1, h - 4))) * e
      retangulo(ctx, tinta, x - 0.9, 0, 1.8, fio)
      elipse(ctx, tinta, x, fio, 1.5, 2)
    }
  },

  estatica(ctx, { w, h, t, e }) {
    for (let i = 0; i < 70 * e; i++) retangulo(ctx, rgba([220, 255, 230], rnd(0, 0.22)), rnd(0, w), rnd(0, h), 1.5, 1)
    // Past this point only for about a quarter of a second in every 1.2 s, when two coloured bands
    // tear across, shifted independently.
    if (Math.sin(5.3 * t) <= 0.8) return
    const y = rnd(2, h - 6)
    retangulo(ctx, 'rgba(255,30,70,.35)', rnd(-6, 6), y, w, 3)
    retangulo(ctx, 'rgba(30,242,221,.3)', rnd(-6, 6), y + 2, w, 2)
  },

  gatos(ctx, { w, t, e, v, c2 }) {
    normal(ctx)
    for (let i = 0; i < 2; i++) {
      // The second cat starts to appear at e = 0.29, when the first is well on its way.
      const k = clamp01(2.4 * e - 0.7 * i)
      gatoSentado(ctx, w - 22 - 30 * i, 1, 10 - 1.5 * i, {
        cor: c2,
        alfa: k * v,
        // Its eyes are always opaque, so they fade by closing.
        abre: k * v * (Math.sin(0.8 * t + 2.7 * i) > 0.985 ? 0.1 : 1),
        olhar: [-0.8, 0.7],
        rabo: 0.9 * Math.sin(1.7 * t + i),
        brilhoOlho: 0.6,
        contorno: rgba(c2, 0.55 * k),
      })
    }
  },
} satisfies Record<string, Vinheta>
