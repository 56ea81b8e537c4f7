/*
 * Spawns, ages and draws the drifting particles of one strip, inside a closure that owns their
 * list. Per frame the emitter is given the expected number of births first, then the list is
 * walked and a species' mover both advances and paints what is still alive. Positions are in row
 * pixels, speeds in pixels per second and lives in seconds, so motion depends on `dt` and not on
 * the frame rate.
 */
import { transmitindo } from '../ambiente.ts'
import type { Lista } from '../ficha.ts'
import { em, emissor, encher, normal, opacidade, rnd, TAU, viver } from '../kit/index.ts'
import type { Ctx } from '../tipos.ts'
import { type Faixa, luz, pena } from './faixa.ts'

interface Nascida {
  x: number
  y: number
  vx: number
  vy: number
  vida: number
  /** A radius; a feather's length. */
  tam: number
}

interface Particula extends Nascida {
  idade: number
  fase: number
}

interface Especie {
  porSegundo: number
  nascer: (f: Faixa) => Nascida
  /** `k` is how much of its life has passed; `false` ends it early. */
  mover: (ctx: Ctx, p: Particula, k: number, f: Faixa) => unknown
}

/**
 * Scales the birth rate while `transmitindo()` holds: 14 embers a second become 5.6. Particles
 * already alive are not touched.
 */
const ENQUANTO_TRANSMITE = 0.4

const pairar: Especie['mover'] = (ctx, p, k, { dt, cor }) => {
  p.x += p.vx * dt
  p.y += p.vy * dt
  luz(ctx, cor, p.x, p.y, 3.2 * p.tam, 0.8 * Math.sin(Math.PI * k))
}

/**
 * `pairar` has to run first: it updates the position, so the pale core lands in the middle of the
 * glow just drawn.
 */
const arder: Especie['mover'] = (ctx, p, k, f) => {
  pairar(ctx, p, k, f)
  luz(ctx, f.palido, p.x, p.y, p.tam, 0.8 * Math.sin(Math.PI * k))
}

/**
 * Pulls towards a sink at (w - 24, cy), at 30 px/s when born and up to 290 at the end of its life,
 * with a constant 40 px/s sideways that bends the path into a spiral. Within 6 px it ends early.
 */
const serSugada: Especie['mover'] = (ctx, p, k, { w, cy, dt, palido }) => {
  const [dx, dy] = [w - 24 - p.x, cy - p.y]
  const d = Math.hypot(dx, dy) || 1
  if (d < 6) return false
  const puxao = 30 + 260 * k * k
  p.x += ((dx * puxao - dy * 40) / d) * dt
  p.y += ((dy * puxao + dx * 40) / d) * dt
  return luz(ctx, palido, p.x, p.y, 3 * p.tam, 0.8 * Math.min(1, 4 * k))
}

/**
 * `opacidade` gets `v` multiplied in by hand here, whereas `luz` takes the strip's fade from the
 * context's alpha.
 */
const planar: Especie['mover'] = (ctx, p, k, { dt, v }) => {
  p.x += (p.vx + 10 * Math.sin(3 * p.idade + p.fase)) * dt
  p.y += p.vy * dt
  em(ctx, p.x, p.y, p.fase + 2 * p.idade, () => {
    normal(ctx)
    opacidade(ctx, v * (1 - k) * 0.85)
    pena(ctx, p.tam, 1.8)
    encher(ctx, '#efeaff')
  })
}

const ESPECIES: Record<NonNullable<Lista['particula']>, Especie> = {
  brasa: {
    porSegundo: 14,
    nascer: ({ w, h }) => ({
      x: rnd(0, w),
      y: h + 2,
      vx: rnd(-4, 4),
      vy: -rnd(14, 30),
      vida: rnd(0.9, 1.8),
      tam: rnd(0.8, 1.8),
    }),
    mover: arder,
  },
  alma: {
    porSegundo: 9,
    // The speeds are zero because `serSugada` works out its velocity anew from the distance to the
    // sink and doesn't read them.
    nascer: ({ w, h }) => ({ x: rnd(40, 0.7 * w), y: rnd(4, h - 4), vx: 0, vy: 0, vida: rnd(1.2, 2), tam: rnd(1, 2) }),
    mover: serSugada,
  },
  poeira: {
    porSegundo: 8,
    nascer: ({ w, h }) => ({
      x: rnd(0, w),
      y: rnd(0, h),
      vx: rnd(-3, 3),
      vy: -rnd(1, 5),
      vida: rnd(1.6, 3),
      tam: rnd(0.6, 1.3),
    }),
    mover: pairar,
  },
  pena: {
    porSegundo: 3,
    nascer: ({ w }) => ({
      x: rnd(10, w - 10),
      y: -6,
      vx: rnd(-6, 6),
      vy: rnd(8, 16),
      vida: rnd(1.8, 2.6),
      tam: rnd(5, 8),
    }),
    mover: planar,
  },
  faisca: {
    porSegundo: 10,
    nascer: ({ w, h }) => ({
      x: rnd(0, w),
      y: rnd(0, h),
      vx: rnd(-40, 40),
      vy: rnd(-30, 10),
      vida: rnd(0.25, 0.5),
      tam: rnd(0.6, 1.2),
    }),
    mover: arder,
  },
}

/** Answers what gives birth to, moves and draws one kind of particle. */
export function criarParticulas(tipo: keyof typeof ESPECIES): (ctx: Ctx, f: Faixa) => void {
  const { porSegundo, nascer, mover } = ESPECIES[tipo]
  const particulas: Particula[] = []
  const emitir = emissor()
  return (ctx, f) => {
    const taxa = porSegundo * (transmitindo() ? ENQUANTO_TRANSMITE : 1) * f.v
    emitir(taxa * f.dt, () => particulas.push({ ...nascer(f), idade: 0, fase: rnd(0, TAU) }))
    viver(particulas, (p) => {
      p.idade += f.dt
      // A living particle passes on whatever its mover returns, which is normally undefined, so
      // only an explicit `false` may count as death.
      return p.idade <= p.vida && mover(ctx, p, p.idade / p.vida, f)
    })
  }
}
