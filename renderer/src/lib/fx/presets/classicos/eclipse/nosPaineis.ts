// Small bats come to hang under the panels; the pointer, the owner's silence or a panel that moves sends them off.
import { mover, pick, rnd, segueNoLugar, TAU, viver } from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Cena, QuadroFx } from '../../../tipos.ts'
import { paineisDe } from '../paineis.ts'
import { type Morcego, morcegoPendurado, morcegoVoando } from './morcegos.ts'

const MAIS_PENDURADOS = 3
const MENOR_POLEIRO = 60
const RAIO_DO_SUSTO = 44
const FUGA_S = 2.4

interface Pendurado {
  /** Its panel, as measured when it came. */
  b: Bloco
  x: number
  s: number
  /** Its arrival, from 0 to 1. */
  chega: number
  fase: number
}

/**
 * The pointer counts only while it hovers, and only within 44 units of the point given; silence
 * scares every bat wherever it hangs.
 */
const assusta = ({ p }: QuadroFx, x: number, y: number) =>
  p.mudo > 0.5 || (p.hover > 0.3 && Math.hypot(p.mx - x, p.my - y) < RAIO_DO_SUSTO)

/**
 * The first call only yields the scene; the lists and the timer are made when that scene is
 * started, so each run has its own bats.
 */
export const eclipseNosPaineis = (): Cena => () => {
  const pendurados: Pendurado[] = []
  const voando: (Morcego & { alfa: number })[] = []
  let proximo = 1.3

  function chegar(f: QuadroFx) {
    const b = pick(paineisDe(f).filter(({ w }) => w > MENOR_POLEIRO))
    // With no panel wide enough the timer stays below zero, so the search repeats in the next
    // frame.
    if (!b) return
    proximo = rnd(2.5, 5)
    // The 14 units kept at either end leave at least 32 to choose from, since the panel is wider
    // than 60.
    pendurados.push({ b, x: b.x + rnd(14, b.w - 14), s: rnd(4.2, 5.6), chega: 0, fase: rnd(0, TAU) })
  }

  return (ctx, f) => {
    const { dt, t } = f
    proximo -= dt
    // The timer runs on while all three places are taken, so a place that frees up later may be
    // filled at once.
    if (proximo <= 0 && pendurados.length < MAIS_PENDURADOS) chegar(f)

    viver(pendurados, (morcego) => {
      const { b, x, s, fase } = morcego
      // A panel that has left the page takes its bat with it, with no flight.
      if (!b.el.isConnected) return false
      const y = b.y + b.h
      morcego.chega = Math.min(1, morcego.chega + 2 * dt)
      const fica = segueNoLugar(f, b) && !assusta(f, x, y + s)
      // The drawing call returns nothing, which keeps the bat in the list; only an explicit false
      // removes it.
      if (fica) return morcegoPendurado(ctx, x, y, s * morcego.chega, 1.6 * t + fase, morcego.chega)
      // It flees toward the nearer side: at x = 50 on a card 300 wide, to the left.
      const vx = (x < f.geo.w / 2 ? -1 : 1) * rnd(90, 150)
      voando.push({ x, y: y + s, vx, vy: -rnd(60, 110), s: 1.4 * s, fase: rnd(0, TAU), alfa: 1, vida: 0 })
      return false
    })
    viver(voando, (morcego) => {
      morcego.vida += dt
      morcego.alfa = 1 - morcego.vida / FUGA_S
      mover(morcego, dt, 80 * Math.sin(6 * morcego.vida + morcego.fase) - 20)
      morcegoVoando(ctx, morcego, t)
      return morcego.alfa > 0
    })
  }
}
