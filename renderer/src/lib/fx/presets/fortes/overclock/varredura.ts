/*
 * Paints the effect over the whole card and sets off the reactions of its blocks. The scene owns a
 * laser, a set of arcs with sparks, a clock for the lights on the panels' frames and a countdown
 * that the overload's start refills. Each frame draws the laser, updates that countdown, and only
 * then hands it to the frames and arcs, so both react in the frame in which the overload starts.
 * Blending is set to additive once, ahead of all the drawing.
 */
import {
  aditivo,
  chance,
  criarRelogio,
  degradeLinear,
  envelhecer,
  escalaDe,
  faseDe,
  inicioDe,
  mover,
  opacidade,
  type Ponto,
  type Rgb,
  raio,
  retangulo,
  rgba,
  rnd,
  tracarRaio,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { mirarPaineis, mirarPonteiro } from './miras.ts'
import { FASES, type Fase, type Overclock, surtoDe } from './tema.ts'

const SOBRECARGA_S = 0.65
const MAX_ARCOS = 6
const FAISCAS_POR_ARCO = 4
/** A longer bolt would bend more than it is jagged. */
const TRECHO_PX = 70

/** The laser runs from just above the card to just below it, and lights each block as it crosses its centre. */
function criarLaser() {
  // Where the laser was last frame. A block reacts in the one step that takes in its centre: on
  // the way from 100 to 130, a centre at 130 counts now and one at 100 has already counted.
  let antes = -1

  return (ctx: Ctx, { p, geo, reacoes }: QuadroFx<Overclock>, { primaria, secundaria }: Fase) => {
    if (p.scan <= 0 || p.scan >= 1) return
    const esc = escalaDe(geo.w)
    const y = p.scan * (geo.h + 20) - 10
    for (const bloco of geo.blocos) {
      const centro = bloco.y + bloco.h / 2
      if (centro <= antes || centro > y) continue
      reacoes.acender(bloco, 0.7, 380)
      // The parity of x picks the side, so neighbours can part ways; a fractional x counts as odd.
      reacoes.deslocar(bloco, bloco.x % 2 === 0 ? 4 : -4, 110)
    }
    antes = y

    // The trail starts 28 px above the line and ends 6 px below it at the base scale, with its
    // brightest colour at the lower end.
    const [topo, altura] = [y - 28 * esc, 34 * esc]
    const rastro = degradeLinear(
      ctx,
      [0, topo],
      [0, topo + altura],
      [0, rgba(secundaria, 0)],
      [0.85, rgba(secundaria, 0.35 * p.intensidade)],
      [1, rgba(primaria, 0.95 * p.intensidade)],
    )
    retangulo(ctx, rastro, -8, topo, geo.w + 16, altura)
    retangulo(ctx, '#ffffff', -10, y - 0.9 * esc, geo.w + 20, 1.8 * esc)
  }
}

/** During an overload the current runs up the card's whole sides. */
function eletrizarLados(ctx: Ctx, { p, geo: { w, h } }: QuadroFx, { primaria, secundaria }: Fase) {
  const surto = surtoDe(p)
  if (surto <= 0) return
  // Rounded up, so no piece is longer than the limit: a height of 250 gives four pieces of 62.5.
  // Each begins where the last one ends, and flattened they make a single line.
  const trechos = Math.ceil(h / TRECHO_PX)
  for (const [x, cor] of [
    [0, primaria],
    [w, secundaria],
  ] as const) {
    const pontos = varios(trechos, (i) => raio(x, (i * h) / trechos, x, ((i + 1) * h) / trechos, 16, 4)).flat()
    tracarRaio(ctx, pontos, cor, surto * p.intensidade, 0.8 * escalaDe(w))
  }
}

/** Short arcs jump out of the card's sides, and throw sparks. */
function criarArcos() {
  const arcos: { pts: Ponto[]; cor: Rgb; vida: number; dura: number }[] = []
  const faiscas: { x: number; y: number; vx: number; vy: number; tinta: string; vida: number; dura: number }[] = []
  let espera = 0.2

  function saltar({ geo: { w, h } }: QuadroFx, { primaria, secundaria }: Fase) {
    const esc = escalaDe(w)
    // An arc starts within a few pixels of a side, and paraFora sends it away from the card.
    const [x, paraFora] = chance(0.5) ? [rnd(-4, 6), -1] : [rnd(w - 6, w + 4), 1]
    const y = rnd(16, h - 16)
    const pts = raio(x, y, x + paraFora * rnd(8, 22) * esc, y + rnd(-55, 55) * esc, 9 * esc, 4)
    arcos.push({ pts, cor: chance(0.55) ? secundaria : primaria, vida: 0, dura: rnd(0.16, 0.32) })
    for (let i = 0; i < FAISCAS_POR_ARCO; i++) {
      const [vx, vy] = [rnd(-90, 90) * esc, rnd(-90, 90) * esc]
      faiscas.push({ x, y, vx, vy, tinta: rgba(primaria, 1), vida: 0, dura: rnd(0.2, 0.45) })
    }
  }

  return (ctx: Ctx, f: QuadroFx<Overclock>, fase: Fase, sobrecarga: number) => {
    const { p, dt } = f
    const esc = escalaDe(f.geo.w)
    // The wait stands still until the cover is partly in. It then drains by 1.4 a second at rest
    // and 3.2 at full voice, and by up to about 2.6 more just after an overload starts.
    if (p.hud > 0.3) espera -= dt * (1.4 + 1.8 * p.fala + 4 * sobrecarga)
    // With six arcs alive the wait stays spent, so the next one leaps as soon as there is room.
    if (espera <= 0 && arcos.length < MAX_ARCOS) {
      espera = rnd(0.22, 0.58)
      saltar(f, fase)
    }
    envelhecer(arcos, dt, ({ pts, cor }, k) => tracarRaio(ctx, pts, cor, 0.85 * (1 - k) * p.intensidade, 0.65 * esc))
    envelhecer(faiscas, dt, (faisca, k) => {
      mover(faisca, dt)
      opacidade(ctx, (1 - k) * p.intensidade)
      retangulo(ctx, faisca.tinta, faisca.x - 1.2 * esc, faisca.y - 1.2 * esc, 2.4 * esc, 2.4 * esc)
    })
  }
}

/** The laser, the panels' frames, the arcs and the pointer's reticle. */
export const cenaOverclock: Cena<Overclock> = ({ tremer }) => {
  const desenharLaser = criarLaser()
  const desenharArcos = criarArcos()
  const sobrecarregou = inicioDe('sobrecarga')
  const volta = criarRelogio()
  /** Seconds left of it. */
  let sobrecarga = 0

  function sobrecarregar({ geo, reacoes }: QuadroFx) {
    sobrecarga = SOBRECARGA_S
    tremer(2)
    for (const bloco of geo.blocos) {
      reacoes.deslocar(bloco, rnd(-5, 5), 130)
      reacoes.acender(bloco, 0.65, 360)
    }
  }

  return (ctx, f) => {
    const fase = faseDe(FASES, f)
    aditivo(ctx)
    desenharLaser(ctx, f, fase)
    if (sobrecarregou(f)) sobrecarregar(f)
    // Held at 0 once it runs out. The seconds left also serve as a strength: from 0.65 at most,
    // they add up to 0.26 to a frame's force in mirarPaineis.
    sobrecarga = Math.max(0, sobrecarga - f.dt)
    // This clock counts pixels travelled, not seconds: 95 a second at rest and 175 at full voice.
    mirarPaineis(ctx, f, volta(f, 95 + 80 * f.p.fala), fase, sobrecarga)
    eletrizarLados(ctx, f, fase)
    desenharArcos(ctx, f, fase, sobrecarga)
    mirarPonteiro(ctx, f, fase)
  }
}
