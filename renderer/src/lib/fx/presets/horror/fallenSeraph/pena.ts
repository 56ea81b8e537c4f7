// A feather, and the fire that eats it from the tip.
import {
  aditivo,
  brilho,
  chance,
  desenharBrilho,
  em,
  encher,
  envelhecer,
  normal,
  opacidade,
  type Passageiro,
  polar,
  rnd,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'

/** Begins a path with a feather along +x. */
export function pena(ctx: Ctx, len: number, larg: number): void {
  ctx.beginPath()
  ctx.moveTo(0, 0)
  ctx.quadraticCurveTo(0.35 * len, -larg, 0.8 * len, -0.55 * larg)
  ctx.quadraticCurveTo(0.97 * len, -0.2 * larg, len, 0)
  ctx.quadraticCurveTo(0.9 * len, 0.45 * larg, 0.55 * len, 0.6 * larg)
  ctx.quadraticCurveTo(0.2 * len, 0.5 * larg, 0, 0)
}

export interface Solta {
  /** Its root. */
  x: number
  y: number
  rot: number
  /** What is left of it. */
  len: number
}

const pontaDe = ({ x, y, rot, len }: Solta) => polar(x, y, len, rot)

export const TINTA = { inteira: '#ece6ff', tostada: '#b8a4e8' }

export function desenharSolta(ctx: Ctx, { x, y, rot, len }: Solta, tinta: string, alfa: number): void {
  em(ctx, x, y, rot, () => {
    normal(ctx)
    opacidade(ctx, alfa)
    pena(ctx, len, 3.2)
    encher(ctx, tinta)
  })
}

interface Brasa extends Passageiro {
  x: number
  y: number
  vx: number
  vy: number
  r: number
}

/** The violet fire of one layer: points that glow, and the embers that they shed. */
export function criarFogo() {
  const [violeta, branco] = [brilho([196, 128, 255]), brilho([252, 247, 255], 0.2)]
  const brasas: Brasa[] = []

  function luzir(ctx: Ctx, x: number, y: number, raio: number, alfa: number) {
    aditivo(ctx)
    desenharBrilho(ctx, violeta, x, y, raio, alfa)
    desenharBrilho(ctx, branco, x, y, Math.min(2.2, 0.3 * raio), 1.15 * alfa)
  }

  return {
    luzir,
    soltarBrasa(x: number, y: number) {
      brasas.push({ x, y, vx: rnd(-8, 8), vy: -rnd(14, 34), vida: 0, dura: rnd(0.7, 1.6), r: rnd(0.8, 1.8) })
    },
    /** A loose feather's tip, which sheds a small ember with that probability. */
    queimar(ctx: Ctx, solta: Solta, raio: number, alfa: number, probabilidade: number) {
      const [x, y] = pontaDe(solta)
      luzir(ctx, x, y, raio, alfa)
      if (!chance(probabilidade)) return
      brasas.push({ x, y, vx: rnd(-6, 6), vy: -rnd(10, 28), vida: 0, dura: rnd(0.5, 1.1), r: rnd(0.6, 1.3) })
    },
    desenharBrasas(ctx: Ctx, dt: number) {
      aditivo(ctx)
      envelhecer(brasas, dt, (brasa, k) => {
        brasa.x += brasa.vx * dt
        brasa.y += brasa.vy * dt
        desenharBrilho(ctx, violeta, brasa.x, brasa.y, 3.5 * brasa.r, 0.8 * (1 - k))
      })
    },
  }
}
