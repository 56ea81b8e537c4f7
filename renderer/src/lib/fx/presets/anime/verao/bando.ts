// The sparrows' lives: they fly in, perch and fidget, flee the pointer, and circle together when the flock rises.
import { chance, criarVelocimetro, escalaDe, mover, type Ponto, polar, rnd, TAU } from '../../../kit/index.ts'
import type { Geo, QuadroFx } from '../../../tipos.ts'
import { type Linha, noFio, postes } from './rua.ts'

export interface Pardal {
  poleiro: Ponto
  x: number
  y: number
  vx: number
  vy: number
  estado: 'fora' | 'chegando' | 'pousado' | 'fugindo'
  /** Seconds until it heads for its perch. */
  espera: number
  asa: number
  /** How far its head is turned. */
  olha: number
  /** It faces left or right. */
  dir: -1 | 1
  pulo: number
  /** Seconds until it fidgets. */
  proxOlhar: number
  /** Its place on the flock's circle; null when it flees alone. */
  giro: number | null
}

// biome-ignore format: a row of pairs
const POLEIROS: readonly (readonly [Linha, u: number])[] = [[0, 0.2], [0, 0.5], [1, 0.3], [1, 0.66], [2, 0.45], [0, 0.74]]

/** A pointer faster than this, in px/s, scares from further off. */
const MAO_EM_MOVIMENTO = 60

export function novoBando(geo: Pick<Geo, 'w' | 'capa'>, estado: 'fora' | 'pousado'): Pardal[] {
  const { fios } = postes(geo)
  return POLEIROS.map(([linha, u], i) => {
    const poleiro = noFio(fios[linha], u)
    const [x, y] = poleiro
    return {
      poleiro,
      x,
      y,
      vx: 0,
      vy: 0,
      estado,
      espera: 0.05 + 0.12 * i,
      asa: rnd(0, TAU),
      olha: 0,
      dir: -1,
      pulo: 0,
      proxOlhar: rnd(0.5, 3),
      giro: null,
    }
  })
}

function esperar(pardal: Pardal, { dt, geo }: QuadroFx) {
  pardal.espera -= dt
  if (pardal.espera > 0) return
  pardal.estado = 'chegando'
  pardal.x = geo.w + rnd(30, 80)
  pardal.y = rnd(-50, 0.2 * geo.capa)
}

function chegar(pardal: Pardal, { dt, geo }: QuadroFx) {
  const [x, y] = pardal.poleiro
  const [dx, dy] = [x - pardal.x, y - pardal.y]
  const falta = Math.hypot(dx, dy)
  if (falta < 1.5) {
    pardal.estado = 'pousado'
    return void Object.assign(pardal, { x, y, pulo: 2.2 })
  }
  const passo = (Math.min(260 * escalaDe(geo.w), 3.2 * falta + 30) * dt) / falta
  pardal.x += dx * passo
  pardal.y += dy * passo
  pardal.dir = dx < 0 ? -1 : 1
  pardal.asa += (falta > 30 ? 26 : 12) * dt
}

function inquietar(pardal: Pardal, dt: number) {
  pardal.pulo = Math.max(0, pardal.pulo - 14 * dt)
  pardal.proxOlhar -= dt
  if (pardal.proxOlhar > 0) return
  pardal.proxOlhar = rnd(0.6, 3.2)
  pardal.olha = rnd(-0.6, 0.6)
  if (chance(0.5)) pardal.dir = pardal.dir === 1 ? -1 : 1
  if (chance(0.25)) pardal.pulo = 2.6
}

function levantarVoo(pardal: Pardal, { mouse, geo }: QuadroFx, emBando: boolean) {
  const esc = escalaDe(geo.w)
  pardal.estado = 'fugindo'
  pardal.vx = (mouse.dentro && mouse.x > pardal.x ? -1 : 1) * rnd(90, 170) * esc
  pardal.vy = -rnd(110, 180) * esc
  pardal.espera = emBando ? rnd(2.4, 3.4) : rnd(4, 8)
  pardal.giro = emBando ? rnd(0, TAU) : null
}

function fugir(pardal: Pardal, { dt, geo: { w, capa } }: QuadroFx) {
  if (pardal.giro === null) pardal.vy -= 40 * escalaDe(w) * dt
  else {
    pardal.giro += 2.4 * dt
    const [cos, sen] = polar(0, 0, 1, pardal.giro)
    pardal.vx = 0.96 * (pardal.vx + 3 * (w * (0.5 + 0.62 * cos) - pardal.x) * dt)
    pardal.vy = 0.96 * (pardal.vy + 3 * (capa * (0.25 + 0.7 * sen) - pardal.y) * dt)
  }
  mover(pardal, dt)
  pardal.dir = pardal.vx < 0 ? -1 : 1
  pardal.asa += 30 * dt
  pardal.espera -= dt
  if (pardal.espera > 0) return
  pardal.estado = 'chegando'
  // One that fled alone is far away by now, and comes back on the side it left by.
  if (pardal.giro === null) Object.assign(pardal, { x: pardal.vx < 0 ? -60 : w + 60, y: rnd(-60, 0) })
}

/** Answers what moves the sparrows on by a step; at a `revoada` all that are perched take off. */
export function criarInstinto(): (bando: readonly Pardal[], f: QuadroFx, revoada: boolean) => void {
  const medirPonteiro = criarVelocimetro()
  let vel = 0

  return (bando, f, revoada) => {
    const { mouse } = f
    const agora = medirPonteiro(f)
    if (agora) vel = 0.7 * vel + 0.3 * Math.hypot(...agora)
    if (!mouse.dentro) vel *= 0.8
    const perto = (vel > MAO_EM_MOVIMENTO ? 64 : 30) * escalaDe(f.geo.w)

    for (const pardal of bando) {
      if (pardal.estado === 'fora') esperar(pardal, f)
      else if (pardal.estado === 'chegando') chegar(pardal, f)
      else if (pardal.estado === 'fugindo') fugir(pardal, f)
      else if (revoada || (mouse.dentro && Math.hypot(mouse.x - pardal.x, mouse.y - pardal.y + 5) < perto)) {
        levantarVoo(pardal, f, revoada)
      } else inquietar(pardal, f.dt)
    }
  }
}
