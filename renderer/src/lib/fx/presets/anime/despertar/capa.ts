/*
 * Paints the cover behind the avatar: a dark sky, a glow, rising streaks, glowing cracks, and for
 * short spells a white impact frame and a title. `cenaCapa` reads the signals that the intro
 * drives and hands its phase colours and strength to the drawing functions. Cracks and streaks are
 * kept between frames, while the rest is worked out anew each time. The order of painting matters,
 * because blending switches between additive and normal on the way.
 */
import {
  aditivo,
  brilho,
  caminhoPor,
  clamp01,
  contornar,
  criarVigia,
  desenharBrilho,
  em,
  emissor,
  escalaDe,
  escrever,
  FONTE_JP_SERIFA,
  falaDe,
  faseDe,
  letra,
  misturar,
  naCapa,
  normal,
  opacidade,
  type Ponto,
  pick,
  pintarCeu,
  polar,
  poligono,
  raio,
  retangulo,
  rgb,
  riscar,
  rnd,
  TAU,
  varios,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import { type Despertar, kiaiDe } from './params.ts'

interface Racha {
  pontos: Ponto[]
  larg: number
}

const RACHAS = 7
/** The fan of cracks lies on the ground, so it is this much lower than wide. */
const NO_CHAO = 0.55
const MAX_LINHAS = 60
const CUNHAS = 46
/** The part of a moment that the white frame lasts. */
const IMPACTO_NO_KIAI = 0.07

/** A fan over the avatar's upper half, each crack with one branch. */
function gerarRachas(av: Geo['av'], w: number): Racha[] {
  return varios(RACHAS, (i) => {
    // Spreads the cracks from -0.95 to -0.05 of pi, so number 3 of 0 to 6 points straight up. They
    // stand 27 degrees apart, and the jitter of about 7 degrees can't make neighbours change
    // places.
    const rumo = (-0.95 + (0.9 * i) / (RACHAS - 1)) * Math.PI + rnd(-0.12, 0.12)
    // Measured from the avatar's centre, not its rim. On a cover 300 wide the longest is 150; the
    // floor of 140 serves narrow ones.
    const comprimento = rnd(0.55, 1) * Math.max(0.5 * w, 140)
    const noRumo = (d: number): Ponto => [av.x + d * Math.cos(rumo), av.y + NO_CHAO * d * Math.sin(rumo)]
    const inicio = noRumo(av.r + 4)
    const pontos = raio(...inicio, ...noRumo(comprimento), 0.18 * comprimento, 4)

    // The branch leaves from a point further along the crack; if the bolt has too few points for
    // the slice, it leaves from the start.
    const [x, y] = pick(pontos.slice(3, 14)) ?? inicio
    const ramo = comprimento * rnd(0.2, 0.35)
    const [dx, dy] = polar(0, 0, ramo, rumo + rnd(-0.8, 0.8))
    return [
      { pontos, larg: rnd(1.6, 2.6) },
      { pontos: raio(x, y, x + dx, y + 0.6 * dy, 0.25 * ramo, 3), larg: 1.1 },
    ]
  }).flat()
}

/** Black splits with light in their depths. */
function desenharRachas(
  ctx: Ctx,
  f: QuadroFx<Despertar>,
  rachas: readonly Racha[],
  forca: number,
  { fora, dentro }: Fase,
) {
  const cresceu = clamp01(f.p.rachas)
  if (cresceu <= 0) return
  const esc = escalaDe(f.geo.w)
  // Pulses between 0.3 and 0.8 in silence, about once every 1.6 seconds; voice and `kiai` add to
  // that.
  const luz = (0.55 + 0.25 * Math.sin(4 * f.t) + 0.3 * falaDe(f) + 0.5 * kiaiDe(f)) * forca
  function passar(tinta: string, alfa: number, largura: number) {
    opacidade(ctx, alfa)
    for (const { pontos, larg } of rachas) {
      // Growth shows by drawing more of the points: of 17, half growth takes 9. At least two are
      // kept, as one point makes no line.
      caminhoPor(ctx, pontos.slice(0, Math.max(2, Math.ceil(pontos.length * cresceu))))
      riscar(ctx, tinta, largura * larg * esc)
    }
  }
  ctx.lineJoin = 'round'
  normal(ctx)
  // Needs normal blending, since adding black would change nothing. The light of the two passes
  // below then goes on top of it.
  passar('#000', 0.9 * f.p.escuro, 1.8)
  aditivo(ctx)
  passar(rgb(fora), 0.25 * luz, 3.2 * 0.6)
  passar(rgb(dentro), 0.9 * luz, 0.9 * 0.6)
}

/** The white frame of a blow, with black wedges that point at the avatar. */
function desenharImpacto(ctx: Ctx, { w, capa, av }: Geo) {
  opacidade(ctx, 1)
  retangulo(ctx, '#fff', 0, 0, w, capa)
  for (let i = 0; i < CUNHAS; i++) {
    // The wobble comes from the index, not from chance, so the wedges stay put for as long as the
    // frame lasts.
    const rumo = (TAU * i) / CUNHAS + 0.05 * Math.sin(12.9898 * i)
    // The remainder runs from 0 to 6, which gives half-angles from 0.012 to 0.03 radians.
    const abertura = 0.012 + 0.003 * ((17 * i) % 7)
    poligono(ctx, '#000', [
      polar(av.x, av.y, av.r + 10 + ((37 * i) % 23), rumo),
      polar(av.x, av.y, 1.2 * w, rumo - abertura),
      polar(av.x, av.y, 1.2 * w, rumo + abertura),
    ])
  }
}

/** "Awakening", written downward: it slams in, holds, and fades as the intro ends. */
function desenharTitulo(ctx: Ctx, { w, capa }: Geo, k: number, { tinta, dentro }: Fase) {
  // In place after a third of `k`, while the size shrinks from 1.5 to 1. The fade takes the last
  // quarter: at `k` 0.875 the opacity is 0.5.
  const chegou = Math.min(1, 3 * k)
  const tamanho = 1.5 - 0.5 * chegou
  em(ctx, 0.84 * w, 0.5 * capa, -0.06, () => {
    ctx.scale(tamanho, tamanho)
    opacidade(ctx, chegou * Math.min(1, (1 - k) / 0.25))
    letra(ctx, 900, 0.3 * capa, FONTE_JP_SERIFA)
    for (const [kanji, altura] of [
      ['覚', -0.17],
      ['醒', 0.17],
    ] as const) {
      contornar(ctx, kanji, 0, altura * capa, rgb(tinta), 5 * escalaDe(w))
      escrever(ctx, kanji, 0, altura * capa, rgb(dentro))
    }
  })
}

/** Streaks of energy that shoot up the cover, brighter near the avatar. */
function criarLinhas() {
  const linhas: { x: number; y: number; v: number; len: number; larg: number }[] = []
  const soltar = emissor()
  return (ctx: Ctx, f: QuadroFx, forca: number, { fora, dentro }: Fase) => {
    const { w, capa, av } = f.geo
    const esc = escalaDe(w)
    const tinta = rgb(misturar(fora, dentro, 0.4))
    // From 18 streaks a second in silence to 48 when `falaDe` gives 1, times the strength. At the
    // cap new ones are dropped, not queued.
    soltar(f.dt * (18 + 30 * falaDe(f)) * forca, () => {
      if (linhas.length >= MAX_LINHAS) return
      linhas.push({
        x: rnd(0, w),
        y: capa + rnd(0, 20),
        v: rnd(160, 320) * esc,
        len: rnd(14, 46) * esc,
        larg: rnd(0.6, 1.8),
      })
    })
    ctx.lineCap = 'round'
    viver(linhas, (linha) => {
      linha.y -= linha.v * f.dt
      const { x, y, len, larg } = linha
      // `y` is the upper end, so a streak goes only once its tail has passed the top edge.
      if (y + len < 0) return false
      // 1 beside the avatar and 0 from 0.8 of the width away. The `|| 1` avoids dividing by zero
      // on a cover without width.
      const perto = 1 - Math.min(1, Math.abs(x - av.x) / (0.8 * w || 1))
      opacidade(ctx, (0.25 + 0.45 * perto) * forca)
      caminhoPor(ctx, [
        [x, y],
        [x, y + len],
      ])
      return riscar(ctx, tinta, larg)
    })
  }
}

export const cenaCapa: Cena<Despertar> = () => {
  const desenharLinhas = criarLinhas()
  const mudou = criarVigia()
  let rachas: Racha[] = []
  return (ctx, f) => {
    const { p, geo } = f
    const k = clamp01(p.escuro)
    if (k <= 0) return
    const { w, capa, av } = geo
    const fase = faseDe(FASES, f)
    const fala = falaDe(f)
    const forca = clamp01(p.aura) * (1 + 0.5 * fala)
    const noKiai = p.momentoK['kiai'] ?? 0
    // The cracks are random, so they are kept until the size or the avatar's column changes; made
    // anew on each frame they would flicker. Rounding ignores shifts of less than a pixel.
    if (mudou(w, capa, Math.round(av.x))) rachas = gerarRachas(av, w)

    naCapa(ctx, f, () => {
      pintarCeu(ctx, f, fase.ceu, 0.6, 0.94 * k)
      aditivo(ctx)
      const alcance = (1.3 * capa + 20 * fala) * (0.3 + 0.7 * forca)
      desenharBrilho(ctx, brilho(fase.fora, 0.15), av.x, av.y, alcance, 0.55 * forca)
      if (!f.reduzido) desenharLinhas(ctx, f, forca, fase)
      desenharRachas(ctx, f, rachas, forca, fase)
      normal(ctx)
      // The frame comes from the intro's `impacto` or from the start of a `kiai` moment. A waiting
      // moment reads 0, hence the test for more than 0. It covers what was painted before, and the
      // title comes after it to stay visible.
      if (p.impacto > 0.55 || (noKiai > 0 && noKiai < IMPACTO_NO_KIAI)) desenharImpacto(ctx, geo)
      if (p.titulo > 0 && p.titulo < 1) desenharTitulo(ctx, geo, p.titulo, fase)
    })
  }
}
