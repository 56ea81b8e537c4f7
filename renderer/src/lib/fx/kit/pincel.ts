// The canvas's own verbs, each as one line.
import type { Ctx } from '../tipos.ts'
import { clamp01, type Ponto, TAU } from './numeros.ts'

export const FONTE_JP = '"Yu Gothic UI", "Yu Gothic", Meiryo, "Hiragino Sans", "Noto Sans JP", sans-serif'
export const FONTE_JP_SERIFA = '"Yu Mincho", "Hiragino Mincho ProN", "Noto Serif JP", serif'

export type Tinta = string | CanvasGradient

/** A gradient's colours, by their places from 0 to 1. */
export type Paradas = readonly (readonly [lugar: number, cor: string])[]

/** Sets the alpha. A canvas ignores one outside 0 to 1, and would keep the one before. */
export function opacidade(ctx: Ctx, alfa: number): void {
  ctx.globalAlpha = clamp01(alfa)
}

export function aditivo(ctx: Ctx): void {
  ctx.globalCompositeOperation = 'lighter'
}

export function normal(ctx: Ctx): void {
  ctx.globalCompositeOperation = 'source-over'
}

export function comParadas(degrade: CanvasGradient, paradas: Paradas): CanvasGradient {
  for (const [lugar, cor] of paradas) degrade.addColorStop(lugar, cor)
  return degrade
}

export const degradeLinear = (ctx: Ctx, de: Ponto, ate: Ponto, ...paradas: Paradas): CanvasGradient =>
  comParadas(ctx.createLinearGradient(...de, ...ate), paradas)

export const degradeRadial = (ctx: Ctx, centro: Ponto, r: number, ...paradas: Paradas): CanvasGradient =>
  comParadas(ctx.createRadialGradient(...centro, 0, ...centro, r), paradas)

/** Fills the current path. */
export function encher(ctx: Ctx, tinta: Tinta): void {
  ctx.fillStyle = tinta
  ctx.fill()
}

/** Strokes the current path. */
export function riscar(ctx: Ctx, tinta: Tinta, largura: number): void {
  ctx.strokeStyle = tinta
  ctx.lineWidth = largura
  ctx.stroke()
}

export function retangulo(ctx: Ctx, tinta: Tinta, x: number, y: number, w: number, h: number): void {
  ctx.fillStyle = tinta
  ctx.fillRect(x, y, w, h)
}

/** Begins a path with an ellipse. A negative radius, which would throw, counts as none. */
export function caminhoElipse(ctx: Ctx, x: number, y: number, rx: number, ry = rx, giro = 0): void {
  ctx.beginPath()
  ctx.ellipse(x, y, Math.max(0, rx), Math.max(0, ry), giro, 0, TAU)
}

export function elipse(ctx: Ctx, tinta: Tinta, x: number, y: number, rx: number, ry = rx, giro = 0): void {
  caminhoElipse(ctx, x, y, rx, ry, giro)
  encher(ctx, tinta)
}

/** Begins an open path through the points. */
export function caminhoPor(ctx: Ctx, pontos: readonly Ponto[]): void {
  ctx.beginPath()
  for (const [x, y] of pontos) ctx.lineTo(x, y)
}

/** Begins a path with one quadratic curve. */
export function caminhoCurva(ctx: Ctx, de: Ponto, por: Ponto, ate: Ponto): void {
  ctx.beginPath()
  ctx.moveTo(...de)
  ctx.quadraticCurveTo(...por, ...ate)
}

export function tracar(ctx: Ctx, pontos: readonly Ponto[]): void {
  caminhoPor(ctx, pontos)
  ctx.stroke()
}

/** Draws with the origin moved and turned. */
export function em(ctx: Ctx, x: number, y: number, giro: number, desenhar: () => void): void {
  ctx.save()
  ctx.translate(x, y)
  ctx.rotate(giro)
  desenhar()
  ctx.restore()
}

/** Fills the shape that the points enclose. */
export function poligono(ctx: Ctx, tinta: Tinta, pontos: readonly Ponto[]): void {
  caminhoPor(ctx, pontos)
  ctx.closePath()
  encher(ctx, tinta)
}

/** Sets a font, centred both ways on the point that it is written at. */
export function letra(ctx: Ctx, peso: number, tam: number, familia: string): void {
  ctx.font = `${peso} ${tam}px ${familia}`
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
}

export function escrever(ctx: Ctx, texto: string, x: number, y: number, tinta: Tinta): void {
  ctx.fillStyle = tinta
  ctx.fillText(texto, x, y)
}

export function contornar(ctx: Ctx, texto: string, x: number, y: number, tinta: Tinta, largura: number): void {
  ctx.strokeStyle = tinta
  ctx.lineWidth = largura
  ctx.strokeText(texto, x, y)
}
