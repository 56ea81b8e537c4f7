// Bubbles rise through the card, slide off the blocks' undersides and pop on the cover.
import { type Corpo, fisica } from '../../../fisica.ts'
import {
  aditivo,
  brilho,
  caminhoElipse,
  clamp01,
  desenharBrilho,
  elipse,
  emissor,
  faseDe,
  opacidade,
  type Ponto,
  riscar,
  rnd,
  TAU,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { css, doAvatar, em255 } from '../kit.ts'
import { FASES, type P } from './fases.ts'

interface Bolha {
  /** Of its sway. */
  fase: number
}

const BOLHA = { densidade: 0.4, quica: 0.25, atrito: 0.02, amortece: 2.2, dura: 14, derrete: 3 }
const TENTATIVAS = 4
const PRESA_M_S = 0.3
const ESCAPE_M_S2 = 5

/** Between the blocks if there is room, or else below the card. */
function nascedouro({ w, h, capa, blocos }: Geo, r: number): Ponto {
  // The random test comes before each try, so at least one bubble in ten starts below the card
  // even when there is plenty of room.
  for (let vez = 0; vez < TENTATIVAS && Math.random() < 0.9; vez++) {
    const x = rnd(10, w - 10)
    const y = rnd(capa + 20, h - 10)
    // Each block is grown by the bubble's radius, so a bubble is not born overlapping one.
    if (blocos.every((b) => x < b.x - r || x > b.x + b.w + r || y < b.y - r || y > b.y + b.h + r)) return [x, y]
  }
  // Gravity is negative in this scene, so a bubble born under the card rises into it.
  return [rnd(10, w - 10), h + rnd(2, 20)]
}

/** Towards the nearer end of the block that holds it down, if one does. */
function escapeDe({ x, y, r, corpo }: Corpo, { blocos }: Geo): number {
  // A bubble that still moves up or down at 0.3 m/s or more is not held, which also spares the
  // search through the blocks.
  if (Math.abs(corpo.getLinearVelocity().y) >= PRESA_M_S) return 0
  // Held means close under a block: from 2 px above its lower edge to three radii below it.
  const teto = blocos.find((b) => x > b.x - 2 && x < b.x + b.w + 2 && y > b.y + b.h - 2 && y < b.y + b.h + 3 * r)
  if (!teto) return 0
  // Under a block at x = 20 and 200 wide, a bubble at 90 is left of the middle, 120, and is pushed
  // left.
  return x < teto.x + teto.w / 2 ? -ESCAPE_M_S2 : ESCAPE_M_S2
}

function boiar(corpos: readonly Corpo<Bolha>[], { t, geo }: QuadroFx) {
  for (const bolha of corpos) {
    const lado = 0.04 * Math.sin(2.1 * t + bolha.fase) + escapeDe(bolha, geo)
    // The sideways value is an acceleration. Times the mass it gives the force that moves large
    // and small bubbles alike.
    bolha.corpo.applyForceToCenter({ x: lado * bolha.corpo.getMass(), y: 0 })
    // Once in the upper 80% of the cover, above 120 on a cover 150 high, the bubble starts to
    // leave, and melts at 7 instead of 3.
    if (bolha.y < 0.8 * geo.capa) Object.assign(bolha, { saindo: true, derrete: 7 })
  }
}

function desenhar(ctx: Ctx, corpos: readonly Corpo[], f: QuadroFx) {
  const luz = doAvatar(f)?.acento.rgb ?? faseDe(FASES, f).luz
  const halo = brilho(em255(luz), 0.25)
  const pele = css(luz)
  aditivo(ctx)
  for (const { x, y, r, vida, idade } of corpos) {
    // A new bubble fades in over its first half second.
    const alfa = clamp01(vida) * clamp01(2 * idade) * f.p.intensidade
    // It swells as it pops.
    const raio = r * (1 + 0.8 * (1 - clamp01(vida)))
    desenharBrilho(ctx, halo, x, y, 2.6 * raio, 0.18 * alfa * (1 + f.p.nivel))
    opacidade(ctx, 0.75 * alfa)
    caminhoElipse(ctx, x, y, raio)
    riscar(ctx, pele, 0.8)
    opacidade(ctx, 0.8 * alfa)
    elipse(ctx, '#fff', x - 0.35 * raio, y - 0.4 * raio, Math.max(0.5, 0.22 * raio))
  }
}

export function bolhas(): Cena<P> {
  const borbulhar = emissor()
  return fisica<P, Bolha>({
    gravidade: -260,
    passo: 1 / 60,
    max: 46,
    limiarBater: Number.POSITIVE_INFINITY,
    antesDoPasso: boiar,
    desenhar,
    nascer({ p, dt, geo }, soltar) {
      // No bubbles until the ink has spread over a good part of the card.
      if (p.flor < 0.6) return
      // Bubbles per second, times dt: 2.2 in silence and 9.2 when both voice values are 1.
      borbulhar(dt * (2.2 + 3 * p.fala + 4 * p.nivel), () => {
        const r = rnd(1.4, 3.6)
        const [x, y] = nascedouro(geo, r)
        soltar({ ...BOLHA, x, y, r, vy: -rnd(10, 30), peso: 0.6 + 0.15 * r, fase: rnd(0, TAU) })
      })
    },
  })
}
