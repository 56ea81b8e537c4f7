// What a drop leaves where it bursts: a fan of streaks, a pool on the panel's edge, and a trickle down its side.
import type { Contato } from '../../../fisica.ts'
import {
  aproximar,
  elipse,
  encher,
  envelhecer,
  opacidade,
  type Passageiro,
  pick,
  polar,
  rnd,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'
import { PINGO } from './cores.ts'
import { traco } from './traco.ts'

/**
 * What the pools, threads and streaks share: a place, beside the age that envelhecer keeps.
 */
interface Mancha extends Passageiro {
  x: number
  y: number
}

interface Poca extends Mancha {
  painel: HTMLElement
  /** Half its width, and what that spreads to. */
  larg: number
  alvo: number
  fase: number
}

/** A thread whose length eases to `alvo`, at the rate `pressa`. */
interface Fio extends Mancha {
  len: number
  alvo: number
  pressa: number
  larg: number
}

const SECAGEM_S = 11
/** From this near to a panel's side, blood runs over it. */
const BEIRA_PX = 14

function desenharPoca(ctx: Ctx, { x, y, larg, fase }: Poca, k: number) {
  ctx.beginPath()
  ctx.moveTo(x - larg, y + 0.6)
  // The outline is a parabola 3.2 px high with a small ripple, sampled every 2 px. At half the
  // half-width it still stands 2.4 px high. A pool of zero width skips the loop, so larg never
  // divides as zero.
  for (let dx = -larg; dx < larg; dx += 2) {
    ctx.lineTo(x + dx, y - 3.2 * (1 - (dx / larg) ** 2) - 0.45 * Math.sin(0.7 * (x + dx) + fase))
  }
  ctx.lineTo(x + larg, y + 0.6)
  const alfa = 0.92 * (1 - k)
  // Falls from 1 to 0 over the first 35% of the drying, about 3.9 s of 11. Until then the pool is
  // bright and has a highlight.
  const fresca = 1 - k / 0.35
  opacidade(ctx, alfa)
  encher(ctx, fresca > 0 ? PINGO.base : PINGO.sombra)
  if (fresca <= 0) return
  opacidade(ctx, 0.7 * alfa * fresca)
  traco(ctx, PINGO.luz, 0.7, x - 0.5 * larg, y - 1.6, x + 0.15 * larg, y - 1.9)
}

function desenharFio(ctx: Ctx, { x, y, len, larg }: Fio, k: number) {
  opacidade(ctx, 0.9 * (1 - k))
  traco(ctx, k > 0.4 ? PINGO.sombra : PINGO.base, larg, x, y, x, y + len)
  elipse(ctx, PINGO.base, x, y + len, 0.75 * larg, 1.1 * larg)
}

/**
 * Holds the marks, which outlive the drops that made them. The two drawing methods also age their
 * lists by dt, so each must run once a frame.
 */
export function criarManchas() {
  const pocas: Poca[] = []
  const fios: Fio[] = []
  const riscos: (Mancha & { vx: number; vy: number })[] = []

  return {
    /** The neck of a drop that has let go snaps back. */
    recolher(x: number, y: number, len: number, larg: number) {
      fios.push({ x, y, len, larg, alvo: 0, pressa: 9, vida: 0, dura: 0.5 })
    },
    estourar({ x, y: yDaGota, corpo: { r }, bloco }: Contato) {
      // On a panel the marks sit on its top edge, wherever the drop's centre was at the contact.
      const y = bloco.el ? bloco.y : yDaGota
      for (let faltam = pick([3, 4, 5]); faltam > 0; faltam--) {
        // Straight up, give or take 1.25 radians, so each streak starts upwards, even the
        // flattest.
        const [vx, vy] = polar(0, 0, rnd(70, 170), -TAU / 4 + rnd(-1.25, 1.25))
        riscos.push({ x, y: y - 0.5, vx, vy, vida: 0, dura: rnd(0.25, 0.45) })
      }
      // Without an element there is no surface to stain, so the streaks are all it leaves.
      if (!bloco.el) return
      const nova = { vida: 0, dura: SECAGEM_S }
      pocas.push({ ...nova, x, y, painel: bloco.el, larg: 0, alvo: r * rnd(6, 10), fase: rnd(0, TAU) })
      // The left side is tried first, so a panel narrow enough for both to match gets its thread
      // there.
      const lado = [bloco.x, bloco.x + bloco.w].find((lado) => Math.abs(x - lado) < BEIRA_PX)
      if (lado === undefined) return
      const alvo = rnd(14, Math.min(48, bloco.h))
      fios.push({ ...nova, x: lado, y: y + 0.5 * bloco.r, len: 0, alvo, pressa: 1.6, larg: 0.55 * r })
    },
    desenharPocasEFios(ctx: Ctx, dt: number) {
      // Pools go at once when their panel leaves the page. Threads hold no panel and fade in their
      // own time.
      viver(pocas, ({ painel }) => painel.isConnected)
      envelhecer(pocas, dt, (poca, k) => {
        poca.larg = aproximar(poca.larg, poca.alvo, dt, 7)
        desenharPoca(ctx, poca, k)
      })
      envelhecer(fios, dt, (fio, k) => {
        fio.len = aproximar(fio.len, fio.alvo, dt, fio.pressa)
        desenharFio(ctx, fio, k)
      })
    },
    desenharRiscos(ctx: Ctx, dt: number) {
      envelhecer(riscos, dt, (risco, k) => {
        const { x, y } = risco
        risco.vy += 900 * dt
        risco.x += risco.vx * dt
        risco.y += risco.vy * dt
        opacidade(ctx, 0.9 * (1 - k))
        // x and y are from before the move, so the stroke covers the frame's travel plus a tail of
        // 0.012 s of velocity, and fast streaks look longer.
        traco(ctx, PINGO.base, 1.1, x - 0.012 * risco.vx, y - 0.012 * risco.vy, risco.x, risco.y)
      })
    },
  }
}
