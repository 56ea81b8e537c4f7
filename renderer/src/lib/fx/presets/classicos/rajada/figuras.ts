/*
 * Draws the figures of the burst, each call painting one moment from the time, place or progress
 * that its caller hands in; no shot is remembered here. The sight, the hit mark and the tracer are
 * stroked afresh, while the hole, its cracks and the casings go through `figura`, which has them
 * painted round a centred origin in card pixels, and are then placed by `desenharSprite`. The
 * sight reads its kicks from the shot times and the flight time in `tiro.ts`, so a change to
 * either moves them too.
 */
import {
  aditivo,
  caminhoElipse,
  caminhoPor,
  clamp01,
  comParadas,
  degradeLinear,
  degradeRadial,
  desenharBrilho,
  desenharSprite,
  elipse,
  encher,
  normal,
  opacidade,
  type Ponto,
  polar,
  raio,
  retangulo,
  rgb,
  riscar,
  rnd,
  saida,
  sprite,
  TAU,
} from '../../../kit/index.ts'
import type { Ctx, Geo } from '../../../tipos.ts'
import { ABERTURA, fogo, VOO_S } from './tiro.ts'

const EIXOS: readonly Ponto[] = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
]
/**
 * Turns each axis by 45 degrees and keeps its length at 1: [1, 0] becomes about [0.707, 0.707].
 */
const DIAGONAIS = EIXOS.map(([x, y]): Ponto => [(x - y) * Math.SQRT1_2, (x + y) * Math.SQRT1_2])
const RAIO_DA_FULIGEM = 16
const RAIO_DA_RACHADURA = 24
const RAIO_DA_CAPSULA = 6
/** Sprite pixels in a card pixel. */
const NITIDEZ = 3

function caminhoBracos(ctx: Ctx, [x, y]: Ponto, rumos: readonly Ponto[], de: number, ate: number) {
  ctx.beginPath()
  for (const [dx, dy] of rumos) {
    ctx.moveTo(x + dx * de, y + dy * de)
    ctx.lineTo(x + dx * ate, y + dy * ate)
  }
}

const FOLGA_DA_MIRA = 5
const COICE_S = 0.12

/** Shrinks onto the avatar, frames it, kicks at every hit and fades. */
export function mira(ctx: Ctx, t: number, { x, y, r }: Geo['av']): void {
  // The fade below reaches 0 at 1.35 + 0.4 = 1.75 s, so nothing is left to draw from then on.
  if (t >= 1.75) return
  const entrou = saida(t / 0.5)
  // Seconds since the latest hit. At t = 0.735 that is the shot of 0.62, so 0.06 s have passed and
  // the kick stands at 0.5. Before the first hit the fallback makes this infinite, which gives a
  // kick of 0.
  const desdeOAcerto = t - VOO_S - (ABERTURA.findLast((em) => t >= em + VOO_S) ?? Number.NEGATIVE_INFINITY)
  const coice = clamp01(1 - desdeOAcerto / COICE_S)
  const escala = 2.4 - 1.4 * entrou + 0.08 * coice
  const R = (r + FOLGA_DA_MIRA) * escala
  opacidade(ctx, Math.min(1.2 * entrou, 1 - (t - 1.35) / 0.4))
  ctx.lineCap = 'butt'
  caminhoBracos(ctx, [x, y], EIXOS, R - 3, R + 11 * escala)
  for (let i = 0; i < 4; i++) {
    const inicio = ((i + 0.28) * TAU) / 4
    // Each arc fills the middle 0.44 of a quarter turn, from about 25 to 65 degrees, clear of the
    // arms on the axes. Without the moveTo the canvas would join it to the shape before by a
    // straight line.
    ctx.moveTo(...polar(x, y, R, inicio))
    ctx.arc(x, y, R, inicio, inicio + (0.44 * TAU) / 4)
  }
  // Arms and arcs are one path, stroked twice: the wider dark line must come first, to leave a 1
  // px edge round the coloured one.
  riscar(ctx, 'rgba(0,0,0,0.7)', 4)
  riscar(ctx, coice > 0 ? '#ff4a3d' : '#4dff7a', 2)
}

export function marcaDeAcerto(ctx: Ctx, alvo: Ponto, alfa: number): void {
  opacidade(ctx, alfa)
  caminhoBracos(ctx, alvo, DIAGONAIS, 7, 13)
  riscar(ctx, '#fff', 1.6)
}

/** The part of a bullet's way that glows when it has gone `k` of it. */
export function tracante(ctx: Ctx, [x, y]: Ponto, [ax, ay]: Ponto, k: number): void {
  const em = (parte: number): Ponto => [x + (ax - x) * parte, y + (ay - y) * parte]
  ctx.lineCap = 'round'
  // At k = 0.7 the streak runs from 0.3 to 0.7 of the way; up to k = 0.4 its tail stays at the
  // start.
  caminhoPor(ctx, [em(Math.max(0, k - 0.4)), em(k)])
  opacidade(ctx, 0.4)
  riscar(ctx, '#ffbe5a', 6)
  opacidade(ctx, 1)
  riscar(ctx, '#fffae1', 1.8)
}

