/*
 * Paints the arcade picture with plain canvas calls: the monitor and the border's tube inside
 * naZona, then the signs on top with additive blending. It keeps nothing between frames, as the
 * turns and colours of the signs come from letreiros.ts and the rest from the frame's parameters.
 */
import {
  aditivo,
  caminhoBloco,
  caminhoCartao,
  degradeLinear,
  encher,
  faseDe,
  misturar,
  naZona,
  opacidade,
  type Rgb,
  retangulo,
  riscar,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { css, recortar } from '../kit.ts'
import { corDoLetreiro, desdeAVez, FASES, letreiros, type P, piscar } from './letreiros.ts'

const TRAVESSAS = 6
const TRILHOS = 24

const escurecer = (cor: Rgb, k: number) => css(misturar([0, 0, 0], cor, k))

function monitor(ctx: Ctx, f: QuadroFx<P>) {
  const { w, capa } = f.geo
  const { liga, intensidade } = f.p
  const { a, b, ceu } = faseDe(FASES, f)
  const horizonte = 0.58 * capa
  ctx.save()
  // Opens from the middle: for a cover of 112 and liga at 0.25, the strip starts at 42 and is 28
  // high.
  recortar(ctx, 0, (capa * (1 - liga)) / 2, w, capa * liga)
  opacidade(ctx, 0.9 * intensidade)
  const noite = degradeLinear(
    ctx,
    [0, 0],
    [0, capa],
    [0, css(ceu)],
    [0.58, escurecer(a, 0.4)],
    [0.6, escurecer(ceu, 0.6)],
  )
  retangulo(ctx, noite, 0, 0, w, capa)

  ctx.beginPath()
  ctx.arc(0.66 * w, horizonte, 0.34 * capa, Math.PI, 0)
  encher(ctx, css(b, 0.9))

  ctx.beginPath()
  for (let i = 0; i < TRAVESSAS; i++) {
    // The power spreads the rows out toward the viewer. As the fraction nears 1, each row arrives
    // where the next one began, so the motion repeats without a jump.
    const y = horizonte + 3 * (i + ((0.8 * f.t) % 1)) ** 1.8
    ctx.moveTo(0, y)
    ctx.lineTo(w, y)
  }
  riscar(ctx, css(b, 0.7), 1)

  ctx.beginPath()
  // Starting on a half gives 24 rails, from -11.5 to 11.5, evenly placed about the middle.
  for (let i = 0.5 - TRILHOS / 2; i < TRILHOS / 2; i++) {
    ctx.moveTo(w / 2 + (i * w) / TRILHOS, horizonte)
    ctx.lineTo(w / 2 + (i * w) / 5, capa)
  }
  riscar(ctx, degradeLinear(ctx, [0, horizonte], [0, capa], [0, css(b, 0.1)], [1, css(b, 0.7)]), 1)
  ctx.restore()
}

export const tela2d: Cena<P> = () => (ctx, f) => {
  const { neon, mudo, intensidade } = f.p
  naZona(ctx, f, 4, () => {
    monitor(ctx, f)
    opacidade(ctx, neon * intensidade)
    caminhoCartao(ctx, f, 1.5)
    riscar(ctx, css(faseDe(FASES, f).a), 3)
  })
  aditivo(ctx)
  for (const letreiro of letreiros(f)) {
    opacidade(ctx, piscar(desdeAVez(f, letreiro)) * intensidade * (1 - 0.4 * mudo))
    caminhoBloco(ctx, letreiro.b, 0.5)
    riscar(ctx, css(corDoLetreiro(f, letreiro)), 1.6)
  }
}
