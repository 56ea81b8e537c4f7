/*
 * Throws one burst of glowing shards from the avatar's rim and leaves their flight to `fisica`.
 * `nascer` waits for the trigger on `explosao` and then releases them all in one frame; `desenhar`
 * paints each as a coloured halo with a smaller white heart.
 */
import { fisica } from '../../../fisica.ts'
import {
  aditivo,
  brilho,
  clamp01,
  criarGatilho,
  desenharBrilho,
  pick,
  polar,
  rnd,
  type Sprite,
} from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import type { P } from './params.ts'

/** What sparks and shards glow with. */
export const luzes = () => ({
  carmim: brilho([240, 40, 80]),
  violeta: brilho([190, 110, 255]),
  branco: brilho([255, 240, 250], 0.25),
})

const CACO = { quica: 0.45, atrito: 0.2, amortece: 0.6, derrete: 1.8, forcaBater: 0.7 }

/** The lower half of the avatar's rim bursts into shards, which bounce down the card. */
export function estilhacos(): Cena<P> {
  const explodiu = criarGatilho(0)
  const { carmim, violeta, branco } = luzes()
  return fisica<P, { spr: Sprite }>({
    gravidade: 520,
    max: 60,
    mouse: 0,
    limiarBater: 150,
    colide: ['painel', 'botao', 'chip', 'nome'],
    nascer({ p, q, geo: { av } }, soltar) {
      if (!explodiu(p.explosao)) return
      for (let faltam = Math.round(48 * q.particulas); faltam > 0; faltam--) {
        // Canvas y grows downwards, so 0 to PI is the lower half; the 0.3 lets the burst reach a
        // little above the middle on both sides.
        const rumo = rnd(-0.3, Math.PI + 0.3)
        const [x, y] = polar(av.x, av.y, av.r + 3, rumo)
        // The centre at -60 adds an upward push to each shard's speed.
        const [vx, vy] = polar(0, -60, rnd(140, 420), rumo)
        soltar({ ...CACO, x, y, vx, vy, r: rnd(1, 2.2), dura: rnd(1.4, 2.6), spr: pick([carmim, violeta, branco]) })
      }
    },
    desenhar(ctx, cacos) {
      aditivo(ctx)
      for (const { x, y, r, vida, spr } of cacos) {
        desenharBrilho(ctx, spr, x, y, 3.2 * r, 0.95 * clamp01(vida))
        desenharBrilho(ctx, branco, x, y, 1.1 * r, 0.7 * clamp01(vida))
      }
    },
  })
}
