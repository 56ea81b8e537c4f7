/*
 * Draws the magic round the avatar and at the pointer: two rings with a band of runes, a small
 * seal that follows the mouse, and the sparks it leaves. The scene keeps its spin, the seal's
 * size, the last pointer position and the live sparks between frames. Each frame advances the
 * spin, draws the rings, eases the seal in or out, sheds sparks if the pointer moved, and ages
 * those already there. Everything is painted additively, so overlapping strokes grow brighter.
 */
import {
  aditivo,
  brilho,
  caminhoElipse,
  caminhoPor,
  clamp01,
  desenharBrilho,
  em,
  envelhecer,
  escalaDe,
  falaDe,
  faseDe,
  misturar,
  opacidade,
  type Ponto,
  polar,
  type Rgb,
  reduzirSemSerrilhar,
  rgb,
  riscar,
  rnd,
  type Sprite,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import type { Invocacao } from './params.ts'
import { desenharFaixa, desenharRuna, folhaDeRunas } from './runas.ts'

const MAX_FAISCAS = 50

/** Two rings that close round the avatar from opposite ends, with a band of runes between them. */
function desenharAneis(ctx: Ctx, f: QuadroFx, k: number, giro: number, luz: Rgb, folha: Sprite) {
  const { w, av } = f.geo
  const esc = escalaDe(w)
  const vivo = k * (0.85 + 0.3 * falaDe(f))
  const raio = av.r + 8.5 * esc
  em(ctx, av.x, av.y, 0, () => {
    // The outer ring starts at the top and runs clockwise, the inner one starts at the bottom and
    // runs the other way. At `k` 0.5 each has drawn half its circle.
    for (const lado of [1, -1]) {
      const inicio = (-lado * TAU) / 4
      ctx.beginPath()
      ctx.arc(0, 0, raio + lado * 3.5 * esc, inicio, inicio + lado * k * TAU, lado < 0)
      // A wide faint stroke under a thin bright one on the same path gives the line its glow.
      opacidade(ctx, 0.15 * vivo)
      riscar(ctx, rgb(luz), 5 * esc)
      opacidade(ctx, 0.9 * vivo)
      riscar(ctx, rgb(luz), 1.1 * esc)
    }
    // One rune for about every 7.5 scaled pixels of circumference, and no fewer than 12. A radius
    // of 40 at scale 1 gives 251 / 7.5, so 34 places.
    const lugares = Math.max(12, Math.round((TAU * raio) / (7.5 * esc)))
    opacidade(ctx, 0.9 * k)
    desenharFaixa(ctx, folha, { raio, lugares, tam: 5.6 * esc, runa: (i) => 5 * i + 2 }, -giro, k)
  })
}

/** The small seal that the pointer carries. */
function desenharSelo(ctx: Ctx, { t, mouse, geo }: QuadroFx, k: number, { luz, miolo }: Fase, folha: Sprite) {
  const esc = escalaDe(geo.w)
  const r = 14 * esc * k
  const tinta = rgb(misturar(luz, miolo, 0.4))
  em(ctx, mouse.x, mouse.y, 0, () => {
    desenharBrilho(ctx, brilho(luz, 0.2), 0, 0, 26 * esc * k, 0.35 * k)
    opacidade(ctx, 0.95 * k)
    for (const raio of [0.72 * r, r]) {
      caminhoElipse(ctx, 0, 0, raio)
      riscar(ctx, tinta, 1.3)
    }
    desenharRuna(ctx, folha, 9, 0, 0, 0.7 * r)
    // The square's corners lie on the outer rim and turn by the clock, at 1.6 radians a second,
    // whatever the voice does.
    caminhoPor(
      ctx,
      varios(4, (j) => polar(0, 0, r, 1.6 * t + (j * TAU) / 4)),
    )
    ctx.closePath()
    riscar(ctx, tinta, 1.3)
  })
}

export const cenaAnel: Cena<Invocacao> = () => {
  const faiscas: { x: number; y: number; v: number; vida: number; dura: number }[] = []
  let giro = 0
  let selo = 0
  let antes: Ponto | null = null

  return (ctx, f) => {
    const { dt, mouse } = f
    const k = clamp01(f.p.anel)
    const fase = faseDe(FASES, f)
    const folha = folhaDeRunas(misturar(fase.luz, fase.miolo, 0.35))
    if (!f.reduzido) giro += dt * (0.5 + 1.6 * falaDe(f))
    aditivo(ctx)
    reduzirSemSerrilhar(ctx)
    if (k > 0) desenharAneis(ctx, f, k, giro, fase.luz, folha)

    // The seal covers part of the remaining gap each frame, about 13% at 60 frames a second. The
    // limit of 1 stops it from overshooting after a long frame.
    selo += (Number(mouse.dentro && k > 0.5 && !f.reduzido) - selo) * Math.min(1, 8 * dt)
    if (selo > 0.02) {
      desenharSelo(ctx, f, selo, fase, folha)
      // Only a pointer that moved more than 2 pixels since the last frame sheds a spark. `antes`
      // is cleared when the seal is gone, so its return elsewhere does not count as a move.
      if (antes && Math.hypot(mouse.x - antes[0], mouse.y - antes[1]) > 2 && faiscas.length < MAX_FAISCAS) {
        faiscas.push({
          x: mouse.x + rnd(-4, 4),
          y: mouse.y + rnd(-4, 4),
          v: rnd(10, 30),
          vida: 0,
          dura: rnd(0.4, 0.8),
        })
      }
      antes = [mouse.x, mouse.y]
    } else antes = null

    const luz = brilho(fase.miolo, 0.4)
    // This runs outside the seal's condition, so sparks finish their lives after the pointer
    // leaves.
    envelhecer(faiscas, dt, (faisca, gasto) => {
      faisca.y -= faisca.v * dt
      desenharBrilho(ctx, luz, faisca.x, faisca.y, 3 * escalaDe(f.geo.w), 0.9 * (1 - gasto))
    })
  }
}
