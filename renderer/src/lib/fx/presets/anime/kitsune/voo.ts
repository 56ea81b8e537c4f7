// How the fox fires fly: each hangs on a damped spring from a point that the scene chooses anew at every step.
import {
  criarVelocimetro,
  escalaDe,
  falaDe,
  limitar,
  naVolta,
  type Ponto,
  polar,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Geo, QuadroFx } from '../../../tipos.ts'

export interface Fogo {
  /** Its place among the seven. */
  i: number
  x: number
  y: number
  vx: number
  vy: number
  /** Where it wanders to, and the seconds until it chooses again. */
  alvo: Ponto
  troca: number
  /** Of its flicker. */
  fase: number
  /** On the scale of the intro's `fogos`. */
  nasce: number
  r: number
}

const FOGOS = 7
const CURIOSOS = 3
// The pointer's speeds, in px/s.
const MAO_PARADA = 70
const MAO_BRUSCA = 380
const PACIENCIA_S = 0.35
/** How far beyond the card a fire may go. */
const MAIOR_FUGA = 70

/** Over the cover, or beside the card. */
function sortearAlvo({ w, h, capa }: Geo): Ponto {
  const sorte = Math.random()
  if (sorte < 0.5) return [rnd(0.3 * w, w - 10), rnd(8, capa - 10)]
  const afastado = rnd(14, 60) * escalaDe(w)
  return [sorte < 0.75 ? -afastado : w + afastado, rnd(10, 0.85 * h)]
}

/** They come out of the tunnel's end. */
export const novosFogos = (geo: Geo): Fogo[] =>
  varios(FOGOS, (i) => ({
    i,
    x: 0.66 * geo.w + rnd(-3, 3),
    y: 0.5 * geo.capa - 4,
    vx: 0,
    vy: 0,
    alvo: sortearAlvo(geo),
    troca: rnd(1, 4),
    fase: rnd(0, TAU),
    nasce: 0.08 + 0.07 * i,
    r: rnd(5.2, 7.2),
  }))

/** How far the moment's race round the card has come; 0 while there is none. */
export const corridaDe = (f: QuadroFx): number => f.p.momentoK['kitsune'] ?? 0

/** What draws a fire, and how stiffly: the race, the speaker, the resting pointer, or else its own whim. */
function atracaoDe(fogo: Fogo, f: QuadroFx, curioso: boolean): [alvo: Ponto, rigidez: number] {
  const { t, geo, mouse } = f
  const { i } = fogo
  const esc = escalaDe(geo.w)
  const corrida = corridaDe(f)
  if (corrida > 0) {
    const { w, h } = geo
    const voltas = 1.15 * corrida - 0.025 * i + 1
    return [naVolta({ x: 0, y: 0, w, h }, voltas * 2 * (w + h), 14 * esc), 14]
  }
  if (falaDe(f) > 0.25) {
    const [x, y] = polar(0, 0, geo.av.r + 16 * esc + 3 * Math.sin(3 * t + i), 1.7 * t + (TAU * i) / FOGOS)
    return [[geo.av.x + x, geo.av.y + 0.86 * y], 6]
  }
  if (curioso) {
    const [x, y] = polar(0, 0, esc, 0.9 * t + 2.1 * i)
    return [[mouse.x + 24 * x, mouse.y + 16 * y - 6], 3]
  }
  fogo.troca -= f.dt
  if (fogo.troca <= 0) Object.assign(fogo, { alvo: sortearAlvo(geo), troca: rnd(2.5, 6) })
  return [fogo.alvo, 2.2]
}

/** Answers what moves the fires that are alight on by a step. */
export function criarVoo(): (acesos: readonly Fogo[], f: QuadroFx) => void {
  const medirPonteiro = criarVelocimetro()
  let vel = 0
  let parado = 0

  return (acesos, f) => {
    const { t, dt, geo, mouse } = f
    const agora = medirPonteiro(f)
    if (agora) vel = 0.75 * vel + 0.25 * Math.hypot(...agora)
    if (!mouse.dentro) vel = 0
    parado = mouse.dentro && vel < MAO_PARADA ? parado + dt : 0
    const daMao = ({ x, y }: Fogo) => Math.hypot(x - mouse.x, y - mouse.y)
    const curiosos = parado > PACIENCIA_S ? acesos.toSorted((a, b) => daMao(a) - daMao(b)).slice(0, CURIOSOS) : []

    for (const fogo of acesos) {
      const [[x, y], rigidez] = atracaoDe(fogo, f, curiosos.includes(fogo))
      if (vel > MAO_BRUSCA && daMao(fogo) < 90 * escalaDe(geo.w)) {
        const susto = (900 * dt) / (daMao(fogo) || 1)
        fogo.vx += (fogo.x - mouse.x) * susto
        fogo.vy += (fogo.y - mouse.y) * susto
        fogo.alvo = sortearAlvo(geo)
      }
      fogo.vx += ((x - fogo.x) * rigidez - 2.4 * fogo.vx + 20 * Math.sin(1.3 * t + 4 * fogo.i)) * dt
      fogo.vy += ((y - fogo.y) * rigidez - 2.4 * fogo.vy + 20 * Math.cos(1.7 * t + 2 * fogo.i) - 6) * dt
      // The race is faster the taller the card, and would swing them out of sight.
      fogo.x = limitar(fogo.x + fogo.vx * dt, -MAIOR_FUGA, geo.w + MAIOR_FUGA)
      fogo.y = limitar(fogo.y + fogo.vy * dt, -MAIOR_FUGA, geo.h + MAIOR_FUGA)
    }
  }
}
