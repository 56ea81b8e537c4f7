// How the dragon moves: only its head is steered, and every link follows the one before.
import { escalaDe, type Ponto, polar, TAU, varios } from '../../../kit/index.ts'
import type { Geo, QuadroFx } from '../../../tipos.ts'

export interface Elo {
  x: number
  y: number
  ang: number
  /** On the compact card. */
  r: number
}

/** The head comes first. */
export type Espinha = readonly [Elo, ...Elo[]]

export const ELOS = 36
const PASSO_PX = 6.8
const MERGULHO_S = 1.35
/** The part of its length at which the body is thickest. */
const OMBROS = 0.12

function raioDoElo(i: number) {
  const u = i / (ELOS - 1)
  const perfil = u < OMBROS ? 0.85 + 1.2 * u : ((1 - u) / (1 - OMBROS)) ** 0.72
  return Math.max(1.4, 7.6 * perfil)
}

/** Low on the left, pointing up, with most of the body still off the card. */
export function deitarEspinha({ w, h }: Geo): Espinha {
  const passo = PASSO_PX * escalaDe(w)
  const elo = (i: number) => ({
    x: 0.18 * w - 0.6 * i * passo,
    y: 0.86 * h + 0.7 * i * passo,
    ang: -0.35 * Math.PI,
    r: raioDoElo(i),
  })
  return [elo(0), ...varios(ELOS - 1, (i) => elo(i + 1))]
}

/** A weaving climb at first; then loops round the pointer, or a figure of eight over the card. */
function alvoNoTempo({ t, mouse, geo: { w, h, capa } }: QuadroFx): Ponto {
  const esc = escalaDe(w)
  if (t < MERGULHO_S) {
    const u = t / MERGULHO_S
    return [w * (0.5 + 0.42 * Math.sin(TAU * 1.15 * u)), h * (0.88 - 0.74 * u) + 18 * esc * Math.cos(TAU * u)]
  }
  if (mouse.dentro) return [mouse.x + 34 * esc * Math.cos(3.2 * t), mouse.y + 26 * esc * Math.sin(2.6 * t)]
  const s = 0.88 * (t - 0.3)
  const topo = Math.max(20 * esc, 0.45 * capa)
  return [0.5 * w + Math.sin(s) * (0.46 * w + 10 * esc), topo + (0.5 + 0.5 * Math.sin(2 * s + 0.6)) * 0.76 * h]
}

const peloLadoCurto = (giro: number) => Math.atan2(Math.sin(giro), Math.cos(giro))

export function nadar(espinha: Espinha, f: QuadroFx, dt: number, turbo: number): void {
  const { t, p } = f
  const esc = escalaDe(f.geo.w)
  const [cabeca] = espinha
  const [x, y] = alvoNoTempo(f)
  const rumo = Math.atan2(y - cabeca.y, x - cabeca.x) + 0.24 * Math.sin(5.8 * t)
  const rapidez = Math.min(310, 125 + 2.2 * Math.hypot(x - cabeca.x, y - cabeca.y) + 70 * p.fala + 95 * turbo) * esc
  cabeca.ang += peloLadoCurto(rumo - cabeca.ang) * Math.min(1, 11 * dt)
  cabeca.x += Math.cos(cabeca.ang) * rapidez * dt
  cabeca.y += Math.sin(cabeca.ang) * rapidez * dt

  for (const [i, elo] of espinha.entries()) {
    const frente = espinha[i - 1]
    if (!frente) continue
    // Each aims a little beside the one before, so that a wave runs down the body.
    const [mx, my] = polar(frente.x, frente.y, 1.1 * esc * Math.sin(7.5 * t - 0.38 * i), frente.ang + Math.PI / 2)
    elo.ang = Math.atan2(my - elo.y, mx - elo.x)
    elo.x = mx - Math.cos(elo.ang) * PASSO_PX * esc
    elo.y = my - Math.sin(elo.ang) * PASSO_PX * esc
  }
}
