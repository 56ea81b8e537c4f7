/*
 * Draws one avatar layer: a glow, an arc that closes as selo rises, and blades with short arcs
 * between them. Everything is drawn round a moved origin, and the turns pile up on the canvas, so
 * the order of the calls matters. The layer's clock lives outside the frame function and carries
 * the turn from frame to frame.
 */
import {
  aditivo,
  brilho,
  caminhoCurva,
  clamp01,
  criarRelogio,
  desenharBrilho,
  encher,
  faseDe,
  opacidade,
  rgba,
  riscar,
  TAU,
} from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import { arco, vidaDoAnel } from '../comum.ts'
import { FASES, type Oni } from './tema.ts'

const LAMINAS = 4

/** A ring closes round the avatar and turns, with blades that grow while its owner speaks. */
export const cenaSelo: Cena<Oni> = () => {
  const giro = criarRelogio()
  return (ctx, f) => {
    const { p } = f
    const k = clamp01(p.selo)
    if (k <= 0) return
    const { av } = f.geo
    const { cor, secundaria, clara } = faseDe(FASES, f)
    const vida = vidaDoAnel(p, k, 0.65)
    const aceso = (0.75 + 0.25 * p.fala) * vida
    const r = av.r + 6

    ctx.translate(av.x, av.y)
    aditivo(ctx)
    desenharBrilho(ctx, brilho(cor, 0.25), 0, 0, 1.65 * r, (0.28 + 0.35 * p.fala) * vida)
    // The rate follows the voice, so t times the rate would jump whenever the voice changed; the
    // clock is given the frame and the rate instead.
    ctx.rotate(giro(f, 0.55 + 0.9 * p.fala))
    arco(ctx, r, 0, TAU * k)
    riscar(ctx, rgba(cor, aceso), 2)

    for (let i = 0; i < LAMINAS; i++) {
      opacidade(ctx, aceso)
      caminhoCurva(ctx, [r - 1, -2.2], [r + 5, -1], [r + 8 + 4 * p.fala, 0])
      ctx.quadraticCurveTo(r + 5, 1, r - 1, 2.2)
      encher(ctx, clara)
      // Half a step of 45° puts the short arc midway between two blades. The two halves in each
      // pass add up to a full circle over four passes.
      ctx.rotate(TAU / LAMINAS / 2)

      opacidade(ctx, 1)
      arco(ctx, r + 3.2, -0.18, 0.18)
      riscar(ctx, rgba(secundaria, 0.85 * vida), 1.6)
      ctx.rotate(TAU / LAMINAS / 2)
    }
  }
}
