/*
 * Composes a frame of the strip in a fixed order: a clipped wash of colour, then the border, the
 * signature and the particles as added light. Colours and painters are prepared once, and the
 * function that comes back is called per frame with size, time and visibility. It must be kept
 * between frames, since particles and lightning live in its closures and a new one starts without
 * them.
 */
import type { Lista } from '../ficha.ts'
import {
  aditivo,
  BRANCO,
  brilho,
  caminhoPor,
  degradeLinear,
  degradeRadial,
  encher,
  hexRgb,
  opacidade,
  type Ponto,
  retangulo,
  rgba,
  riscar,
  saida,
} from '../kit/index.ts'
import type { Ctx } from '../tipos.ts'
import { CANTO_DA_LINHA, dentroDaLinha, type Faixa } from './faixa.ts'
import { criarParticulas } from './particulas.ts'
import { criarVinheta } from './vinhetas/index.ts'

const ENTRADA_S = 0.38

/** The part of the row that has been uncovered: x, y, width, height. */
const CORTINAS: Record<Lista['entrada'], (f: Faixa) => [number, number, number, number]> = {
  // Starts 2 px above the crest's mean height, so that the wave isn't cut. With h = 40 and e =
  // 0.25 the crest swings between 28 and 32, and the curtain opens at 28.
  baixo: ({ w, h, e }) => [0, h * (1 - e) - 2, w, h + 4],
  centro: ({ w, h, e }) => [(w * (1 - e)) / 2, 0, w * e, h],
  direita: ({ w, h, e }) => [w * (1 - e), 0, w * e, h],
}

function crista(ctx: Ctx, { w, h, e, t, c2 }: Faixa) {
  const y = h * (1 - e)
  // A fractional length is truncated: w = 200 gives 34 points, the last at x = 198, and the corner
  // at [w, y + 3] covers the rest.
  const onda = Array.from({ length: w / 6 + 1 }, (_, i): Ponto => [6 * i, y + 2 * Math.sin(0.72 * i + 14 * t)])
  caminhoPor(ctx, [...onda, [w, y + 3], [0, y + 3]])
  encher(ctx, rgba(c2, 0.5))
}

/** One bright pass while it enters, then a faint one now and then. */
function reflexo(ctx: Ctx, { w, h, cy, t }: Faixa) {
  // `s` is the progress of a pass, drawn only between 0 and 1. The first runs from 0.1 s to 0.7 s;
  // afterwards the first 0.9 s of each 3.6 s carry one, so t = 1.45 is the middle of a pass.
  const s = t < 1 ? (t - 0.1) / 0.6 : ((t - 1) % 3.6) / 0.9
  if (s <= 0 || s >= 1) return
  const [nada, claro] = [rgba(BRANCO, 0), rgba(BRANCO, t < 1 ? 0.22 : 0.1)]
  // Shears the band by 20 degrees about the row's middle, and carries it from 30 px before the row
  // to 30 px past it.
  ctx.transform(1, 0, Math.tan(-Math.PI / 9), 1, -30 + (w + 60) * s, cy)
  retangulo(ctx, degradeLinear(ctx, [-26, 0], [26, 0], [0, nada], [0.5, claro], [1, nada]), -26, -cy - 10, 52, h + 20)
}

function banho(ctx: Ctx, f: Faixa, entrada: Lista['entrada']) {
  const { w, h, cy, c0, c1, c2 } = f
  dentroDaLinha(ctx, f)
  // The second clip intersects the rounded one, so the curtain can't uncover the corners. Both
  // last until the caller's `restore`.
  ctx.beginPath()
  ctx.rect(...CORTINAS[entrada](f))
  ctx.clip()
  const fundo = degradeLinear(ctx, [0, 0], [w, 0], [0, rgba(c0, 0.1)], [0.55, rgba(c1, 0.26)], [1, rgba(c2, 0.36)])
  retangulo(ctx, fundo, 0, 0, w, h)
  retangulo(ctx, degradeRadial(ctx, [0.82 * w, cy], 0.4 * w, [0, rgba(c2, 0.3)], [1, rgba(c2, 0)]), 0, 0, w, h)
  if (entrada === 'baixo' && f.e < 1) crista(ctx, f)
  reflexo(ctx, f)
}

function borda(ctx: Ctx, { w, h, e, c2 }: Faixa) {
  ctx.beginPath()
  ctx.roundRect(0.5, 0.5, w - 1, h - 1, CANTO_DA_LINHA)
  riscar(ctx, rgba(c2, 0.12 * e), 5)
  riscar(ctx, rgba(c2, 0.55 * e), 1.2)
}

/** Answers what paints an effect's strip, frame after frame. */
export function criarPintura({ cores, entrada, particula, assinatura }: Lista) {
  const [c0, c1, c2] = [hexRgb(cores[0]), hexRgb(cores[1]), hexRgb(cores[2])]
  const tintas = { c0, c1, c2, cor: brilho(c2), palido: brilho([250, 244, 255], 0.2) }
  const luzes = [borda, assinatura && criarVinheta(assinatura), particula && criarParticulas(particula)]

  return (ctx: Ctx, quadro: Pick<Faixa, 'w' | 'h' | 't' | 'dt' | 'v'>) => {
    const f = { ...tintas, ...quadro, cy: quadro.h / 2, e: saida(quadro.t / ENTRADA_S) }
    opacidade(ctx, f.v)
    ctx.save()
    banho(ctx, f, entrada)
    ctx.restore()
    // Set outside the loop, so that a painter which switches to normal blending or changes the
    // alpha can't affect the next one.
    aditivo(ctx)
    for (const desenhar of luzes) {
      ctx.save()
      desenhar?.(ctx, f)
      ctx.restore()
    }
  }
}
