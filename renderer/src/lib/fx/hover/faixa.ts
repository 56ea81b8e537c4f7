import type { Rgb } from '../kit/cores.ts'
import { desenharBrilho, type Sprite } from '../kit/sprites.ts'
import type { Ctx } from '../tipos.ts'

/** One frame of the strip behind a member's row, whose corner is 0, 0. */
export interface Faixa {
  w: number
  h: number
  cy: number
  /** Seconds since this effect began to be shown. */
  t: number
  dt: number
  /** How far it has entered. */
  e: number
  /** How visible it is. The context's alpha starts as this. */
  v: number
  /** Dark, middle and light. */
  c0: Rgb
  c1: Rgb
  c2: Rgb
  /** A glow in the light colour, and a pale one. */
  cor: Sprite
  palido: Sprite
}

/** Draws an effect's signature; blending starts additive, and all state is restored afterwards. */
export type Vinheta = (ctx: Ctx, f: Faixa) => void

/** A glow that fades with the strip. */
export const luz = (ctx: Ctx, spr: Sprite, x: number, y: number, raio: number, alfa: number): void =>
  desenharBrilho(ctx, spr, x, y, raio, alfa * ctx.globalAlpha)

/** Begins a feather's path, from the origin along x. */
export function pena(ctx: Ctx, comprimento: number, largura: number): void {
  ctx.beginPath()
  ctx.moveTo(0, 0)
  ctx.quadraticCurveTo(0.4 * comprimento, -largura, comprimento, 0)
  ctx.quadraticCurveTo(0.4 * comprimento, largura, 0, 0)
}

export const CANTO_DA_LINHA = 8

/** Clips to the row, for what reaches its ends and would show at its round corners. */
export function dentroDaLinha(ctx: Ctx, { w, h }: Pick<Faixa, 'w' | 'h'>): void {
  ctx.beginPath()
  ctx.roundRect(0, 0, w, h, CANTO_DA_LINHA)
  ctx.clip()
}
