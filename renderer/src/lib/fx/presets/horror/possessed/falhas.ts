// When the signal glitches, and the bars that it tears into.
import { criarGatilho, opacidade, pick, retangulo, rnd, varios } from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import type { P } from './params.ts'

interface Barra {
  y: number
  h: number
  dx: number
  alfa: number
}

const RASGO_S = 0.4

const novaBarra = (h: number): Barra => ({ y: rnd(-4, h), h: rnd(2, 12), dx: rnd(-14, 14), alfa: rnd(0.4, 0.9) })

export function criarFalhas() {
  const rasgou = criarGatilho(0)
  const lista: Barra[] = []
  let proxima = rnd(3, 6)
  let dura = 0

  return {
    /** Other bars at every step of a glitch, and none between glitches. */
    lista,
    ativa: () => dura > 0,
    passo({ dt, p, geo }: QuadroFx<P>) {
      // Counts down in seconds, 2.5 times as fast at `fala` 1. The count goes on while `mudo`
      // holds glitches back, so an overdue one starts on the first frame with `mudo` under 0.5.
      proxima -= dt * (1 + 1.5 * p.fala)
      const forcar = rasgou(p.rasgo)
      // A forced tear heeds neither the countdown nor `mudo`, and lasts longer than the 0.3 s that
      // a chance glitch can reach.
      if (forcar || (proxima <= 0 && p.mudo < 0.5)) {
        proxima = rnd(3.5, 8)
        dura = forcar ? RASGO_S : rnd(0.12, 0.3)
      }
      dura -= dt
      // Emptied in place: the layers read this very array through the returned object, and a new
      // one would never reach them.
      lista.length = 0
      if (dura > 0) lista.push(...varios(pick([3, 4, 5, 6]), () => novaBarra(geo.h)))
    },
  }
}

export type Falhas = ReturnType<typeof criarFalhas>

/**
 * Colours split in opposite directions: at `dx` 10 the red starts 10 px to the right, the cyan 7
 * px to the left.
 */
export function barras(ctx: Ctx, lista: readonly Barra[], x0: number, x1: number, forca = 1): void {
  const largura = x1 - x0
  for (const { y, h, dx, alfa } of lista) {
    opacidade(ctx, alfa * forca)
    retangulo(ctx, 'rgba(255,20,60,.5)', x0 + dx, y, largura, h)
    retangulo(ctx, 'rgba(0,255,220,.4)', x0 - 0.7 * dx, y + 0.35 * h, largura, 0.6 * h)
    retangulo(ctx, 'rgba(255,255,255,.25)', x0 + 0.3 * dx, y + 0.2 * h, largura * rnd(0.2, 0.7), 1)
  }
}
