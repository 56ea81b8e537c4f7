/*
 * Paints a nebula over the cover, with a backdrop, two drifting glows, twinkling square stars and
 * a tilted quasar, then runs a pulse of light down the block outlines. Each frame the scene reads
 * its strength `k` from `nebulosa`, picks the phase's colours and hands both to the drawing
 * helpers. The cover is painted inside `naZona` and the outlines after it, outside that zone. The
 * star list is kept between frames, while movement comes from the frame's time alone.
 */
import {
  aditivo,
  blocosDe,
  brilho,
  caminhoBloco,
  clamp01,
  degradeLinear,
  desenharBrilho,
  elipse,
  em,
  escalaDe,
  faseDe,
  lembrar,
  naZona,
  normal,
  opacidade,
  retangulo,
  rgba,
  riscar,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { forrar } from '../comum.ts'
import { FASES, type Fase, type Luz, quasarDe, type Supernova } from './tema.ts'

const MOLDURA_PX = 8
const ESTRELAS = 34
/** From the inside out. */
const ANEIS: readonly Luz[] = ['nucleo', 'quente', 'fria']
/** The part of a turn that a ring covers. */
const ANEL_CHEIO = 0.82

/** The order of the draws is what keeps a person's sky the same. */
const semearEstrelas = (aleatorio: () => number, w: number, capa: number) =>
  varios(ESTRELAS, () => ({
    x: aleatorio() * w,
    y: aleatorio() * capa,
    lado: 0.6 + 1.6 * aleatorio(),
    fase: TAU * aleatorio(),
    cor: aleatorio() < 0.5 ? ('quente' as const) : ('fria' as const),
  }))

function nuvensDeGas(ctx: Ctx, { t, p, geo: { w, capa } }: QuadroFx, { quente, fria }: Fase, k: number) {
  const xQuente = 0.68 * w + 14 * Math.sin(0.4 * t)
  const xFria = 0.32 * w - 14 * Math.cos(0.35 * t)
  desenharBrilho(ctx, brilho(quente, 0.25), xQuente, 0.48 * capa, 1.4 * capa, (0.42 + 0.25 * p.fala) * k)
  desenharBrilho(ctx, brilho(fria, 0.25), xFria, 0.55 * capa, 1.25 * capa, (0.36 + 0.2 * p.fala) * k)
}

/** Round the origin: a jet through three broken rings, and the black core that bends their light over itself. */
function quasar(ctx: Ctx, { t, p, geo }: QuadroFx, fase: Fase, k: number) {
  const esc = escalaDe(geo.w)
  const jato = 0.9 * geo.capa
  const ponta = rgba(fase.fria, 0)
  const raiz = rgba(fase.nucleo, (0.55 + 0.35 * p.fala) * k)
  opacidade(ctx, 1)
  // The gradient is clear at both ends and brightest in the middle, and it is exactly as long as
  // the rectangle, so the jet shows no cut ends.
  const feixe = degradeLinear(ctx, [0, -jato], [0, jato], [0, ponta], [0.5, raiz], [1, ponta])
  retangulo(ctx, feixe, -2.2 * esc, -jato, 4.4 * esc, 2 * jato)

  const gas = brilho(fase.quente, 0.35)
  opacidade(ctx, 0.9 * k)
  ctx.drawImage(gas, -72 * esc, -21 * esc, 144 * esc, 42 * esc)
  ctx.drawImage(brilho(fase.fria, 0.3), -11 * esc, -jato, 22 * esc, 2 * jato)
  desenharBrilho(ctx, brilho(fase.nucleo, 0.35), 0, 0, 20 * esc, k)

  opacidade(ctx, 1)
  ctx.lineCap = 'round'
  for (const [i, luz] of ANEIS.entries()) {
    const rx = (22 + 9 * i) * esc
    const giro = t * (1.8 - 0.4 * i)
    ctx.beginPath()
    // The turn goes into the start and end angles and not into the ellipse's own rotation, so the
    // gap runs round a ring whose flat shape stays still.
    ctx.ellipse(0, 0, rx, 0.32 * rx, 0, giro, giro + ANEL_CHEIO * TAU)
    riscar(ctx, rgba(fase[luz], (0.75 - 0.18 * i) * k), (2.4 - 0.5 * i) * esc)
  }

  // Under additive light a near-black fill would add almost nothing, so blending has to go back to
  // normal before the core can cover the rings.
  normal(ctx)
  elipse(ctx, '#020108', 0, 0, 7.5 * esc)
  riscar(ctx, rgba(fase.nucleo, 0.95 * k), 1.2 * esc)
}

/** A band of light runs down the panels' outlines. */
function ondaNosPaineis(ctx: Ctx, f: QuadroFx, { quente }: Fase, k: number) {
  const { t, p, geo } = f
  const faixa = (0.6 * t) % 1
  const tinta = rgba(quente, 1)
  aditivo(ctx)
  for (const bloco of blocosDe(f)) {
    // Distance from the block's middle to the band, as a share of the card's height. The extra
    // light is gone at about 0.29; at 0.1 it is 0.45 * 0.65 = 0.29, on top of the steady 0.18.
    const longe = Math.abs((bloco.y + bloco.h / 2) / geo.h - faixa)
    const pulso = 0.45 * Math.max(0, 1 - 3.5 * longe) + 0.18 + 0.4 * p.fala
    opacidade(ctx, 0.6 * pulso * k * p.intensidade)
    caminhoBloco(ctx, bloco)
    riscar(ctx, tinta, 1.2)
  }
}

/** What the explosion leaves on the cover: gas, stars and a quasar. */
export const cenaNebulosa: Cena<Supernova> = () => {
  const estrelasDe = lembrar(semearEstrelas)

  return (ctx, f) => {
    const k = clamp01(f.p.nebulosa)
    if (k <= 0) return
    const fase = faseDe(FASES, f)
    const { w, capa } = f.geo
    naZona(ctx, f, MOLDURA_PX, () => {
      forrar(ctx, f, fase, { ate: [w, 1.4 * capa], claroEm: 0.55, alfa: 0.94 * k })
      aditivo(ctx)
      nuvensDeGas(ctx, f, fase, k)
      const tintas = { quente: rgba(fase.quente, 1), fria: rgba(fase.fria, 1) }
      for (const estrela of estrelasDe(f.semente.aleatorio, w, capa)) {
        // Swings between 0.35 and 1 times `k`. Squaring keeps a star dim for longer than it is
        // bright: halfway through the swing it gives 0.51, not 0.68.
        opacidade(ctx, k * (0.35 + 0.65 * (0.5 + 0.5 * Math.sin(2.2 * f.t + estrela.fase)) ** 2))
        retangulo(ctx, tintas[estrela.cor], estrela.x, estrela.y, estrela.lado, estrela.lado)
      }
      // `quasar` draws round 0, 0, so it needs the origin moved and tilted here.
      em(ctx, ...quasarDe(f.geo), -0.32, () => quasar(ctx, f, fase, k))
    })
    ondaNosPaineis(ctx, f, fase, k)
  }
}
