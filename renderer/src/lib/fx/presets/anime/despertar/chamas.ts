// The tongues of flame that rise from the avatar's rim.
import { chance, criarVigia, emissor, escalaDe, polar, rgb, rnd, TAU, varios, viver } from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import type { Fase } from './fases.ts'

/**
 * No tongue lives longer than 0.6 seconds, so at strength 1 about 90 are alive at most; the cap
 * matters only from a strength of about 1.9.
 */
const MAX_LINGUAS = 170
const LINGUAS_POR_S = 150
const LINGUAS_PARADAS = 40

function novaLingua(av: Geo['av'], esc: number, forca: number, vida: number) {
  // Most rise from the upper side, and those from its very top are the longest.
  const angulo = -TAU / 4 + rnd(-1, 1) * Math.PI * (chance(0.7) ? 0.62 : 1)
  const [x, y] = polar(av.x, av.y, av.r + 1, angulo)
  // The sine is below -0.6 within about 53 degrees of straight up; those tongues get 1.3 of the
  // length, the others 0.85.
  const len = rnd(18, 46) * esc * (0.7 + 0.5 * forca) * (Math.sin(angulo) < -0.6 ? 1.3 : 0.85)
  return {
    x,
    y,
    dx: 0.25 * Math.cos(angulo),
    vento: rnd(-0.08, 0.08),
    len,
    larg: rnd(3.5, 7.5) * esc,
    vida,
    dura: rnd(0.32, 0.6),
    fase: rnd(0, TAU),
  }
}

type Lingua = ReturnType<typeof novaLingua>

interface Camada {
  comprimento: number
  largura: number
  alfa: number
}

const DE_FORA: Camada = { comprimento: 1, largura: 1, alfa: 0.42 }
/**
 * The same tongue drawn again, shorter, narrower and less transparent, as its hot core.
 */
const DE_DENTRO: Camada = { comprimento: 0.55, largura: 0.45, alfa: 0.75 }

function desenharLingua(ctx: Ctx, lingua: Lingua, camada: Camada, t: number, k: number) {
  const { x, y } = lingua
  const u = lingua.vida / lingua.dura
  // Peaks at 43% of the life and is back at zero by about 87%; the test below then skips the
  // tongue for the rest.
  const altura = lingua.len * Math.sin(Math.PI * Math.min(1, 1.15 * u)) * camada.comprimento
  if (altura < 1) return
  const meia = lingua.larg * (1 - 0.4 * u) * camada.largura
  // Sideways drift grows with height, so the tip leans and sways while the base stays on the rim.
  const desvio = altura * (lingua.dx + lingua.vento + 0.12 * Math.sin(9 * t + lingua.fase))
  ctx.globalAlpha = camada.alfa * k * (1 - 0.5 * u)
  ctx.beginPath()
  ctx.moveTo(x - meia, y)
  ctx.quadraticCurveTo(x - 0.8 * meia + 0.4 * desvio, y - 0.5 * altura, x + desvio, y - altura)
  ctx.quadraticCurveTo(x + 0.8 * meia + 0.5 * desvio, y - 0.45 * altura, x + meia, y)
  ctx.fill()
}

/** For additive blending. In reduced motion one set of them stands still. */
export function criarChamas() {
  let linguas: Lingua[] = []
  const soltar = emissor()
  const mudou = criarVigia()
  return (ctx: Ctx, { t, dt, geo: { w, av }, reduzido }: QuadroFx, k: number, forca: number, fase: Fase) => {
    const esc = escalaDe(w)
    if (!reduzido) {
      soltar(
        LINGUAS_POR_S * forca * dt,
        () => linguas.length < MAX_LINGUAS && linguas.push(novaLingua(av, esc, forca, 0)),
      )
    } else if (mudou(av.x, av.y, av.r)) linguas = varios(LINGUAS_PARADAS, () => novaLingua(av, esc, forca, rnd(0, 0.5)))

    // One pass for each colour, so the fill changes only twice a frame, and the cores lie over all
    // the outer flames.
    ctx.fillStyle = rgb(fase.fora)
    for (const lingua of linguas) desenharLingua(ctx, lingua, DE_FORA, t, k)
    ctx.fillStyle = rgb(fase.dentro)
    for (const lingua of linguas) desenharLingua(ctx, lingua, DE_DENTRO, t, k)
    // Without ageing in reduced motion, a tongue that passes this test once stays until the avatar
    // moves or changes size.
    viver(linguas, (lingua) => {
      if (!reduzido) lingua.vida += dt
      return lingua.vida < lingua.dura
    })
  }
}
