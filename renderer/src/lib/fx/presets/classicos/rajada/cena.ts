// A crosshair locks on the avatar, five shots hole the cover round it, and their casings bounce along the card's foot.
import {
  aditivo,
  brilho,
  chance,
  desenharBrilho,
  envelhecer,
  mover,
  normal,
  type Ponto,
  polar,
  rnd,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import type { Particula } from '../legado.ts'
import { capsula, furo, marcaDeAcerto, mira, tracante } from './figuras.ts'
import { ABERTURA, clarao, faiscasEm, fogo, riscarFaisca, VOO_S } from './tiro.ts'

/**
 * This covers a shot's whole life, flight and flash; the flash gets what the flight time leaves.
 */
const TIRO_S = 0.2
/** A target to the right of this is shot from the left. */
const MEIO = 134
/** How far outside the card a bullet comes from. */
const LONGE = 30
/** The holes, on the cover and clear of texts: a direction from the avatar, in half turns, and a distance in its radii. */
const GRUPO = [
  [-0.22, 2.5],
  [-0.4, 2.1],
  [-0.1, 1.8],
  [-0.52, 1.6],
  [-0.3, 1.5],
] as const

type Lugar = (typeof GRUPO)[number]

const QUIQUES = 3
const DEITADA_S = 0.6

/**
 * The target is fixed when the shot is fired, while the hole is stored as a place relative to the
 * avatar. A stray bullet has no such place and leaves no hole.
 */
interface Tiro {
  origem: Ponto
  alvo: Ponto
  comeco: number
  /** That of the hole that it makes. */
  furo?: Lugar | undefined
  acertou: boolean
}

/**
 * The stop time is absent while the casing moves; once set, it ends the physics and starts the
 * fade.
 */
interface Capsula extends Record<'x' | 'y' | 'vx' | 'vy' | 'giro' | 'gira' | 'quiques', number> {
  parouEm?: number
}

type Nuvem = Particula & { r: number }

/** A hole keeps its place beside the avatar, which moves when the card opens in full. A miniature's cover is low. */
function noGrupo({ av }: Geo, [rumo, raios]: Lugar): Ponto {
  // Negative directions point up, since y grows downward. For the first place, -0.22 half turns at
  // 2.5 radii is about 1.93 radii right and 1.59 up.
  const [x, y] = polar(av.x, av.y, raios * av.r, rumo * Math.PI)
  return [x, Math.max(14, y)]
}

function cair(solta: Capsula, dt: number, t: number, chao: number) {
  mover(solta, dt, 900)
  solta.giro += solta.gira * dt
  if (solta.y <= chao) return
  // Back on the floor first, or the casing could count another bounce in the next frame. Each
  // bounce keeps 38% of the fall speed, 55% of the drift and half the spin.
  solta.y = chao
  solta.vy *= -0.38
  solta.vx *= 0.55
  solta.gira *= 0.5
  if (++solta.quiques < QUIQUES) return
  solta.parouEm = t
  // The third bounce snaps the angle to an odd number of quarter turns: 7 rad is 2.23 half turns,
  // rounds to 2, and becomes 2.5π, or 7.85.
  solta.giro = (Math.round(solta.giro / Math.PI) + 0.5) * Math.PI
}

export const cenaDaRajada: Cena = ({ tremer }) => {
  const cinza = brilho([150, 145, 150], 0.1)
  // The queue is read from its head alone, so the opening times must ascend, or a late one would
  // hold back those behind it.
  const porVir = GRUPO.map((lugar, i) => ({ lugar, em: ABERTURA[i] ?? 0 }))
  const furos: { lugar: Lugar; feito: number }[] = []
  const tiros: Tiro[] = []
  const faiscas: Particula[] = []
  const poeira: Nuvem[] = []
  const fumaca: Nuvem[] = []
  const capsulas: Capsula[] = []
  let balaPerdida = 5.5

  function atirar({ w }: Geo, alvo: Ponto, comeco: number, furo?: Lugar) {
    // The bullet comes from the side farther from its target, and its casing drops in on that same
    // side and flies inward.
    const daEsquerda = alvo[0] > MEIO
    const origem: Ponto = [daEsquerda ? -LONGE : w + LONGE, alvo[1] + rnd(-90, 40)]
    tiros.push({ origem, alvo, comeco, furo, acertou: false })
    capsulas.push({
      x: daEsquerda ? 18 : w - 54,
      y: rnd(20, 50),
      vx: (daEsquerda ? 1 : -1) * rnd(40, 110),
      vy: -rnd(90, 170),
      giro: rnd(0, TAU),
      gira: rnd(-18, 18),
      quiques: 0,
    })
  }

  function acertar(tiro: Tiro, t: number) {
    const [x, y] = tiro.alvo
    // Marking the hit keeps later frames of the flash from adding another hole, more sparks and
    // another shake.
    tiro.acertou = true
    if (tiro.furo) furos.push({ lugar: tiro.furo, feito: t })
    faiscas.push(...faiscasEm(x, y, { quantas: 16, velocidade: [90, 280], salto: 60, dura: [0.25, 0.55] }))
    for (let i = 0; i < 5; i++) {
      poeira.push({
        x: x + rnd(-4, 4),
        y: y + rnd(-4, 4),
        vx: rnd(-20, 20),
        vy: rnd(-30, 5),
        r: rnd(4, 8),
        vida: 0,
        dura: rnd(0.6, 1.1),
      })
    }
    tremer(3.2)
  }

  function furosFumegando(ctx: Ctx, { dt, t, geo }: QuadroFx) {
    for (const { lugar, feito } of furos) {
      // The place is worked out anew in each frame, so the holes follow the avatar when the layout
      // changes.
      const [x, y] = noGrupo(geo, lugar)
      furo(ctx, x, y, t - feito)
      // Scaled by the frame time, this gives each hole about 2.2 puffs a second at any frame rate.
      if (!chance(2.2 * dt)) continue
      fumaca.push({ x, y, vx: rnd(-6, 6), vy: -rnd(10, 22), r: rnd(3, 5), vida: 0, dura: rnd(2, 3.2) })
    }
    envelhecer(fumaca, dt, (nuvem, k) => {
      mover(nuvem, dt)
      // The sway depends on height as well as time, so puffs at different heights drift apart and
      // the smoke curls.
      nuvem.x += 6 * Math.sin(2 * t + 0.05 * nuvem.y) * dt
      desenharBrilho(ctx, cinza, nuvem.x, nuvem.y, nuvem.r + 16 * k, 0.22 * Math.sin(Math.PI * k))
    })
    envelhecer(poeira, dt, (nuvem, k) => {
      mover(nuvem, dt)
      desenharBrilho(ctx, cinza, nuvem.x, nuvem.y, nuvem.r + 20 * k, 0.5 * (1 - k))
    })
  }

  function seguirTiro(ctx: Ctx, tiro: Tiro, t: number) {
    const passou = t - tiro.comeco
    // A shot whose start lies ahead waits in the list; after its full life it leaves.
    if (passou < 0) return true
    if (passou > TIRO_S) return false
    if (passou < VOO_S) return tracante(ctx, tiro.origem, tiro.alvo, passou / VOO_S)
    if (!tiro.acertou) acertar(tiro, t)
    const k = (passou - VOO_S) / (TIRO_S - VOO_S)
    desenharBrilho(ctx, clarao(), ...tiro.alvo, 34 * (1 - 0.6 * k), 1 - k)
    desenharBrilho(ctx, fogo(), ...tiro.alvo, 18, 0.9 * (1 - k))
    if (tiro.furo && k < 0.7) marcaDeAcerto(ctx, tiro.alvo, 1 - k / 0.7)
    return true
  }

  return (ctx, f) => {
    const { dt, t, geo } = f
    const { w, h } = geo
    // The loop drains the queue, so several shots that fell due during one long frame are all
    // handled in it.
    for (; porVir[0] && t >= porVir[0].em; porVir.shift()) {
      const { lugar, em } = porVir[0]
      // A restart finds the holes made.
      if (t - em > TIRO_S) furos.push({ lugar, feito: em })
      else atirar(geo, noGrupo(geo, lugar), em, lugar)
    }
    if (t > balaPerdida) {
      balaPerdida = t + rnd(4, 7.5)
      // Stray bullets strike near the top or bottom edge, within 22 units of it, and pass no place
      // for a hole.
      atirar(geo, [rnd(0.2, 0.8) * w, chance(0.5) ? rnd(6, 22) : h - rnd(6, 20)], t)
    }

    // Holes and smoke lie under the crosshair; tracers, flashes and sparks then add their light,
    // and normal blending has to return before the dark casings are drawn.
    furosFumegando(ctx, f)
    mira(ctx, t, geo.av)
    aditivo(ctx)
    viver(tiros, (tiro) => seguirTiro(ctx, tiro, t))
    envelhecer(faiscas, dt, (faisca, k) => {
      mover(faisca, dt, 520)
      riscarFaisca(ctx, faisca, k < 0.4 ? '#fff5c8' : '#ff9632', 1.3, 0.025)
    })
    normal(ctx)
    viver(capsulas, (solta) => {
      if (solta.parouEm === undefined) cair(solta, dt, t, h - 6)
      // A moving casing has 2 here. Once stopped, it stays at 1 or more for 0.6 s, then falls to 0
      // at 1.2 s and is dropped.
      const alfa = 2 - (t - (solta.parouEm ?? t)) / DEITADA_S
      capsula(ctx, solta.x, solta.y, solta.giro, alfa)
      return alfa > 0
    })
  }
}
