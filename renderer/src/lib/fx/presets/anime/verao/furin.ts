/*
 * Paints a glass bell and a strip of paper that swing from a point on the card's top edge, and
 * marks each ring with two arcs and a sparkle. Two damped springs carry the motion: wind and
 * speech push both, and the bell's angle is the rest position of the paper. A frame steps the
 * springs first, then places the bell, decides whether it rings, and draws threads, bell, paper
 * and rings from the new angles. Angles, speeds and live rings belong to the closure that the
 * scene makes, so they carry over between frames.
 */
import {
  aditivo,
  BRANCO,
  caminhoPor,
  chance,
  clamp01,
  criarGatilho,
  degradeLinear,
  desenharSprite,
  elipse,
  em,
  encher,
  envelhecer,
  escalaDe,
  falaDe,
  faseDe,
  opacidade,
  type Passageiro,
  type Ponto,
  polar,
  poligono,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  spriteKira,
  TAU,
} from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { FASES } from './fases.ts'
import type { Verao } from './params.ts'

interface Toque extends Passageiro {
  x: number
  y: number
}

const RAIO_DO_SINO = 9.5
const MAX_TOQUES = 4
const TOQUE_S = 0.9
/** Swinging faster than this, in rad/s, the clapper may strike. */
const BADALA = 1.15
const PEIXE = 'rgba(232,48,64,0.9)'

/** A glass dome with a goldfish painted on it. */
function desenharSino(ctx: Ctx, r: number, vidro: Rgb) {
  // The origin lies inside the dome, with the crown at -0.55r and the rim at 0.95r, so the bell
  // tilts about the point where its thread ends.
  ctx.beginPath()
  ctx.moveTo(-r, 0.95 * r)
  ctx.bezierCurveTo(-r, -0.2 * r, -0.55 * r, -0.55 * r, 0, -0.55 * r)
  ctx.bezierCurveTo(0.55 * r, -0.55 * r, r, -0.2 * r, r, 0.95 * r)
  ctx.closePath()
  encher(
    ctx,
    degradeLinear(ctx, [-r, 0], [r, 0], [0, rgb(vidro, 0.55)], [0.35, rgb(vidro, 0.18)], [1, rgb(vidro, 0.42)]),
  )
  riscar(ctx, rgb(BRANCO, 0.7), 0.8)
  elipse(ctx, PEIXE, -0.1 * r, 0.35 * r, 0.28 * r, 0.15 * r, 0.3)
  poligono(ctx, PEIXE, [
    [0.14 * r, 0.42 * r],
    [0.42 * r, 0.22 * r],
    [0.4 * r, 0.6 * r],
  ])
  ctx.beginPath()
  ctx.arc(-0.2 * r, 0.05 * r, 0.55 * r, 1.05 * Math.PI, 1.45 * Math.PI)
  riscar(ctx, rgb(BRANCO, 0.85), 1.1)
}

function desenharPapel(ctx: Ctx, esc: number, fita: Rgb) {
  retangulo(ctx, rgb(fita, 0.95), -3.5 * esc, 0, 7 * esc, 24 * esc)
  // Blue paper would vanish against a blue sky.
  ctx.beginPath()
  ctx.rect(-3.5 * esc, 0, 7 * esc, 24 * esc)
  riscar(ctx, rgb(BRANCO, 0.6), 0.6)
  for (let i = 0; i < 3; i++) retangulo(ctx, rgb(BRANCO, 0.75), -0.5, (4 + 5 * i) * esc, 1, 3 * esc)
}

/** A ring, as a comic shows it: an arc to either side, and a sparkle. */
function desenharToque(ctx: Ctx, { x, y }: Toque, u: number, esc: number, k: number) {
  // Angles 0 and π put one arc to the right and one to the left; both grow from 8 to 22 units
  // while they fade.
  for (const lado of [0, Math.PI]) {
    ctx.beginPath()
    ctx.arc(x, y, (8 + 14 * u) * esc, lado - 0.2 * Math.PI, lado + 0.2 * Math.PI)
    riscar(ctx, rgb(BRANCO, 0.7 * (1 - u)), 1)
  }
  desenharSprite(
    ctx,
    spriteKira(BRANCO),
    x + 12 * esc,
    y - (6 + 8 * u) * esc,
    4.5 * esc * (1 - 0.5 * u),
    2 * u,
    (1 - u) * k,
  )
}

