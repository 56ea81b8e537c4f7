/*
 * Puffs of cold mist start at the card's foot or sides and drift away from it. The scene pushes
 * new ones at a rate that follows the frost's growth, then ages and draws the whole list each
 * frame; without room outside the card it does neither.
 */
import { aditivo, brilho, desenharBrilho, emissor, envelhecer, type Passageiro, rnd } from '../../../kit/index.ts'
import type { Cena, Geo } from '../../../tipos.ts'
import { em255 } from '../kit.ts'
import { corDe, type P } from './fases.ts'

type Partida = Record<'x' | 'y' | 'vx' | 'vy', number>
type Bafo = Partida & Passageiro & { r: number }

/** From the card's foot, or from either of its sides. */
function partidaDe({ w, h }: Geo): Partida {
  const lado = Math.random()
  if (lado < 0.4) return { x: rnd(10, w - 10), y: h, vx: rnd(-4, 4), vy: rnd(6, 14) }
  const [x, rumo] = lado < 0.7 ? [0, -1] : [w, 1]
  return { x, y: rnd(20, h - 20), vx: rumo * rnd(6, 12), vy: rnd(-3, 3) }
}

/** Cold air that falls off the card, where there is room round it. */
export const vapor: Cena<P> = ({ q, fora }) => {
  const bafos: Bafo[] = []
  const soprar = emissor()
  return (ctx, f) => {
    if (!fora) return
    soprar(2.2 * q.particulas * f.dt * f.p.geada, () => {
      bafos.push({ ...partidaDe(f.geo), vida: 0, dura: rnd(2.4, 4), r: rnd(10, 22) })
    })
    const nevoa = brilho(em255(corDe(f, 'gelo')), 0.55)
    aditivo(ctx)
    // The place is worked out from the start and `vida`, so `x` and `y` are never updated. A puff
    // swells to 2.4 times `r` while the sine brings it in from nothing and back.
    envelhecer(bafos, f.dt, ({ x, y, vx, vy, vida, r }, k) => {
      desenharBrilho(ctx, nevoa, x + vx * vida, y + vy * vida, r * (1 + 1.4 * k), 0.07 * Math.sin(Math.PI * k))
    })
  }
}
