/*
 * Draws the fox fires that fly round the avatar and the sparks that fall away from their tails.
 * The fires live in one list, made anew when the card's size changes; `voar` moves those already
 * lit, and the drawing then reads their position and velocity. Lighting follows one parameter,
 * with a threshold for each fire, so they appear one after another. The face is uncovered last,
 * since it has to cut through all that was painted before.
 */
import {
  aditivo,
  brilho,
  caminhoCurva,
  chance,
  clamp01,
  criarVigia,
  descobrirRosto,
  desenharBrilho,
  em,
  encher,
  envelhecer,
  escalaDe,
  falaDe,
  faseDe,
  longeDoNome,
  misturar,
  type Ponto,
  polar,
  rgb,
  rnd,
  TAU,
} from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import type { Kitsune } from './params.ts'
import { corridaDe, criarVoo, type Fogo, novosFogos } from './voo.ts'

/** A round head at the origin, and a tip that wobbles at the end of the x axis. */
function chama(ctx: Ctx, tinta: string, r: number, comprimento: number, fase: number) {
  // The tip swings sideways by up to 0.7 of the radius, and the control points follow part of the
  // way so that the sides bend with it.
  const ondula = 0.7 * r * Math.sin(fase)
  caminhoCurva(ctx, [0, r], [0.55 * comprimento, 0.95 * r + 0.4 * ondula], [comprimento, ondula])
  ctx.quadraticCurveTo(0.5 * comprimento, -0.8 * r - 0.6 * ondula, 0, -r)
  // The arc runs anticlockwise round the back of the head, from the lower curve's end to the
  // start, and closes the shape.
  ctx.arc(0, 0, r, -TAU / 4, TAU / 4, true)
  encher(ctx, tinta)
}

/** Its tail trails its motion and leans upward; answers where that sheds sparks. */
function desenharFogo(ctx: Ctx, { x, y, vx, vy, fase }: Fogo, r: number, vida: number, { fogo, nucleo }: Fase): Ponto {
  const v = Math.hypot(vx, vy)
  // The tail points against the motion. Dividing by `v + 50` keeps that pull below 1, so the
  // steady 0.75 upward still counts: a fire at rest points straight up, and one going right at 150
  // trails up and to the left at 45 degrees.
  const rumo = Math.atan2(-vy / (v + 50) - 0.75, -vx / (v + 50))
  // The tail grows from 2.6 radii at rest to 4.8 at a speed of 154 and above.
  const cauda = r * (2.6 + Math.min(v / 70, 2.2))
  desenharBrilho(ctx, brilho(fogo, 0.25), ...polar(x, y, r, rumo), 4.4 * r, 0.3 * vida)
  em(ctx, x, y, rumo, () => {
    chama(ctx, rgb(fogo, 0.55 * vida), r, cauda, 2.6 * fase)
    chama(ctx, rgb(misturar(fogo, nucleo, 0.5), 0.7 * vida), 0.62 * r, 0.62 * cauda, 2.6 * fase + 1.3)
  })
  desenharBrilho(ctx, brilho(nucleo, 0.5), x, y, 1.25 * r, 0.95 * vida)
  return polar(x, y, 0.8 * cauda, rumo)
}

/** Seven fox fires, and the sparks that they leave. */
export const cenaFogos: Cena<Kitsune> = () => {
  const faiscas: { x: number; y: number; vy: number; vida: number; dura: number }[] = []
  const voar = criarVoo()
  const mudouDeTamanho = criarVigia()
  let fogos: Fogo[] = []

  return (ctx, f) => {
    const k = clamp01(f.p.fogos)
    if (k <= 0) return
    const { dt, geo, reduzido } = f
    const esc = escalaDe(geo.w)
    const fase = faseDe(FASES, f)
    if (mudouDeTamanho(geo.w, geo.h)) {
      fogos = novosFogos(geo)
      // With reduced motion nothing flies, so each fire is put on its target at once.
      if (reduzido) for (const fogo of fogos) [fogo.x, fogo.y] = fogo.alvo
    }
    // The filtered list holds the same objects, so moving these moves the fires in `fogos`.
    const acesos = fogos.filter(({ nasce }) => k > nasce)
    if (!reduzido) voar(acesos, f)

    aditivo(ctx)
    const animo = 1 + 0.4 * falaDe(f) + (corridaDe(f) > 0 ? 0.35 : 0)
    for (const fogo of acesos) {
      fogo.fase += 3 * dt
      // A fire reaches full life 0.25 after its threshold: one with `nasce` 0.5 is whole at `k`
      // 0.75.
      const nasceu = clamp01((k - fogo.nasce) / 0.25)
      const vida = nasceu * longeDoNome(f, fogo.x, fogo.y)
      // Two sine waves of unequal pace multiply, so the flicker does not repeat in a plain beat.
      // The size stays between 0.7 and 1.
      const tremula = 0.85 + 0.15 * Math.sin(2.3 * fogo.fase) * Math.sin(1.1 * fogo.fase)
      const [x, y] = desenharFogo(ctx, fogo, fogo.r * esc * tremula * animo * (0.4 + 0.6 * nasceu), vida, fase)
      // The chance is scaled by `dt`, which makes it a rate: about 3 sparks a second at rest and 5
      // at a speed of 80, fewer when the fire is dim.
      if (!reduzido && chance(vida * dt * (3 + Math.hypot(fogo.vx, fogo.vy) / 40))) {
        faiscas.push({ x, y, vy: rnd(-24, -10), vida: 0, dura: rnd(0.4, 0.8) })
      }
    }
    const brasa = brilho(fase.nucleo, 0.5)
    envelhecer(faiscas, dt, (faisca, gasto) => {
      faisca.y += faisca.vy * dt
      desenharBrilho(ctx, brasa, faisca.x, faisca.y, 1.8 * esc, 0.8 * (1 - gasto))
    })
    // They circle behind the speaker's head.
    descobrirRosto(ctx, f)
  }
}
