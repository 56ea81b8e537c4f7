/*
 * Draws the moon, then simulates drops that fall from the card's bottom edge to a floor 70 px
 * below and turn into short splashes. Drops and splashes live in two lists that last as long as
 * the scene; a drop that passes the floor leaves the first and adds an entry to the second.
 */
import {
  criarGatilho,
  elipse,
  emissor,
  envelhecer,
  opacidade,
  type Passageiro,
  rnd,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { SANGUE } from './cores.ts'
import { xNaBeira } from './frente.ts'
import { desenharLua } from './lua.ts'
import type { P } from './params.ts'

/** Under the card, and still within the outside slot. */
const CHAO_PX = 70

/**
 * Five beads on a half circle from pi to two pi, which is the upper half because y grows
 * downwards. They spread and fade as k goes to 1.
 */
function desenharCoroa(ctx: Ctx, x: number, chao: number, k: number) {
  opacidade(ctx, 0.8 * (1 - k))
  for (let i = 0; i < 5; i++) {
    const rumo = Math.PI * (1 + i / 4)
    elipse(ctx, SANGUE, x + 9 * k * Math.cos(rumo), chao + 6 * k * Math.sin(rumo), 1.2 * (1 - 0.5 * k))
  }
}

/** The moon, and drops that leave the card's bottom corners and splash on a floor below it. */
export const fora: Cena<P> = ({ q }) => {
  const gotas: { x: number; y: number; vy: number; espera: number }[] = []
  const coroas: (Passageiro & { x: number })[] = []
  const jorrou = criarGatilho(0)
  const emitir = emissor()

  return (ctx, f) => {
    const { dt, p } = f
    const { w, h } = f.geo
    desenharLua(ctx, f)
    const soltar = (vy: number, espera = 0) => gotas.push({ x: xNaBeira(w), y: h, vy, espera })
    if (p.topo > 0.99) emitir(0.35 * (1 - p.mudo) * q.particulas * dt, () => soltar(rnd(10, 30)))
    if (jorrou(p.jorro)) for (let i = 0; i < 3; i++) soltar(rnd(40, 80), rnd(0.8, 1.6))

    const chao = h + CHAO_PX
    opacidade(ctx, 0.95)
    viver(gotas, (gota) => {
      // A waiting drop is kept but neither moved nor drawn, which staggers the three drops of the
      // gush.
      gota.espera -= dt
      if (gota.espera > 0) return true
      gota.vy += 420 * dt
      gota.y += gota.vy * dt
      if (gota.y > chao) coroas.push({ x: gota.x, vida: 0, dura: 0.35 })
      else elipse(ctx, SANGUE, gota.x, gota.y, 1.8, 2.4 + Math.min(4, gota.vy / 90))
      return gota.y <= chao
    })
    envelhecer(coroas, dt, ({ x }, k) => desenharCoroa(ctx, x, chao, k))
  }
}
