/*
 * Draws the embers as glows on a 2D canvas. Each frame the emitter asks for new ones at a rate set
 * by the fire, a start is picked on a panel's top or on the card's border, and the living ones are
 * then moved, faded and drawn. The list of embers belongs to one scene and lasts between its
 * frames.
 */
import {
  aditivo,
  blocosDe,
  brilho,
  chance,
  desenharBrilho,
  emissor,
  envelhecer,
  type Passageiro,
  pick,
  pontoNaBorda,
  rnd,
  type Sprite,
} from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Cena, Geo, QuadroFx } from '../../../tipos.ts'
import type { P } from './params.ts'

interface Brasa extends Passageiro {
  x: number
  y: number
  vx: number
  vy: number
  r: number
  spr: Sprite
  fase: number
}

type Partida = Omit<Brasa, 'vida' | 'spr' | 'fase'>

const doBloco = ({ x, y, w }: Bloco): Partida => ({
  x: x + rnd(4, w - 4),
  y: y - rnd(0, 4),
  vx: rnd(-6, 6),
  vy: -rnd(16, 40),
  dura: rnd(0.5, 1.2),
  r: rnd(1, 2.4),
})

/** Mostly from the upper half; few of those under the card are born at all. */
function daBorda({ w, h }: Geo): Partida | null {
  // The range runs past the outline's end and `% 1` wraps it round, so 1.05 becomes 0.05. The
  // other 45 % may start anywhere.
  const [x, y, nx, ny] = pontoNaBorda(w, h, chance(0.55) ? rnd(0.62, 1.13) % 1 : Math.random())
  if (ny > 0.5 && chance(0.7)) return null
  return {
    x: x + nx * rnd(0, 6),
    y: y + ny * rnd(0, 6),
    vx: nx * rnd(4, 16) + rnd(-8, 8),
    vy: -rnd(22, 60),
    dura: rnd(0.9, 2.2),
    r: rnd(1.2, 3.4),
  }
}

function partida(f: QuadroFx<P>): Partida | null {
  // Panels wait until `chama` passes 0.8. Narrow ones are left out, and whenever no panel is
  // chosen the ember starts from the border.
  const bloco = f.p.chama > 0.8 && chance(0.35) && pick(blocosDe(f).filter(({ w }) => w > 30))
  return bloco ? doBloco(bloco) : daBorda(f.geo)
}

/** Embers that leave the border and the tops of the panels, swaying and ever faster. */
export const brasas: Cena<P> = ({ q }) => {
  const sprites = [brilho([190, 120, 255], 0.25), brilho([246, 236, 255], 0.2), brilho([130, 40, 230])] as const
  const acesas: Brasa[] = []
  const emitir = emissor()

  return (ctx, f) => {
    const { dt, p } = f
    // Scaled by `dt`, so the rate is per second: at full `particulas`, `chama` 1 and no `fala`, 26
    // at rest and 246 at the height of the flare. A start that comes back null still uses up its
    // turn.
    emitir((26 + 40 * p.fala + 220 * p.clarao) * q.particulas * p.chama * dt, () => {
      const nova = partida(f)
      if (nova) acesas.push({ ...nova, vida: 0, spr: pick(sprites), fase: rnd(0, 6) })
    })
    aditivo(ctx)
    envelhecer(acesas, dt, (brasa, k) => {
      brasa.vx += Math.sin(5 * brasa.vida + brasa.fase) * 30 * dt
      brasa.x += brasa.vx * dt
      brasa.y += brasa.vy * dt
      brasa.vy -= 10 * dt
      // Rises over the first 15 % of life and falls over the rest; both parts meet at 1 when `k`
      // is 0.15, which gives the peak of 0.95.
      const alfa = 0.95 * Math.min(k / 0.15, (1 - k) / 0.85)
      desenharBrilho(ctx, brasa.spr, brasa.x, brasa.y, 3.2 * brasa.r * (1 - 0.5 * k), alfa)
    })
  }
}
