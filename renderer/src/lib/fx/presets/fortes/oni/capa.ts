/*
 * Paints the oni cover, from the sky up to the glowing card edge, and then the sparks on the
 * panels. The frame function works out the phase, the moon's centre and the entrance value k once
 * and hands them to the helpers, which paint in call order: the clouds cross the moon but pass
 * behind the mask, which shares the moon's centre. Helpers set blending and opacity for
 * themselves, because the one before may have left either changed.
 */
import {
  aditivo,
  blocosDe,
  brilho,
  caminhoBloco,
  caminhoCartao,
  clamp01,
  comParadas,
  desenharBrilho,
  elipse,
  escalaDe,
  faseDe,
  naZona,
  normal,
  opacidade,
  type Ponto,
  rgba,
  riscar,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { espelhado, forrar, MOLDURA_PX } from '../comum.ts'
import { desenharMascara } from './mascara.ts'
import { FASES, type Fase, type Oni } from './tema.ts'

/** Long flat banks, as on a folding screen. Height and start are parts of the cover; the rest is in its heights. */
const NUVENS = [
  { altura: 0.2, inicio: 0.28, comprimento: 0.95, deriva: 0.035 },
  { altura: 0.47, inicio: 0.95, comprimento: 0.7, deriva: 0.05 },
  { altura: 0.66, inicio: 0.52, comprimento: 1.15, deriva: 0.028 },
  { altura: 0.86, inicio: 0.78, comprimento: 1.3, deriva: 0.06 },
]

/** In hundredths of the cover's height, from the ground under the gate. */
const TORII = espelhado('M0-38Q14-38 24-42L22-36L13-34.5V-30H19V-27H13.5L15 0H10.5L10-27H0V-30H9.8V-34H1.5V-30H0Z')
/**
 * Drawn whole instead of mirrored, since its right slope runs further than its left: 190 against
 * 150.
 */
const MORRO = new Path2D('M-150 0Q-70-2-34-9Q0-15 36-9Q80-1 190 0Z')

function santuario(ctx: Ctx, { geo: { w, capa } }: QuadroFx, { cor, escura }: Fase, k: number) {
  ctx.save()
  ctx.translate(0.43 * w, capa)
  ctx.scale(capa / 100, capa / 100)
  aditivo(ctx)
  desenharBrilho(ctx, brilho(cor, 0.25), 0, -16, 52, 0.6 * k)
  normal(ctx)
  opacidade(ctx, k)
  ctx.fillStyle = escura
  ctx.fill(MORRO)
  // The hill's crest is near -12 in these units, so a gate standing at -10 has its feet slightly
  // sunk and no gap shows beneath them.
  ctx.translate(0, -10)
  ctx.fill(TORII)
  ctx.restore()
}

function lua(ctx: Ctx, { p, geo }: QuadroFx, { cor, clara }: Fase, [x, y]: Ponto, k: number) {
  const r = 0.42 * geo.capa
  aditivo(ctx)
  desenharBrilho(ctx, brilho(cor, 0.25), x, y, 2.8 * r, (0.55 + 0.35 * p.fala) * k)
  opacidade(ctx, 0.85 * k)
  // The inner circle sits 0.2 r above the centre, which puts the brightest spot high on the disc;
  // the colour fades to nothing at r.
  const disco = comParadas(ctx.createRadialGradient(x, y - 0.2 * r, 0.1 * r, x, y, r), [
    [0, clara],
    [0.45, rgba(cor, 0.9)],
    [1, rgba(cor, 0)],
  ])
  elipse(ctx, disco, x, y, r)
  // Its limb, which the mask would otherwise leave as a mere glow.
  elipse(ctx, rgba(cor, 0.5), x, y, 1.12 * r)
}

function nuvens(ctx: Ctx, { t, geo: { w, capa } }: QuadroFx, { cor, escura }: Fase, k: number) {
  const grossura = 0.06 * capa
  ctx.beginPath()
  for (const { altura, inicio, comprimento, deriva } of NUVENS) {
    const largura = comprimento * capa
    const volta = w + 1.3 * largura
    // A bank drifts left from x = w and wraps at -1.3 of its width. Its two bars span 1.25 widths,
    // so it has left the card before it jumps back. With w = 344 and capa = 112, the second bank
    // is 78.4 wide, has a lap of 445.9 and starts at x = 321.7.
    const x = w - (((1 - inicio) * volta + deriva * capa * t) % volta)
    const y = altura * capa
    ctx.roundRect(x, y, largura, grossura, grossura)
    ctx.roundRect(x + 0.45 * largura, y - 0.9 * grossura, 0.8 * largura, grossura, grossura)
  }
  // All banks share one path, so overlapping bars are filled once and do not darken twice. The
  // outline goes first, and the half-opaque fill then dims the parts of it that lie inside a bank.
  normal(ctx)
  opacidade(ctx, 0.22 * k)
  riscar(ctx, rgba(cor, 1), 1.2)
  opacidade(ctx, 0.5 * k)
  ctx.fillStyle = escura
  ctx.fill()
}

function borda(ctx: Ctx, f: QuadroFx, { cor }: Fase, k: number) {
  const pulso = 0.5 + 0.5 * Math.sin(2.4 * f.t) + 0.6 * f.p.fala
  aditivo(ctx)
  // The cap holds the opacity to 0.77 k when speech lifts the pulse; in silence it swings between
  // 0 and 0.55 k.
  opacidade(ctx, 0.55 * k * Math.min(1.4, pulso))
  caminhoCartao(ctx, f, 1)
  riscar(ctx, rgba(cor, 1), 2)
}

/** A spark crosses the top of each panel, a little after the one above. */
function faiscasNosPaineis(ctx: Ctx, f: QuadroFx, { cor, secundaria }: Fase, k: number) {
  const forca = (0.22 + 0.55 * f.p.fala) * k * f.p.intensidade
  if (forca <= 0.02) return
  const contorno = rgba(cor, 0.65 * forca)
  const faisca = brilho(secundaria, 0.2)
  const raio = 12 * escalaDe(f.geo.w)
  aditivo(ctx)
  for (const bloco of blocosDe(f)) {
    caminhoBloco(ctx, bloco)
    riscar(ctx, contorno, 1.2)
    // The fraction of the top edge already crossed: it wraps at 1, so a crossing takes about 2.2
    // seconds whatever the panel's width.
    const andado = (0.45 * f.t + 0.01 * bloco.y) % 1
    desenharBrilho(ctx, faisca, bloco.x + andado * bloco.w, bloco.y, raio, 0.85 * forca)
  }
}

/** The mask wakes on a blood moon. */
export const cenaCapa: Cena<Oni> = () => (ctx, f) => {
  const k = clamp01(f.p.oni)
  if (k <= 0) return
  const fase = faseDe(FASES, f)
  const { w, capa } = f.geo
  const centro: Ponto = [0.72 * w, 0.52 * capa]
  naZona(ctx, f, MOLDURA_PX, () => {
    forrar(ctx, f, fase, { ate: [0, 1.2 * capa], claroEm: 0.65, alfa: 0.92 * k })
    lua(ctx, f, fase, centro, k)
    nuvens(ctx, f, fase, k)
    santuario(ctx, f, fase, k)
    desenharMascara(ctx, f, fase, centro, k)
    borda(ctx, f, fase, k)
  })
  faiscasNosPaineis(ctx, f, fase, k)
}
