// The frost without a GPU: ferns of ice along the border, and rime on the blocks' corners.
import {
  blocosDe,
  brilho,
  caminhoBloco,
  clamp01,
  degradeLinear,
  desenharBrilho,
  lembrar,
  naZona,
  opacidade,
  type Ponto,
  pintura,
  retangulo,
  riscar,
  sorteioDoBloco,
  TAU,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { css, em255 } from '../kit.ts'
import { corDe, type P } from './fases.ts'

/**
 * A needle's piece by its start and its full-grown reach; the drawing scales `dx` and `dy` by the
 * growth and leaves `x` and `y` alone.
 */
type Segmento = Record<'x' | 'y' | 'dx' | 'dy', number>

/**
 * With the pairs below, one stem brings 8 branches and 32 twigs, 41 segments in all, so 64 needles
 * make 2624 segments.
 */
const AGULHAS = 64
/** How many pairs of branches a stem carries, then a branch, then a twig. */
const PARES = [4, 2, 0]
const ABERTURA_RAD = 1.05
const NEVOA = 12
const MOLDURA = 20

/** A place on the border, clockwise from the top left corner, and the angle that leads inwards. */
function naBeira(w: number, h: number, s: number): [x: number, y: number, rumo: number] {
  // `s` runs once round the border from 0 to 1, and `k` is the share of the current side already
  // passed. For `s` = 0.6, `k` is 0.4 on the bottom side, which runs right to left, so `x` is 0.6
  // of the width.
  const k = (4 * s) % 1
  if (s < 0.25) return [k * w, 0, TAU / 4]
  if (s < 0.5) return [w, k * h, TAU / 2]
  return s < 0.75 ? [(1 - k) * w, h, -TAU / 4] : [0, (1 - k) * h, 0]
}

/** The segments of all needles: the stems, the branches and the twigs. */
function criarAgulhas(w: number, h: number, aleatorio: () => number): Segmento[][] {
  const niveis = PARES.map((): Segmento[] => [])
  // Calls itself for both sides of each pair and stops at the twigs, whose pair count is 0.
  // Children shorten towards the tip: on a stem the first pair has 0.38 of its length, the fourth
  // only 0.26.
  function ramificar(x: number, y: number, rumo: number, tamanho: number, nivel: number) {
    const dx = Math.cos(rumo) * tamanho
    const dy = Math.sin(rumo) * tamanho
    niveis[nivel]?.push({ x, y, dx, dy })
    const pares = PARES[nivel] ?? 0
    for (let par = 1; par <= pares; par++) {
      const k = par / (pares + 1)
      for (const lado of [-1, 1]) {
        ramificar(x + k * dx, y + k * dy, rumo + lado * ABERTURA_RAD, tamanho * (0.42 - 0.2 * k), nivel + 1)
      }
    }
  }
  for (let i = 0; i < AGULHAS; i++) {
    const [x, y, rumo] = naBeira(w, h, aleatorio())
    const lado = aleatorio() < 0.5 ? -1 : 1
    // The lean of 0.9 to 1.4 radians off the inward angle lays stems nearly along the border, 7 to
    // 20 px long.
    ramificar(x, y, rumo + lado * (0.9 + 0.5 * aleatorio()), 7 + 13 * aleatorio(), 0)
  }
  return niveis
}

function pintarGelo(ctx: Ctx, f: QuadroFx<P>, agulhas: readonly Segmento[][]) {
  const { w, h, capa } = f.geo
  const crescido = clamp01(f.p.geada)
  const forca = crescido * f.p.intensidade
  const veu = degradeLinear(ctx, [0, 0], [0, h], [0, css(corDe(f, 'gelo'), 0.55)], [1, css(corDe(f, 'fundo'), 0.2)])
  opacidade(ctx, 0.5 * forca)
  retangulo(ctx, veu, 0, 0, w, capa)

  const nevoa = (de: Ponto, ate: Ponto) =>
    degradeLinear(ctx, de, ate, [0, 'rgba(235,246,255,.45)'], [1, 'rgba(235,246,255,0)'])
  opacidade(ctx, forca)
  retangulo(ctx, nevoa([0, 0], [0, NEVOA]), 0, 0, w, NEVOA)
  retangulo(ctx, nevoa([0, h], [0, h - NEVOA]), 0, h - NEVOA, w, NEVOA)
  retangulo(ctx, nevoa([0, 0], [NEVOA, 0]), 0, 0, NEVOA, h)
  retangulo(ctx, nevoa([w, 0], [w - NEVOA, 0]), w - NEVOA, 0, NEVOA, h)

  ctx.lineCap = 'round'
  for (const [nivel, segmentos] of agulhas.entries()) {
    // One path for a whole level, because a stroke has a single width and opacity: 1.1, 0.75 and
    // 0.4 px, from stems to twigs.
    ctx.beginPath()
    for (const { x, y, dx, dy } of segmentos) {
      ctx.moveTo(x, y)
      ctx.lineTo(x + crescido * dx, y + crescido * dy)
    }
    opacidade(ctx, (0.7 - 0.2 * nivel) * forca)
    riscar(ctx, '#f2f9ff', 1.1 - 0.35 * nivel)
  }
}

export const gelo2d: Cena<P> = ({ q }) => {
  const agulhasDe = lembrar(criarAgulhas)
  // Once it has grown nothing of it moves.
  const parado = lembrar((f: QuadroFx<P>, agulhas: Segmento[][], _versao: number) =>
    pintura(f.geo.w, f.geo.h, (ctx) => naZona(ctx, f, MOLDURA, () => pintarGelo(ctx, f, agulhas)), q.dpr()),
  )
  return (ctx, f) => {
    const { w, h, versaoBlocos } = f.geo
    const agulhas = agulhasDe(w, h, f.semente.aleatorio)
    // Repainted each frame only while it grows; afterwards the finished picture is drawn at the
    // card's own size, whatever pixel ratio it was made with.
    if (f.p.geada < 1) naZona(ctx, f, MOLDURA, () => pintarGelo(ctx, f, agulhas))
    else ctx.drawImage(parado(f, agulhas, versaoBlocos), 0, 0, w, h)
  }
}

export const geloNosBlocos2d: Cena<P> = () => (ctx, f) => {
  const crescido = clamp01(f.p.geadaB)
  if (!crescido) return
  const crosta = brilho(em255(corDe(f, 'gelo')), 0.55)
  const alfa = 0.9 * Math.min(1, f.p.intensidade)
  for (const bloco of blocosDe(f)) {
    const { x, y, w, h, r } = bloco
    ctx.save()
    caminhoBloco(ctx, bloco, -4)
    // Joins the outer outline in the same path, so the even-odd clip leaves just the ring between
    // them and the block's inside stays clear. The radius stops at 0 because `roundRect` throws on
    // a negative one.
    ctx.roundRect(x + 1, y + 1, w - 2, h - 2, Math.max(0, r - 1))
    ctx.clip('evenodd')
    for (const lado of [x, x + w]) {
      // The draw is keyed by the side's x, so the top and bottom corners of one side share a
      // radius.
      const raio = (10 + 16 * sorteioDoBloco(f, bloco, lado)) * crescido
      desenharBrilho(ctx, crosta, lado, y, raio, alfa)
      desenharBrilho(ctx, crosta, lado, y + h, raio, alfa)
    }
    ctx.restore()
  }
}