const figura = (nome: string, raio: number, pintar: (ctx: Ctx) => void) =>
  sprite(nome, 2 * raio * NITIDEZ, (ctx, tam) => {
    // Half a side of 16 gives a picture 96 pixels wide. Scaling by 3 about its middle lets the
    // painters work in card pixels with the origin at the centre.
    ctx.setTransform(NITIDEZ, 0, 0, NITIDEZ, tam / 2, tam / 2)
    pintar(ctx)
  })

/** Crushed white round the hole, and jagged cracks: they tell it from a speck on any cover. */
function pintarRachadura(ctx: Ctx) {
  const po = 'rgba(240,236,250,0)'
  ctx.beginPath()
  ctx.arc(0, 0, 10, 0, TAU)
  encher(ctx, degradeRadial(ctx, [0, 0], 10, [0.5, po], [0.58, 'rgba(240,236,250,0.6)'], [1, po]))
  for (let i = 0; i < 9; i++) {
    // Nine sectors of 40 degrees, each crack shifted by up to 12, so neighbours stay at least 16
    // degrees apart.
    const rumo = ((i + rnd(-0.3, 0.3)) * TAU) / 9
    // From 12 to 24 pixels, beyond the 6 at which a crack starts, so it runs outward.
    const alcance = rnd(0.5, 1) * RAIO_DA_RACHADURA
    caminhoPor(ctx, raio(...polar(0, 0, 6, rumo), ...polar(0, 0, alcance, rumo), 2.4, 2))
    riscar(ctx, degradeRadial(ctx, [0, 0], alcance, [0.3, 'rgba(240,236,250,0.95)'], [1, po]), 0.9)
  }
}

/** Soot, a torn rim lit from the upper left, and the dark behind it. */
function pintarFuro(ctx: Ctx) {
  const fuligem = comParadas(ctx.createRadialGradient(0, 0, 3, 0, 0, RAIO_DA_FULIGEM), [
    [0, 'rgba(12,8,6,0.8)'],
    [0.55, 'rgba(24,14,8,0.32)'],
    [1, 'rgba(24,14,8,0)'],
  ])
  elipse(ctx, fuligem, 0, 0, RAIO_DA_FULIGEM)
  for (const [cor, de, ate] of [
    ['rgba(232,228,242,0.85)', 0.95, 1.85],
    ['rgba(0,0,0,0.7)', 1.95, 0.85],
  ] as const) {
    ctx.beginPath()
    // Canvas angles grow clockwise. The second arc ends at a smaller angle than it starts, so it
    // passes through 0 and covers the lower right.
    ctx.arc(0, 0, 5.4, de * Math.PI, ate * Math.PI)
    riscar(ctx, cor, 2.2)
  }
  elipse(
    ctx,
    comParadas(ctx.createRadialGradient(-1, -1, 0, 0, 0, 4.4), [
      [0, '#000'],
      [1, '#1a1216'],
    ]),
    0,
    0,
    4.2,
  )
}

export function furo(ctx: Ctx, x: number, y: number, idade: number): void {
  const surgiu = saida(idade / 0.1)
  desenharSprite(ctx, figura('furo', RAIO_DA_FULIGEM, pintarFuro), x, y, RAIO_DA_FULIGEM, 0, surgiu)
  // Turned by its place, so that no two are alike.
  desenharSprite(ctx, figura('rachadura', RAIO_DA_RACHADURA, pintarRachadura), x, y, RAIO_DA_RACHADURA, x, surgiu)
  // Falls to 0 in 2 s: at 0.5 s it is 0.75, and the rim's green is 192.5. The return for a cooled
  // hole comes before the additive mode is set, so that mode isn't left on.
  const calor = 1 - idade / 2
  if (calor <= 0) return
  opacidade(ctx, surgiu)
  caminhoElipse(ctx, x, y, 4.4)
  riscar(ctx, rgb([255, 110 + 110 * calor, 30 * calor], calor), 1.4)
  aditivo(ctx)
  desenharBrilho(ctx, fogo(), x, y, 11, 0.75 * calor)
  normal(ctx)
}

function pintarCapsula(ctx: Ctx) {
  retangulo(ctx, degradeLinear(ctx, [-2, 0], [2, 0], [0, '#7a5412'], [0.45, '#f6d27a'], [1, '#8c6418']), -2, -5, 4, 10)
  retangulo(ctx, '#5a3c0c', -2.3, 4, 4.6, 1.6)
}

export const capsula = (ctx: Ctx, x: number, y: number, giro: number, alfa: number): void =>
  desenharSprite(ctx, figura('capsula', RAIO_DA_CAPSULA, pintarCapsula), x, y, RAIO_DA_CAPSULA, giro, alfa)

/** The smaller ones, which fall among the panels. */
export function capsulaMiuda(ctx: Ctx, x: number, y: number, giro: number, alfa: number): void {
  // Lies along x and measures 5 by 2, the same size that `nosPaineis.ts` gives the physics.
  const latao = figura('capsula-miuda', 3, (ctx) =>
    retangulo(
      ctx,
      degradeLinear(ctx, [0, -1], [0, 1], [0, '#fff0b0'], [0.5, '#d8a23a'], [1, '#7a5512']),
      -2.5,
      -1,
      5,
      2,
    ),
  )
  desenharSprite(ctx, latao, x, y, 3, giro, alfa)
}