/** The wind chime: a pendulum from the card's top, with a second one of paper under it. Speech shakes and rings it. */
export const cenaFurin: Cena<Verao> = () => {
  const sino = { ang: 0, vel: 0 }
  const papel = { ang: 0, vel: 0 }
  const toques: Toque[] = []
  const comecouAFalar = criarGatilho(0.4)

  function balancar(t: number, dt: number, fala: number) {
    // The cube of the clipped sine gives a gust in one half of a 12.6 s cycle and calm in the
    // other; the small second sine keeps the bell from hanging dead still.
    const lufada = 0.9 * Math.max(0, Math.sin(0.5 * t + 0.6)) ** 3 + 0.15 * Math.sin(1.9 * t)
    const forca = 0.7 * lufada + 2.2 * fala * Math.sin(9 * t)
    // Speed is stepped before angle, which keeps the spring from gaining energy at ordinary frame
    // times. Stiffness 9 means 3 rad/s, a swing of roughly two seconds.
    sino.vel += (-9 * sino.ang - 1.6 * sino.vel + forca) * dt
    sino.ang += sino.vel * dt
    // This pulls toward the bell's angle, already updated in this frame, not toward zero, so the
    // paper trails the bell.
    papel.vel += (-14 * (papel.ang - sino.ang) - 2.2 * papel.vel + 1.4 * forca) * dt
    papel.ang += papel.vel * dt
  }

  return (ctx, f) => {
    const k = clamp01(f.p.furin)
    if (k <= 0) return
    const { t, dt } = f
    const { w, capa } = f.geo
    const esc = escalaDe(w)
    const fala = falaDe(f)
    const { vidro, fita } = faseDe(FASES, f)
    if (!f.reduzido) balancar(t, dt, fala)

    const gancho: Ponto = [0.3 * w, 0]
    // With y pointing down, a quarter turn hangs straight down and a positive angle swings right.
    // The thread lengthens with k: at 0.5 it is 0.7 of its full 0.3 covers.
    const [x, y] = polar(...gancho, 0.3 * capa * (0.4 + 0.6 * k), TAU / 4 - sino.ang)
    // The trigger stands left of the "or" so that it sees the speech level in each drawn frame; on
    // the right, a strike would skip it.
    const tocou = comecouAFalar(fala) || (Math.abs(sino.vel) > BADALA && chance(6 * dt))
    // A ring keeps the spot where it was struck and doesn't follow the bell. With four alive, a
    // new one is dropped.
    if (tocou && toques.length < MAX_TOQUES) toques.push({ x, y: y + 4 * esc, vida: 0, dura: TOQUE_S })

    const r = RAIO_DO_SINO * esc
    const pendurado: Ponto = [x + 6 * esc * Math.sin(papel.ang), y + 0.9 * r + (4 * Math.cos(papel.ang) + 6) * esc]
    opacidade(ctx, k)
    caminhoPor(ctx, [gancho, [x, y]])
    riscar(ctx, rgb(BRANCO, 0.55), 0.7)
    em(ctx, x, y, -0.8 * sino.ang, () => desenharSino(ctx, r, vidro))
    caminhoPor(ctx, [[x, y], pendurado])
    riscar(ctx, rgb(BRANCO, 0.5), 0.6)
    em(ctx, ...pendurado, -0.9 * papel.ang + 0.04 * Math.sin(4.2 * t), () => desenharPapel(ctx, esc, fita))

    aditivo(ctx)
    envelhecer(toques, dt, (toque, u) => desenharToque(ctx, toque, u, esc, k))
  }
}
