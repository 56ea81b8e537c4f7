// The band of blood along the top, the drips that run from it, and the splatter on the cover.
import {
  chance,
  criarGatilho,
  degradeLinear,
  elipse,
  emissor,
  encher,
  opacidade,
  riscar,
  rnd,
  TAU,
  varios,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { ESCURO, RESPINGO, SANGUE, VIVO } from './cores.ts'
import type { P } from './params.ts'
import { traco } from './traco.ts'

/**
 * One drip. While len is below max it runs; after that it hangs still and seca counts up until the
 * drip is dropped.
 */
interface Gota {
  x: number
  len: number
  /** The length at which it stops and begins to dry. */
  max: number
  /**
   * Its speed in px/s while running, which decays towards a floor of 14.
   */
  v: number
  larg: number
  /** The seconds left of this run; below zero it sticks. */
  trava: number
  /**
   * From 0, wet, to 1, when it is no longer drawn.
   */
  seca: number
}

const PASSO_PX = 4
const SECAGEM_S = 9
/**
 * The gush uses these ranges, and the steady trickle uses the slower, thinner ones below.
 */
const FORTE = { v: [90, 150], larg: [3.2, 4.6] } as const
const FRACA = { v: [18, 40], larg: [1.8, 3.4] } as const

/** Just inside the left or the right edge, where blood hides no text. */
export const xNaBeira = (w: number): number => (chance(0.5) ? rnd(4, 11) : w - rnd(4, 11))

/**
 * Seven in ten start at an edge and may run far down. The others start anywhere between and stay
 * short, 10 to 40 px, so they do not reach down over the text.
 */
const xDaGota = (w: number) => (chance(0.7) ? { x: xNaBeira(w), longa: true } : { x: rnd(14, w - 14), longa: false })

function novaGota(w: number, { v, larg }: typeof FORTE | typeof FRACA): Gota {
  const { x, longa } = xDaGota(w)
  const max = longa ? rnd(120, 420) : rnd(10, 40)
  return { x, max, len: 0, v: rnd(v[0], v[1]), larg: rnd(larg[0], larg[1]), trava: rnd(0.3, 1.2), seca: 0 }
}

function respingar({ w, av }: Geo) {
  const [cx, cy] = [rnd(av.x + 1.8 * av.r, 0.72 * w), rnd(22, 50)]
  return varios(26, () => {
    // The power crowds the specks towards the centre: a random 0.5 gives about 15 px, not 23. The
    // distance stays below 46, so the shrinking factor 1 - d / 60 stays above 0.23 and no radius
    // turns negative.
    const [rumo, d] = [rnd(0, TAU), Math.random() ** 1.6 * 46]
    const r = rnd(0.6, 3.2) * (1 - d / 60)
    return { x: cx + d * Math.cos(rumo), y: cy + 0.45 * d * Math.sin(rumo), r, rx: rnd(0.7, 1.4) }
  })
}

const bordaTopo = (x: number, { t, p }: QuadroFx<P>) =>
  (5 + 3 * Math.sin(0.08 * x + 0.6 * t) + 2 * Math.sin(0.21 * x - 0.4 * t)) * p.topo

/** The band sags where a drip leaves it. */
function bojo(x: number, gotas: readonly Gota[]): number {
  // Each drip adds a bell curve that is highest at its own x and wider for a thicker drip, so
  // close drips merge into one sag. A drip 4 px wide adds 5.6 px at its centre.
  let soma = 0
  for (const gota of gotas) soma += Math.exp(-((x - gota.x) ** 2) / (6 * gota.larg)) * 1.4 * gota.larg
  return soma
}

function desenharFaixa(ctx: Ctx, f: QuadroFx<P>, gotas: readonly Gota[]) {
  // One step past the width, so the last sample lies on or beyond the right edge: at w = 302 it is
  // 304.
  const fim = f.geo.w + PASSO_PX
  ctx.beginPath()
  ctx.moveTo(fim, -2)
  ctx.lineTo(0, -2)
  for (let x = 0; x < fim; x += PASSO_PX) ctx.lineTo(x, bordaTopo(x, f) + bojo(x, gotas) * f.p.topo)
  encher(ctx, degradeLinear(ctx, [0, 0], [0, 14], [0, ESCURO], [1, SANGUE]))
  ctx.beginPath()
  // On an empty path the first lineTo acts as a moveTo, so no line comes in from elsewhere.
  for (let x = 0; x < fim; x += PASSO_PX) ctx.lineTo(x, bordaTopo(x, f) - 1.2)
  riscar(ctx, VIVO, 1)
}

/** It runs, sticks for half a second, and runs again, ever slower. */
function escorrer(gota: Gota, raiz: number, { dt, p, geo }: QuadroFx<P>) {
  gota.trava -= dt
  // trava falls through zero to -0.5 and is then drawn anew. While it is positive the drip runs at
  // full speed, and below that at 8%: a drip at 30 px/s creeps at 2.4 px/s for half a second.
  const corre = (gota.trava > 0 ? 1 : 0.08) * (1 - 0.95 * p.mudo) * (1 + 1.6 * p.fala)
  if (gota.trava < -0.5) gota.trava = rnd(0.3, 1.2)
  gota.v = Math.max(14, gota.v * (1 - 0.35 * dt))
  gota.len = Math.min(gota.max, gota.len + gota.v * corre * dt)
  const ateOFundo = geo.h - 2 - raiz
  // A long drip that reaches the card's bottom gets its max lowered to match, so the caller's len
  // < max test fails and drying begins. Without that it would hang there wet.
  if (gota.max > 60 && gota.len >= ateOFundo) gota.len = gota.max = ateOFundo
}

function desenharGota(ctx: Ctx, { x, len, max, larg, seca }: Gota, raiz: number) {
  const alfa = 1 - 0.75 * seca
  const ponta = raiz + len
  opacidade(ctx, alfa)
  traco(ctx, seca > 0 ? ESCURO : SANGUE, larg, x, raiz, x, ponta)
  elipse(ctx, SANGUE, x, ponta, 0.8 * larg, (len < max ? 1.25 : 0.9) * larg)
  opacidade(ctx, alfa * (1 - seca))
  traco(ctx, VIVO, 0.8, x - 0.22 * larg, raiz + 2, x - 0.22 * larg, ponta - 1)
}

export const frente: Cena<P> = ({ q, tremer }) => {
  const gotas: Gota[] = []
  const [jorrou, respingou] = [criarGatilho(0), criarGatilho(0)]
  const emitir = emissor()
  let respingos: ReturnType<typeof respingar> = []

  return (ctx, f) => {
    const { dt, p, geo } = f
    if (p.topo <= 0.01) return
    // At least four drips even when q.particulas is low; nine when it is 1.
    if (jorrou(p.jorro)) gotas.push(...varios(Math.max(4, Math.round(9 * q.particulas)), () => novaGota(geo.w, FORTE)))
    if (respingou(p.respingo)) {
      tremer(2.5)
      respingos = respingar(geo)
    }
    const porSegundo = p.topo > 0.99 ? (0.5 + 2.2 * p.fala) * (1 - p.mudo) * q.particulas : 0
    emitir(porSegundo * dt, () => gotas.push(novaGota(geo.w, FRACA)))

    desenharFaixa(ctx, f, gotas)
    ctx.lineCap = 'round'
    viver(gotas, (gota) => {
      // Recomputed each frame, so the root rides the wave, 1 px inside the band so that no gap
      // shows.
      const raiz = bordaTopo(gota.x, f) - 1
      if (gota.len < gota.max) escorrer(gota, raiz, f)
      else gota.seca += dt / SECAGEM_S
      return gota.seca < 1 && desenharGota(ctx, gota, raiz)
    })
    opacidade(ctx, 0.85)
    for (const { x, y, r, rx } of respingos) elipse(ctx, RESPINGO, x, y, r * rx, r)
  }
}
