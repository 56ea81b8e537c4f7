// Snow settles on the blocks and the avatar; now and then an icicle drips.
import { type Contato, type Corpo, fisica, type Soltar } from '../../../fisica.ts'
import {
  aditivo,
  brilho,
  clamp01,
  desenharBrilho,
  elipse,
  emissor,
  normal,
  opacidade,
  pick,
  rnd,
  TAU,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { css, em255 } from '../kit.ts'
import { corDe, type P } from './fases.ts'
import { listaPingentes } from './pingentes.ts'

/**
 * `tipo` tells the two apart: a flake keeps its own sway phase, a drop whether it has burst
 * already.
 */
type Agua = { tipo: 'floco'; fase: number } | { tipo: 'gota'; espatifou: boolean }

const FLOCO = { tipo: 'floco', peso: 0.26, amortece: 1.4, quica: 0.02, atrito: 0.95, derrete: 0.5 } as const
const GOTA = { tipo: 'gota', espatifou: false, vy: 30, r: 1.6, quica: 0.1, atrito: 0.2, dura: 1.6, derrete: 3 } as const
const GOTICULA = { tipo: 'gota', espatifou: true, r: 0.8, quica: 0.2, dura: 0.5, derrete: 4 } as const
/**
 * Compared with the contact's `v`, whereas the two limits below are held against the body's own
 * linear velocity; the scales differ.
 */
const ESPATIFA_PX_S = 60
const BALANCA_M_S = 0.15
const POUSADO_M_S = 0.2

const quedaDe = ({ corpo }: Corpo) => Math.abs(corpo.getLinearVelocity().y)

function soltarFloco({ geo: { w, capa } }: QuadroFx, soltar: Soltar<Agua>) {
  const partida = { x: rnd(6, w - 6), y: rnd(-6, capa / 2), vx: rnd(-8, 8), vy: rnd(10, 30) }
  soltar({ ...FLOCO, ...partida, r: rnd(1.4, 2.8), dura: rnd(16, 26), fase: rnd(0, TAU) })
}

function balancar(corpos: readonly Corpo<Agua>[], { t }: QuadroFx) {
  for (const floco of corpos) {
    // A flake that hardly falls gets no push, so settled snow lies still instead of creeping
    // sideways.
    if (floco.tipo !== 'floco' || quedaDe(floco) < BALANCA_M_S) continue
    // Multiplied by the mass, so large and small flakes sway with the same acceleration.
    floco.corpo.applyForceToCenter({ x: 0.06 * Math.sin(1.6 * t + floco.fase) * floco.corpo.getMass(), y: 0 })
  }
}

function espatifar({ corpo: gota, v }: Contato<Agua>, _f: QuadroFx, soltar: Soltar<Agua>) {
  // Droplets are born with `espatifou` set and turn back here; without that each splash would
  // breed four more.
  if (gota.tipo !== 'gota' || gota.espatifou || v < ESPATIFA_PX_S) return
  gota.espatifou = true
  gota.saindo = true
  for (let i = 0; i < 4; i++) {
    soltar({ ...GOTICULA, x: gota.x + rnd(-1, 1), y: gota.y - 2, vx: rnd(-60, 60), vy: rnd(-90, -40) })
  }
}

function desenhar(ctx: Ctx, corpos: readonly Corpo<Agua>[], f: QuadroFx) {
  const gelo = corDe(f, 'gelo')
  const agua = css(gelo)
  const halo = brilho(em255(gelo), 0.35)
  for (const corpo of corpos) {
    const { x, y, r } = corpo
    // Fades in until `idade` reaches a third, and out once `vida` drops below 1.
    const vida = clamp01(corpo.vida) * clamp01(3 * corpo.idade) * f.p.intensidade
    if (corpo.tipo === 'gota') {
      opacidade(ctx, 0.8 * vida)
      elipse(ctx, agua, x, y, r, 1.5 * r)
      continue
    }
    // A settled flake is only drawn wider; its body keeps its radius.
    const raio = quedaDe(corpo) < POUSADO_M_S ? 1.35 * r : r
    aditivo(ctx)
    desenharBrilho(ctx, halo, x, y, 3.2 * raio, 0.35 * vida)
    normal(ctx)
    opacidade(ctx, 0.92 * vida)
    elipse(ctx, '#f4faff', x, y, raio)
  }
}

export function neve(): Cena<P> {
  const nevar = emissor()
  let acGota = 0
  return fisica<P, Agua>({
    max: 90,
    mouse: 16,
    limiarBater: Number.POSITIVE_INFINITY,
    passo: 1 / 60,
    antesDoPasso: balancar,
    aoBater: espatifar,
    desenhar,
    nascer(f, soltar) {
      const { p, dt } = f
      if (p.neve <= 0) return
      // Full speech halves the snowfall, from a rate of 9 to 4.5.
      nevar(9 * dt * p.neve * (1 - 0.5 * p.fala), () => soltarFloco(f, soltar))
      // With the icicles full grown, a drop comes due after about 2.9 units of `dt`.
      acGota += 0.35 * dt * p.pingentes
      const pingente = acGota >= 1 && pick(listaPingentes(f))
      // The count is not reset here, so when no icicle was picked the next frame tries again.
      if (!pingente) return
      acGota = 0
      // An icicle of 6 px or less lets nothing fall, yet it has used up the turn.
      if (pingente.len > 6) soltar({ ...GOTA, x: pingente.x, y: pingente.y + pingente.len + 2 })
    },
  })
}
