/*
 * Draws the cover's circuit board and the card's corner brackets, all scaled by how far hud has
 * risen. Traces are routed from the person's random draws and the card's width and cover height,
 * then each frame moves one pulse along every trace. A dark lining goes down first, and grid,
 * overload flood, traces and brackets add their light over it. Helpers set the opacity before they
 * paint, as the canvas state is shared between them.
 */
import {
  aditivo,
  brilho,
  caminhoPor,
  clamp01,
  criarRelogio,
  degradeLinear,
  desenharBrilho,
  elipse,
  escalaDe,
  faseDe,
  LADOS,
  lembrar,
  naZona,
  opacidade,
  type Ponto,
  retangulo,
  rgba,
  riscar,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { forrar, MOLDURA_PX } from '../comum.ts'
import { FASES, type Fase, type Overclock, surtoDe } from './tema.ts'

const TRILHAS = 14
const GRADE_PX = 16
const RECUO_PX = 3
const CHANFRO_PX = 6

/** A straight run from an edge, a jog at 45° and another run. The order of the draws keeps a person's board the same. */
function rotear(aleatorio: () => number, w: number, capa: number) {
  const esc = escalaDe(w)
  // Starts are spread evenly from the left edge to the right one, both included. Each trace begins
  // at the top or the bottom of the cover, and sentido makes it run inward from there.
  return varios(TRILHAS, (i) => {
    const x = (w * i) / (TRILHAS - 1)
    const [y, sentido] = aleatorio() < 0.5 ? [0, 1] : [capa, -1]
    const reta = (12 + 20 * aleatorio()) * esc
    const lado = aleatorio() < 0.5 ? -1 : 1
    const desvio = (14 + 22 * aleatorio()) * esc
    const final = (10 + 18 * aleatorio()) * esc
    const ilha: Ponto = [x + lado * desvio, y + sentido * (reta + desvio + final)]
    // The jog goes as far across as it goes along, which makes its 45°. From (100, 0) heading down
    // and right with reta 20, desvio 20 and final 15, the points are (100, 0), (100, 20), (120,
    // 40) and (120, 55).
    const pts: Ponto[] = [[x, y], [x, y + sentido * reta], [ilha[0], y + sentido * (reta + desvio)], ilha]
    return { pts, ilha, vel: 0.5 + 0.9 * aleatorio(), off: aleatorio() }
  })
}

type Trilha = ReturnType<typeof rotear>[number]

/** A pulse takes as long over each of the three stretches, whatever its length. */
function pulsoDe({ pts, ilha, vel, off }: Trilha, pulso: number): Ponto {
  // The whole part says which stretch and the fraction how far along it. With pulso 2, vel 0.8 and
  // off 0.9 the sum is 2.5, half a lap, so andado is 1.5: the middle of the jog.
  const andado = ((pulso * vel + off) % 1) * 3
  const trecho = Math.floor(andado)
  // Four points make three stretches, numbered 0 to 2; ilha stands in for an index past the end.
  const [[x0, y0], [x1, y1]] = [pts[trecho] ?? ilha, pts[trecho + 1] ?? ilha]
  return [x0 + (x1 - x0) * (andado - trecho), y0 + (y1 - y0) * (andado - trecho)]
}

function grade(ctx: Ctx, { w, capa }: Geo, { secundaria }: Fase, k: number) {
  const passo = GRADE_PX * escalaDe(w)
  const tinta = rgba(secundaria, 0.11 * k)
  // Both loops start one step in, so no line lies on the cover's top or left edge.
  for (let x = passo; x < w; x += passo) retangulo(ctx, tinta, x, 0, 0.8, capa)
  for (let y = passo; y < capa; y += passo) retangulo(ctx, tinta, 0, y, w, 0.8)
}

/** The overload floods the board. */
function inundar(ctx: Ctx, { p, geo: { w, capa } }: QuadroFx, { primaria }: Fase, k: number) {
  // Without an overload this opacity is 0, and the fill below leaves no mark.
  opacidade(ctx, 0.25 * surtoDe(p) * k)
  const luz = degradeLinear(ctx, [0, 0], [0, capa], [0, rgba(primaria, 0.25)], [1, rgba(primaria, 1)])
  retangulo(ctx, luz, 0, 0, w, capa)
}

function desenharTrilhas(ctx: Ctx, f: QuadroFx, trilhas: Trilha[], pulso: number, fase: Fase, k: number) {
  const esc = escalaDe(f.geo.w)
  const surto = surtoDe(f.p)
  for (const [i, trilha] of trilhas.entries()) {
    const cor = i % 2 ? fase.secundaria : fase.primaria
    const tinta = rgba(cor, 1)
    opacidade(ctx, (0.32 + 0.25 * f.p.fala + 0.6 * surto) * k)
    caminhoPor(ctx, trilha.pts)
    riscar(ctx, tinta, (1.2 + surto) * esc)
    opacidade(ctx, 0.8 * k)
    elipse(ctx, tinta, ...trilha.ilha, 2 * esc)
    desenharBrilho(ctx, brilho(cor), ...pulsoDe(trilha, pulso), (7 + 9 * surto) * esc, 0.85 * k)
  }
}

function cantoneiras(ctx: Ctx, { p, geo: { w, h } }: QuadroFx, { primaria }: Fase, k: number) {
  const esc = escalaDe(w)
  const braco = 22 * esc
  opacidade(ctx, (0.8 + 0.2 * p.fala) * k)
  for (const sx of LADOS) {
    for (const sy of LADOS) {
      const x = sx > 0 ? RECUO_PX : w - RECUO_PX
      const y = sy > 0 ? RECUO_PX : h - RECUO_PX
      ctx.beginPath()
      // The stroke stops 6 px short of the corner on both sides and cuts straight across, which
      // gives the bracket its bevel.
      ctx.moveTo(x, y + sy * braco)
      ctx.lineTo(x, y + sy * CHANFRO_PX)
      ctx.lineTo(x + sx * CHANFRO_PX, y)
      ctx.lineTo(x + sx * braco, y)
      riscar(ctx, rgba(primaria, 1), 2.2 * esc)
    }
  }
}

/** The cover as a circuit board with pulses on its traces, and brackets in the card's corners. */
export const cenaHudCapa: Cena<Overclock> = () => {
  // Made once for each scene, outside the frame function: inside it, the wrapper and the clock
  // would start afresh on every frame.
  const trilhasDe = lembrar(rotear)
  const relogio = criarRelogio()

  return (ctx, f) => {
    const k = clamp01(f.p.hud)
    if (k <= 0) return
    const pulso = relogio(f, 1 + 0.8 * f.p.fala)
    const fase = faseDe(FASES, f)
    const { w, capa } = f.geo
    naZona(ctx, f, MOLDURA_PX, () => {
      // The lining has to come before additive blending is switched on, since added light can't
      // darken what lies under it.
      forrar(ctx, f, fase, { ate: [w, 1.2 * capa], claroEm: 0.6, alfa: 0.92 * k })
      aditivo(ctx)
      grade(ctx, f.geo, fase, k)
      inundar(ctx, f, fase, k)
      desenharTrilhas(ctx, f, trilhasDe(f.semente.aleatorio, w, capa), pulso, fase, k)
      cantoneiras(ctx, f, fase, k)
    })
  }
}
