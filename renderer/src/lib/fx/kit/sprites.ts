import type { Ctx } from '../tipos.ts'
import { type Rgb, rgba } from './cores.ts'
import { degradeRadial, retangulo } from './pincel.ts'

export type Sprite = HTMLCanvasElement

const INVISIVEL = 0.003

/** Kept for the page's life: keys must come from a small set. */
const sprites = new Map<string, Sprite>()

/** A square picture, painted the first time that its key is asked for. */
export function sprite(chave: string, tam: number, pintar: (ctx: Ctx, tam: number) => void): Sprite {
  const guardado = sprites.get(chave)
  if (guardado) return guardado
  const tela = Object.assign(document.createElement('canvas'), { width: tam, height: tam })
  const ctx = tela.getContext('2d')
  if (ctx) pintar(ctx, tam)
  sprites.set(chave, tela)
  return tela
}

/** A glow, for additive blending; `nucleo` is the part of its radius that is bright. */
export const brilho = (cor: Rgb, nucleo = 0.3): Sprite =>
  sprite(`brilho${cor}/${nucleo}`, 64, (ctx) => {
    const luz = degradeRadial(ctx, [32, 32], 32, [0, rgba(cor, 1)], [nucleo, rgba(cor, 0.45)], [1, rgba(cor, 0)])
    retangulo(ctx, luz, 0, 0, 64, 64)
  })

export function desenharBrilho(ctx: Ctx, spr: Sprite, x: number, y: number, raio: number, alfa: number): void {
  if (!(alfa > INVISIVEL && raio > 0)) return
  const antes = ctx.globalAlpha
  ctx.globalAlpha = Math.min(1, alfa)
  ctx.drawImage(spr, x - raio, y - raio, 2 * raio, 2 * raio)
  ctx.globalAlpha = antes
}

/** The same, turned; `sx` near 0 shows it edge-on, and below 0 mirrored. */
export function desenharSprite(
  ctx: Ctx,
  spr: Sprite,
  x: number,
  y: number,
  raio: number,
  rot = 0,
  alfa = 1,
  sx = 1,
): void {
  if (!(alfa > INVISIVEL && raio > 0)) return
  const cos = Math.cos(rot)
  const sen = Math.sin(rot)
  ctx.save()
  ctx.transform(cos * sx, sen * sx, -sen, cos, x, y)
  ctx.globalAlpha = Math.min(1, alfa)
  ctx.drawImage(spr, -raio, -raio, 2 * raio, 2 * raio)
  ctx.restore()
}

/** From here on, pictures drawn at a small part of their size keep their fine lines whole. */
export function reduzirSemSerrilhar(ctx: Ctx): void {
  ctx.imageSmoothingQuality = 'medium'
}
