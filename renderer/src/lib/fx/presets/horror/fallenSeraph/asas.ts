/*
 * Draws a pair of wings, lights the tips of their long feathers and lets feathers fall and burn.
 * One wing is built and then mirrored, so the places of tips and lost feathers are worked out by
 * `ponta`, which must match the transform in `desenharPar`. Each frame paints the wings, cuts the
 * card's shape out of them, and only then adds tips, falling feathers and embers, which the cut
 * would otherwise erase.
 */
import {
  caminhoCartao,
  chance,
  criarGatilho,
  descobrirRosto,
  em,
  encher,
  envelhecer,
  LADOS,
  normal,
  opacidade,
  type Passageiro,
  pick,
  polar,
  rnd,
  TAU,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { criarAsa, desenharAsa, graus, type Pena } from './asa.ts'
import type { P } from './params.ts'
import { criarFogo, desenharSolta, type Solta, TINTA } from './pena.ts'

/** -1 is the left. */
type Lado = -1 | 1

/**
 * `inteira` keeps the length at birth, because `len` is worked out anew from it each frame as the
 * feather burns down.
 */
interface Caindo extends Solta, Passageiro {
  inteira: number
  vr: number
  vx: number
  vy: number
  fase: number
}

// Where the left shoulder is, the wing's scale, and how much of it the card hides.
/** Any larger, the outside slot's edge would cut the long feathers off. */
const ATRAS_DO_CARTAO = { x: 32, y: 72, tamanho: 0.92, esconde: 1 }
const SOBRE_O_CARTAO = { x: 96, y: 84, tamanho: 1.18, esconde: 0.6 }

/** Folded down at first; then they breathe, and speech lifts them. */
const giroDe = ({ t, p }: QuadroFx<P>) => (1 - p.asas) * graus(-100) + 0.045 * Math.sin(1.25 * t) + 0.08 * p.fala

/**
 * For either side, a positive sideways draw carries the feather towards the middle of the card.
 * `arrancada` is the violent start, `largada` the gentle one.
 */
const arrancada = (lado: Lado) => ({ vr: rnd(-1.5, 1.5) + rnd(-3, 3), vx: -lado * rnd(10, 60), vy: rnd(-50, 10) })
const largada = (lado: Lado) => ({ vr: rnd(-1.5, 1.5), vx: -lado * rnd(-4, 12), vy: rnd(4, 12) })

function cair(pena: Caindo, dt: number, k: number) {
  pena.vx *= 1 - 1.5 * dt
  // Drag and gravity balance at 22 / 1.2, so a feather settles to a fall of about 18 pixels a
  // second, whatever its start.
  pena.vy = pena.vy * (1 - 1.2 * dt) + 22 * dt
  pena.x += (pena.vx + 22 * Math.sin(2.2 * pena.vida + pena.fase)) * dt
  pena.y += pena.vy * dt
  pena.rot += pena.vr * dt
  pena.len = pena.inteira * (1 - 0.85 * k)
}

/** Both wings, the glowing tips of their long feathers, and the feathers that they lose. */
export const asas: Cena<P> = ({ q, fora }) => {
  const ombro = fora ? ATRAS_DO_CARTAO : SOBRE_O_CARTAO
  const asa = criarAsa()
  const primarias = asa[0].penas
  const fogo = criarFogo()
  const caindo: Caindo[] = []
  const revoou = criarGatilho(0)
  let proxima = rnd(3, 6)

  const xDoOmbro = (lado: Lado, { geo }: QuadroFx) => (lado < 0 ? ombro.x : geo.w - ombro.x)

  /** Where a feather's tip is on the card, and where it points. */
  function ponta({ base, ang, len }: Pena, lado: Lado, f: QuadroFx<P>) {
    // Takes the tip from the wing's own units to an angle and distance from the shoulder, where
    // the scale and the wing's turn are easy to apply. For the right wing x is flipped and the
    // direction becomes PI minus the angle.
    const giro = giroDe(f)
    const [px, py] = polar(...base, len, ang)
    const [dx, dy] = polar(0, 0, Math.hypot(px, py) * ombro.tamanho, Math.atan2(py, px) + giro)
    return { x: xDoOmbro(lado, f) - lado * dx, y: ombro.y + dy, rot: lado < 0 ? ang + giro : Math.PI - ang - giro }
  }

  function desenharPar(ctx: Ctx, f: QuadroFx<P>) {
    for (const lado of LADOS) {
      em(ctx, xDoOmbro(lado, f), ombro.y, -lado * giroDe(f), () => {
        ctx.scale(-lado * ombro.tamanho, ombro.tamanho)
        desenharAsa(ctx, asa, f)
      })
    }
    // Erases what is already painted inside the card's outline: all of it when the wings are
    // behind the card, 0.6 of it when they lie over it.
    ctx.globalCompositeOperation = 'destination-out'
    opacidade(ctx, ombro.esconde)
    caminhoCartao(ctx, f)
    encher(ctx, '#000')
    normal(ctx)
    descobrirRosto(ctx, f)
  }

  function acenderPontas(ctx: Ctx, lado: Lado, f: QuadroFx<P>) {
    const { t, dt, p } = f
    for (const primaria of primarias) {
      const { x, y } = ponta(primaria, lado, f)
      // The cut has removed the feather here, so its tip must not glow through the card.
      if (fora && x > 0 && x < f.geo.w && y > 0) continue
      fogo.luzir(ctx, x, y, 7 + 4 * p.fala, 0.55 * (0.65 + 0.35 * Math.sin(9 * t + primaria.fase)) * p.asas)
      // The chance is scaled by `dt`, which gives each tip about 1.2 embers a second in silence
      // and 4.2 at full speech, with `particulas` at 1.
      if (chance(dt * (1.2 + 3 * p.fala) * q.particulas)) fogo.soltarBrasa(x, y)
    }
  }

  function soltar(lado: Lado, impulso: typeof largada, f: QuadroFx<P>) {
    const primaria = pick(primarias)
    if (!primaria) return
    const len = rnd(16, 24)
    const jeito = { len, inteira: len, vida: 0, dura: rnd(2.2, 3.4), fase: rnd(0, TAU) }
    caindo.push({ ...ponta(primaria, lado, f), ...impulso(lado), ...jeito })
  }

  function perderPenas(f: QuadroFx<P>) {
    // The sides alternate, so a full flurry of 8 takes four feathers from each wing.
    if (revoou(f.p.revoada)) for (let i = 0; i < Math.round(8 * q.particulas); i++) soltar(i % 2 ? -1 : 1, arrancada, f)
    proxima -= f.dt
    // The wait runs on while the wings are still folded, so the first feather may drop as soon as
    // they are open.
    if (proxima > 0 || f.p.asas <= 0.95) return
    proxima = rnd(3.5, 7)
    soltar(pick(LADOS), largada, f)
  }

  return (ctx, f) => {
    const { dt } = f
    desenharPar(ctx, f)
    for (const lado of LADOS) acenderPontas(ctx, lado, f)
    perderPenas(f)
    envelhecer(caindo, dt, (pena, k) => {
      cair(pena, dt, k)
      // A feather changes to its scorched colours after 40 percent of its life, while its fade
      // runs from the start.
      desenharSolta(ctx, pena, k < 0.4 ? TINTA.inteira : TINTA.tostada, 0.85 * (1 - k))
      fogo.queimar(ctx, pena, 6, 0.8 * (1 - k), 8 * dt)
    })
    fogo.desenharBrasas(ctx, dt)
  }
}
