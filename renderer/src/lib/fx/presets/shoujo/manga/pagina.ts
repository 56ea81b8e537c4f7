/*
 * Draws the cover as a printed page: toned paper first, then wedges of ink, roses and stars over
 * it, each driven by its own number from the intro. While the page is being wiped in, one slanted
 * clip cuts all of them together. The wedges' random shapes are made once per scene and the paper
 * goes through lembrar, while positions and sizes are worked out again each frame from the cover's
 * size.
 */
import {
  aditivo,
  brilho,
  caminhoKira,
  caminhoPor,
  clamp01,
  desenharBrilho,
  desenharSprite,
  elipse,
  em,
  encher,
  escalaDe,
  falaDe,
  faseDe,
  lembrar,
  naCapa,
  opacidade,
  pintura,
  polar,
  retangulo,
  rgb,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import type { Manga } from './params.ts'
import { spriteRosa } from './rosa.ts'

const LINHAS = 110
const PASSO_DA_RETICULA = 4.2

// Places are parts of the cover's width and height.
const FOCO = { x: 0.6, y: 0.5 }
const ROSAS = [
  { x: 0.91, y: 0.8, r: 32, giro: 0.3 },
  { x: 0.77, y: 0.98, r: 22, giro: 2.1 },
  { x: 0.99, y: 0.42, r: 18, giro: 3.4 },
  { x: 0.07, y: 0.16, r: 26, giro: 1.2 },
  { x: 0.21, y: 0, r: 17, giro: 4.2 },
]
const ESTRELAS = [
  { x: 0.4, y: 0.26, r: 12 },
  { x: 0.76, y: 0.22, r: 15 },
  { x: 0.64, y: 0.8, r: 9 },
  { x: 0.47, y: 0.72, r: 6 },
  { x: 0.3, y: 0.6, r: 7 },
]

/** Paper under a screentone whose dots grow away from the focus. */
const pintarPagina = (w: number, capa: number, { papel, tom }: Fase) =>
  pintura(w, capa, (ctx) => {
    // Half a step is both the largest dot radius, at which neighbours in a row just touch, and the
    // sideways shift between odd and even rows.
    const meio = PASSO_DA_RETICULA / 2
    const tinta = rgb(tom, 0.9)
    retangulo(ctx, rgb(papel), 0, 0, Math.ceil(w), Math.ceil(capa))
    for (let fila = 0, y = meio; y < capa; fila++, y += PASSO_DA_RETICULA) {
      for (let x = meio * (fila % 2); x < w; x += PASSO_DA_RETICULA) {
        const distancia = Math.hypot(1.1 * (x / w - FOCO.x), 0.9 * (y / capa - FOCO.y))
        // No dots within 0.22 of the focus, then they grow with distance: at 0.42 the radius is
        // 0.32 × 2.1, about 0.67. The test below drops specks under 0.25.
        const r = clamp01(1.6 * (distancia - 0.22)) * meio
        if (r >= 0.25) elipse(ctx, tinta, x, y, r)
      }
    }
  })

/**
 * The angles are spread evenly with a little jitter. The random values must outlive the frame, or
 * the lines would flicker instead of quivering.
 */
const gerarLinhas = () =>
  varios(LINHAS, (i) => {
    const [cos, sen] = polar(0, 0, 1, (i / LINHAS) * TAU + rnd(-0.02, 0.02))
    return { cos, sen, dentro: rnd(0.62, 1.2), meia: rnd(1.4, 4.6), tremor: rnd(0, TAU) }
  })

/** Wedges of ink that shoot in toward the focus, and quiver while the owner speaks. */
function desenharLinhas(ctx: Ctx, f: QuadroFx<Manga>, linhas: ReturnType<typeof gerarLinhas>, fase: Fase) {
  const k = clamp01(f.p.flash)
  if (k <= 0) return
  const { w, capa } = f.geo
  const fala = falaDe(f)
  // The clear space follows the cover's width, but on a wide, low cover its height limits it.
  const clareira = 0.3 * Math.min(w, 2.2 * capa)
  // The cover's diagonal is longer than the way from the focus to any corner, so the wedges' wide
  // ends fall outside the picture.
  const alcance = Math.hypot(w, capa)
  em(ctx, FOCO.x * w, FOCO.y * capa, 0, () => {
    opacidade(ctx, 0.92 * k)
    ctx.fillStyle = rgb(fase.tinta)
    for (const { cos, sen, dentro, meia, tremor } of linhas) {
      const pulso = 1 - 0.25 * fala * (0.5 + 0.5 * Math.sin(14 * f.t + tremor))
      // At k = 0.5 the tips stand 1.8 times as far out as at rest; at k = 1 the factor is 1.
      // Speech pulls them in by up to a quarter.
      const ponta = clareira * dentro * pulso * (1 + 1.6 * (1 - k))
      ctx.beginPath()
      ctx.moveTo(cos * ponta, 0.7 * sen * ponta)
      // The two outer corners lie to either side of the ray, at right angles to it, which makes
      // the wedge 2 × meia wide there.
      ctx.lineTo(cos * alcance - sen * meia, sen * alcance + cos * meia)
      ctx.lineTo(cos * alcance + sen * meia, sen * alcance - cos * meia)
      ctx.fill()
    }
    aditivo(ctx)
    desenharBrilho(ctx, brilho(fase.papel, 0.5), 0, 0, 0.8 * clareira, 0.22 * k)
  })
}

function desenharRosas(ctx: Ctx, { t, p, geo: { w, capa } }: QuadroFx<Manga>, fase: Fase) {
  const spr = spriteRosa(fase)
  for (const [i, { x, y, r, giro }] of ROSAS.entries()) {
    // Each rose starts 0.12 after the one before it and takes 0.6 to open: with p.rosas at 0.42
    // the second is half open.
    const aberta = clamp01((p.rosas - 0.12 * i) / 0.6)
    // The sine makes the size run ahead of the opening, 0.72 at the halfway point, and adds
    // nothing at either end.
    const raio = 1.25 * r * escalaDe(w) * (aberta + 0.22 * Math.sin(Math.PI * aberta))
    desenharSprite(ctx, spr, x * w, y * capa, raio, giro + 0.05 * Math.sin(0.7 * t + i) - 0.9 * (1 - aberta))
  }
}

function desenharEstrelas(ctx: Ctx, f: QuadroFx<Manga>, { tinta }: Fase) {
  const { w, capa } = f.geo
  const esc = escalaDe(w)
  for (const [i, { x, y, r }] of ESTRELAS.entries()) {
    // The sine's negative half is cut off, so a star rests at its small size for half of each
    // cycle before it swells again.
    const pisca = Math.max(0, Math.sin(1.6 * f.t + 2.1 * i))
    const raio = r * esc * (0.4 + 0.8 * pisca + 0.3 * falaDe(f)) * f.p.estrelas
    if (raio < 0.5) continue
    em(ctx, x * w, y * capa, 0.1 * Math.sin(0.5 * f.t + i), () => {
      // The larger star in ink goes first; the white one over it leaves the rim showing as an
      // outline.
      caminhoKira(ctx, raio + 2.2 * esc, 0.22)
      encher(ctx, rgb(tinta))
      caminhoKira(ctx, raio, 0.2)
      encher(ctx, '#fff')
    })
  }
}

/** The page, wiped in over the cover from the left. */
export const cenaPagina: Cena<Manga> = () => {
  const paginaDe = lembrar(pintarPagina)
  const linhas = gerarLinhas()
  return (ctx, f) => {
    const k = clamp01(f.p.pagina)
    if (k <= 0) return
    const { w, capa } = f.geo
    const fase = faseDe(FASES, f)
    naCapa(ctx, f, () => {
      if (k < 1) {
        // The edge leans: its top is at beira and its foot is capa further left. The extra capa in
        // the sum lets the foot reach w at k = 1. With w 300, capa 100 and k 0.5, the top is at
        // 200 and the foot at 100.
        const beira = (w + capa) * k
        caminhoPor(ctx, [
          [0, 0],
          [beira, 0],
          [beira - capa, capa],
          [0, capa],
        ])
        ctx.clip()
      }
      ctx.drawImage(paginaDe(w, capa, fase), 0, 0, w, capa)
      desenharLinhas(ctx, f, linhas, fase)
      desenharRosas(ctx, f, fase)
      desenharEstrelas(ctx, f, fase)
    })
  }
}
