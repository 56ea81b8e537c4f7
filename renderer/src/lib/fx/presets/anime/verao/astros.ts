// What shines in the sky, and what crosses it.
import {
  aditivo,
  BRANCO,
  brilho,
  caminhoElipse,
  caminhoPor,
  chance,
  degradeLinear,
  degradeRadial,
  desenharBrilho,
  elipse,
  em,
  escalaDe,
  normal,
  opacidade,
  type Ponto,
  polar,
  poligono,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import type { Fase } from './fases.ts'

const CADENTE_S = 0.7

// biome-ignore format: a row of colours, red outermost
const ARCO_IRIS: readonly Rgb[] = [[255, 80, 80], [255, 170, 60], [255, 240, 90], [90, 220, 120], [80, 170, 255], [150, 110, 255]]

/** The lens's ghosts, by their place on the line from the sun through the cover's centre. */
const REFLEXOS = [
  { u: 0.45, r: 9, alfa: 0.1 },
  { u: 0.75, r: 4, alfa: 0.16 },
  { u: 1.2, r: 14, alfa: 0.07 },
  { u: 1.5, r: 6, alfa: 0.12 },
]
const REFLEXO_AZUL: Rgb = [160, 220, 255]

/**
 * In px on the cover. The disc, the lens's ghosts and the wash of light in ceu.ts all take it from
 * here, which keeps them in line.
 */
export const lugarDoAstro = ({ w, capa }: Geo, { astro }: Fase): Ponto => [w * astro.x, capa * astro.y]

export function desenharAstro(ctx: Ctx, geo: Geo, fase: Fase, k: number): void {
  const { cor, halo, lua } = fase.astro
  const [x, y] = lugarDoAstro(geo, fase)
  const r = geo.capa * fase.astro.r
  em(ctx, x, y, 0, () => {
    aditivo(ctx)
    desenharBrilho(ctx, brilho(halo, 0.12), 0, 0, 6 * r, 0.55 * k)
    desenharBrilho(ctx, brilho(cor, 0.4), 0, 0, 2.2 * r, 0.8 * k)
    normal(ctx)
    // Bites a crescent out of the disc: under the even-odd rule the circle within the square
    // counts as outside, so nothing is painted there. At `r` 20 the bite has a radius of 17.6 and
    // its centre 8.4 to the right and 4.4 up. The glows come before it, or the clip would cut them
    // too.
    if (lua) {
      caminhoElipse(ctx, 0.42 * r, -0.22 * r, 0.88 * r)
      ctx.rect(-2 * r, -2 * r, 4 * r, 4 * r)
      ctx.clip('evenodd')
    }
    elipse(ctx, rgb(cor), 0, 0, r)
  })
}

export function desenharArcoIris(ctx: Ctx, { w, capa }: Geo): void {
  const esc = escalaDe(w)
  for (const [i, cor] of ARCO_IRIS.entries()) {
    ctx.beginPath()
    // The centre lies below the cover and the top of the arc at 0.3 of its height. Bands are 3.1
    // apart but 3.2 wide, so no gap shows between them. `arc` throws on a negative radius, hence
    // the floor of 0.
    ctx.arc(0.42 * w, 1.25 * capa, Math.max(0, 0.95 * capa - 3.1 * esc * i), 1.08 * Math.PI, 1.92 * Math.PI)
    riscar(ctx, rgb(cor, 0.2), 3.2 * esc)
  }
}

export function desenharReflexos(ctx: Ctx, { t, geo }: QuadroFx, fase: Fase): void {
  const [solX, solY] = lugarDoAstro(geo, fase)
  const brilha = 0.85 + 0.15 * Math.sin(0.7 * t)
  for (const [i, { u, r, alfa }] of REFLEXOS.entries()) {
    // The cover's centre is reached at `u` 1/1.3, about 0.77, and larger values lie beyond it.
    // With `w` 300 and the sun at 240, `u` 0.45 gives 187.35.
    const x = solX + (geo.w / 2 - solX) * 1.3 * u
    const y = solY + (geo.capa / 2 - solY) * 1.3 * u
    const hexagono = varios(6, (j) => polar(x, y, r * escalaDe(geo.w), 0.3 + (j * TAU) / 6))
    poligono(ctx, rgb(i % 2 ? fase.astro.halo : REFLEXO_AZUL, alfa * brilha), hexagono)
  }
}

/** The Milky Way, the stars and now and then a shooting one, for additive blending. */
export function criarNoite(w: number, capa: number) {
  const esc = escalaDe(w)
  const estrelas = varios(70, () => ({ x: rnd(0, w), y: rnd(0, 0.85 * capa), r: rnd(0.3, 1.1), fase: rnd(0, TAU) }))
  let cadente: { x: number; y: number; u: number } | null = null

  function cair(ctx: Ctx, dt: number) {
    // One at a time, after a wait of about 8 s on average.
    if (!cadente && chance(0.12 * dt)) cadente = { x: rnd(0.3 * w, w), y: rnd(0, 0.3 * capa), u: 0 }
    if (!cadente) return
    // Held at 1, where the sine below comes to 0: it is brightest half way and has faded out by
    // the time it is dropped.
    cadente.u = Math.min(1, cadente.u + dt / CADENTE_S)
    const { x, y, u } = cadente
    const cabeca: Ponto = [x - 0.45 * w * u, y + 0.3 * capa * u]
    const cauda: Ponto = [cabeca[0] + 34 * esc, cabeca[1] - 22 * esc]
    caminhoPor(ctx, [cabeca, cauda])
    riscar(
      ctx,
      degradeLinear(ctx, cabeca, cauda, [0, rgb(BRANCO, 0.9 * Math.sin(Math.PI * u))], [1, rgb(BRANCO, 0)]),
      1.2,
    )
    if (u >= 1) cadente = null
  }

  return (ctx: Ctx, { t, dt, reduzido }: QuadroFx, k: number) => {
    em(ctx, 0.45 * w, 0.5 * capa, -0.5, () => {
      // Makes the unit circle a tilted band, 1.4 covers long and 0.6 of the height thick.
      ctx.scale(0.7 * w, 0.3 * capa)
      elipse(ctx, degradeRadial(ctx, [0, 0], 1, [0, 'rgba(170,170,255,0.2)'], [1, 'rgba(120,140,255,0)']), 0, 0, 1)
    })
    ctx.fillStyle = '#eef2ff'
    for (const { x, y, r, fase } of estrelas) {
      opacidade(ctx, k * (0.35 + 0.65 * Math.abs(Math.sin(1.3 * t + fase))))
      ctx.fillRect(x, y, 1.4 * r, 1.4 * r)
    }
    // The last star has left its own opacity behind.
    opacidade(ctx, k)
    if (!reduzido) cair(ctx, dt)
  }
}

/** An aeroplane far up, which crosses from the right and draws its contrail. */
export function criarAviao() {
  let aviao: { x: number; y: number } | null = null
  let espera = 4

  return (ctx: Ctx, { dt, geo: { w, capa } }: QuadroFx) => {
    if (!aviao) {
      espera -= dt
      if (espera > 0) return
      aviao = { x: w + 10, y: capa * rnd(0.08, 0.2) }
    }
    const esc = escalaDe(w)
    aviao.x -= 9 * esc * dt
    aviao.y += 0.6 * esc * dt
    const { x, y } = aviao
    // The trail grows with the way flown until it reaches its cap. With `w` 300 it is 20 long at
    // the start, 130 at `x` 200, and 210 from `x` 120 on.
    const rastro = Math.min(w + 30 - x, 0.7 * w)
    const vapor = (alfa: number) =>
      degradeLinear(ctx, [x, 0], [x + rastro, 0], [0, rgb(BRANCO, 0.75 * alfa)], [1, rgb(BRANCO, 0)])
    ctx.lineCap = 'round'
    // The plane sinks 0.6 for every 9 forward, about 0.067, so a slope of 0.07 lays the trail
    // along its path.
    caminhoPor(ctx, [
      [x, y],
      [x + rastro, y - 0.07 * rastro],
    ])
    riscar(ctx, vapor(0.25 * 0.7), 3.2 * esc)
    riscar(ctx, vapor(0.7), 1.1 * esc)
    retangulo(ctx, '#fff', x - 1, y - 0.6, 2.4, 1.2)
    // It is kept until the far end of its trail, too, is 20 px past the left edge.
    if (x >= -rastro - 20) return
    aviao = null
    espera = rnd(9, 16)
  }
}
