// What takes aim: at the avatar, at each panel and at the pointer.
import {
  aditivo,
  blocosDe,
  brilho,
  caminhoBloco,
  clamp01,
  desenharBrilho,
  elipse,
  em,
  escalaDe,
  faseDe,
  LADOS,
  naVolta,
  opacidade,
  polar,
  rgba,
  riscar,
  sorteioDoBloco,
  TAU,
} from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Cena, Ctx, Ponteiro, QuadroFx } from '../../../tipos.ts'
import { vidaDoAnel } from '../comum.ts'
import { FASES, type Fase, type Overclock, surtoDe } from './tema.ts'

const BARRAS = 24
const FOLGA_DO_FOCO_PX = 8
/** For the outline of a block with square corners. */
const CANTO_PX = 6

/** Begins a path with a circle round the origin, broken into four. */
function caminhoDeMira(ctx: Ctx, r: number, giro: number, falha: number) {
  ctx.beginPath()
  for (let i = 0; i < 4; i++) {
    const inicio = giro + (i * TAU) / 4
    // Each quarter needs its own moveTo, or arc would join it to the last one with a straight
    // line. The gap is taken off both ends, so a falha of 0.12 leaves 0.24 radians between
    // neighbours.
    ctx.moveTo(...polar(0, 0, r, inicio + falha))
    ctx.arc(0, 0, r, inicio + falha, inicio + TAU / 4 - falha)
  }
}

/** A bracket ring, and an equaliser that leaps with the owner's voice and reaches further during a game. */
export const cenaMiraAvatar: Cena<Overclock> = () => (ctx, f) => {
  const { t, p } = f
  const k = clamp01(p.mira)
  if (k <= 0) return
  const { av } = f.geo
  const { primaria, secundaria } = faseDe(FASES, f)
  const vida = vidaDoAnel(p, k)
  const surto = surtoDe(p)
  const r = av.r + 5.5

  ctx.translate(av.x, av.y)
  aditivo(ctx)
  desenharBrilho(ctx, brilho(secundaria, 0.25), 0, 0, 1.55 * r, (0.24 + 0.35 * p.fala + 0.5 * surto) * vida)
  caminhoDeMira(ctx, r, 0.7 * t, 0.12)
  riscar(ctx, rgba(secundaria, 0.85 * vida), 2.2)

  // The longest that a bar gets, in pixels: with k at 1, 1.5 at rest and 9 at full voice, plus 2
  // when jogando is 1. Voice and overload don't add up; the stronger one counts.
  const alcance = k * (1.5 + 7.5 * Math.max(p.fala, surto) + 2 * p.jogando)
  ctx.beginPath()
  for (let i = 0; i < BARRAS; i++) {
    const rumo = (TAU * i) / BARRAS - 0.4 * t
    ctx.moveTo(...polar(0, 0, r + 2.5, rumo))
    // The 1.7 radians between neighbours put the bars out of step, and the absolute value keeps
    // them all pointing outward from the ring.
    ctx.lineTo(...polar(0, 0, r + 2.5 + alcance * Math.abs(Math.sin(1.7 * i + 7 * t)), rumo))
  }
  riscar(ctx, rgba(primaria, (0.75 + 0.25 * p.fala) * vida), 1.8)
}

/**
 * Measures from the block's centre against half its size plus the margin, so a block counts as
 * under the pointer up to 8 px beyond its sides.
 */
const emFoco = ({ x, y, w, h }: Bloco, mouse: Ponteiro) =>
  mouse.dentro &&
  Math.abs(mouse.x - x - w / 2) <= w / 2 + FOLGA_DO_FOCO_PX &&
  Math.abs(mouse.y - y - h / 2) <= h / 2 + FOLGA_DO_FOCO_PX

/**
 * A positive sx takes the left edge and sends the arm right; a negative one takes the right edge
 * and sends it left. sy does the same from top to bottom, so both arms follow the block's own
 * sides.
 */
function caminhoDasCantoneiras(ctx: Ctx, { x, y, w, h }: Bloco, braco: number) {
  ctx.beginPath()
  for (const sx of LADOS) {
    for (const sy of LADOS) {
      const cx = sx > 0 ? x : x + w
      const cy = sy > 0 ? y : y + h
      ctx.moveTo(cx, cy + sy * braco)
      ctx.lineTo(cx, cy)
      ctx.lineTo(cx + sx * braco, cy)
    }
  }
}

/** Every panel that the laser has reached gets a frame, and a light that runs round it. */
export function mirarPaineis(ctx: Ctx, f: QuadroFx<Overclock>, volta: number, fase: Fase, sobrecarga: number): void {
  const { p, geo } = f
  const esc = escalaDe(geo.w)
  // On the way down this runs 10 px ahead of the laser's own line. Once the scan is over it drops
  // to 50 px below the card, so blocks that begin a little under the edge get a frame too.
  const varrido = p.scan >= 1 ? geo.h + 50 : p.scan * (geo.h + 20)
  for (const bloco of blocosDe(f)) {
    if (bloco.y > varrido) continue
    const foco = emFoco(bloco, f.mouse)
    const forca = (0.45 + 0.35 * p.fala + (foco ? 0.35 : 0) + 0.4 * sobrecarga + 0.6 * surtoDe(p)) * p.intensidade
    const cor = foco || sorteioDoBloco(f, bloco, 1) < 0.5 ? fase.primaria : fase.secundaria
    const tinta = rgba(cor, 1)
    opacidade(ctx, 0.38 * forca)
    // A block without rounding is copied with a small radius for the outline alone; the shared
    // block keeps its own.
    caminhoBloco(ctx, bloco.r ? bloco : { ...bloco, r: CANTO_PX })
    riscar(ctx, tinta, esc)
    opacidade(ctx, 1.25 * forca)
    // The cap at 35% of the height keeps the upper and lower brackets apart on a low panel: one 20
    // px high gets arms of at most 7 px.
    caminhoDasCantoneiras(ctx, bloco, Math.min(10 * esc, 0.35 * bloco.h))
    riscar(ctx, tinta, (foco ? 2.1 : 1.5) * esc)
    // The draw sets each light off at its own point of the perimeter: 0.5 on a panel of 100 by 40
    // is 140 px on, so the panels' lights don't run in step.
    const andado = volta + sorteioDoBloco(f, bloco, 2) * 2 * (bloco.w + bloco.h)
    desenharBrilho(ctx, brilho(cor), ...naVolta(bloco, andado), 8 * esc, 0.95 * forca)
  }
}

export function mirarPonteiro(ctx: Ctx, { t, p, mouse, geo }: QuadroFx, { primaria, secundaria }: Fase): void {
  if (!mouse.dentro) return
  const esc = escalaDe(geo.w)
  // The reticle's path is built round the origin and with no turn of its own; both its place and
  // its spin come from here.
  em(ctx, mouse.x, mouse.y, 1.8 * t, () => {
    opacidade(ctx, p.hover)
    caminhoDeMira(ctx, 14 * esc, 0, 0.2)
    riscar(ctx, rgba(primaria, 0.85), 1.3 * esc)
    elipse(ctx, rgba(secundaria, 0.9), 0, 0, 1.8 * esc)
  })
}
