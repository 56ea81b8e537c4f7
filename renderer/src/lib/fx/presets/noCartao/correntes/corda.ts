// Where the chains lie while they are taut, and how their pieces swing and fall: points joined by links of one length.
import { type Ponto, pick, rnd, varios, viver } from '../../../kit/index.ts'
import type { Geo, Ponteiro, QuadroFx } from '../../../tipos.ts'
import { escalaMiuda } from '../escala.ts'

/** In px/s². */
export const GRAVIDADE = 1500

const INCLINACAO = 0.6
const AMORTECE = 0.988
const MAIOR_PASSO_S = 1 / 30
const PASSADAS = 6
/** Below the card, where a loose piece is given up. */
const QUEDA_PX = 320

/** `i` counts along the whole chain, and tells which way its link faces. Its velocity is its way from `px`, `py`. */
export interface No {
  x: number
  y: number
  px: number
  py: number
  i: number
  preso: boolean
}

/** -1 for what belongs to the card's left side. */
type Lado = -1 | 1

export interface Pedaco {
  pts: No[]
  lado: Lado
  /** Its first point, if it hangs from the card's edge. */
  ancora?: No
}

/** Two taut chains, each from beyond an upper side down through `C`. `L` is a link's length. */
export function montar({ h, capa }: Geo, w: number) {
  const esc = escalaMiuda(w)
  const L = 12 * esc
  const C: Ponto = [w / 2, Math.min(0.34 * h, Math.max(capa + 40 * esc, 150 * esc))]
  const [cos, sen] = [Math.cos(INCLINACAO), Math.sin(INCLINACAO)]
  const meia = (w / 2 + 60 * esc) / cos
  const n = Math.round((2 * meia) / L)
  const lados: Lado[] = [-1, 1]

  /** The chain of a side, pulled back along its own line by `recuo`. */
  const reta = (lado: Lado, recuo = 0): No[] =>
    varios(n + 1, (i) => {
      const ateOMeio = meia + recuo - i * L
      const [x, y] = [C[0] + lado * cos * ateOMeio, C[1] - sen * ateOMeio]
      return { x, y, px: x, py: y, i, preso: false }
    })

  return {
    esc,
    L,
    C,
    n,
    lados,
    reta,
    /** The points that lie just inside the card's edge, and at the crossing. */
    iBorda: Math.round((65 * esc) / cos / L),
    iMeio: Math.round(meia / L),
  }
}

export type Montagem = ReturnType<typeof montar>

function arremessar(pts: No[], vx: number, vy: number): No[] {
  for (const no of pts) {
    no.px = no.x - vx / 60
    no.py = no.y - vy / 60
  }
  return pts
}

/** Each chain breaks in three: a stub flung outward, a piece left hanging, and the far half. */
export function soltar({ lados, reta, iBorda, iMeio }: Montagem): Pedaco[] {
  return lados.flatMap((lado) => {
    const pts = reta(lado)
    const ancora = pts[iBorda]
    if (!ancora) return []
    ancora.preso = true
    return [
      { lado, pts: arremessar(pts.slice(0, iBorda), lado * 190, 60) },
      { lado, pts: arremessar(pts.slice(iBorda, iMeio + 1), -lado * 80, 0), ancora },
      { lado, pts: arremessar(pts.slice(iMeio + 1), -lado * rnd(60, 120), -rnd(60, 140)) },
    ]
  })
}

function cair(no: No, dt: number, mouse: Ponteiro, alcance: number) {
  const { x, y } = no
  no.x += (x - no.px) * AMORTECE
  no.y += (y - no.py) * AMORTECE + GRAVIDADE * dt * dt
  no.px = x
  no.py = y
  const d = Math.hypot(no.x - mouse.x, no.y - mouse.y)
  if (!mouse.dentro || d >= alcance || d <= 0.01) return
  const empurrao = (0.25 * (alcance - d)) / d
  no.x += (no.x - mouse.x) * empurrao
  no.y += (no.y - mouse.y) * empurrao
}

/** Pulls every link toward its length. Only a piece's first point is ever pinned. */
function esticar(pts: readonly No[], L: number) {
  let a: No | undefined
  for (const b of pts) {
    if (a) {
      const [dx, dy] = [b.x - a.x, b.y - a.y]
      const erro = 1 - L / (Math.sqrt(dx * dx + dy * dy) || 0.001)
      const deA = a.preso ? 0 : erro / 2
      a.x += dx * deA
      a.y += dy * deA
      b.x -= dx * (erro - deA)
      b.y -= dy * (erro - deA)
    }
    a = b
  }
}

/** Keeps a hanging piece off the card's content, and its end stirring. */
function pender({ pts, lado }: Pedaco, ancora: No, { t, p }: QuadroFx, esc: number) {
  for (const no of pts) {
    const demais = -lado * (no.x - ancora.x) - 28 * esc
    if (demais <= 0) continue
    // Only its place: the way from `px` is its velocity, and would fling the chain over the card.
    const volta = lado * 0.16 * demais
    no.x += volta
    no.px += volta
  }
  const ponta = pts.at(-1)
  // Only ever outward: the name begins right beside the left one.
  const brisa = (lado + Math.sin(1.1 * t + (lado > 0 ? 1.7 : 0))) / 2
  if (ponta && !ponta.preso) ponta.x += brisa * 0.12 * esc * (1 - 0.8 * p.mudo)
}

export function simular(pedacos: Pedaco[], f: QuadroFx, { L, esc }: Montagem): void {
  const dt = Math.min(f.dt, MAIOR_PASSO_S) / 2
  viver(pedacos, (pedaco) => {
    const { pts, ancora } = pedaco
    for (let metade = 0; metade < 2; metade++) {
      for (const no of pts) if (!no.preso) cair(no, dt, f.mouse, 26 * esc)
      for (let passada = 0; passada < PASSADAS; passada++) esticar(pts, L)
    }
    return ancora ? pender(pedaco, ancora, f, esc) : pts.some(({ y }) => y <= f.geo.h + QUEDA_PX)
  })
}

/** One point of a hanging piece jumps sideways, by up to `forca`. */
export function chacoalhar({ pts }: Pedaco, forca: number): void {
  const no = pick(pts.slice(1))
  if (no) no.x += rnd(-forca, forca)
}

/** Whips a hanging piece inward, its end the most. */
export function sacudir({ pts, lado }: Pedaco): void {
  for (const [j, no] of pts.entries()) no.px += (lado * 6 * j) / pts.length
}
