/*
 * Draws the bats of the eclipse in three poses: leaving the moon, hanging, and fleeing. A shared
 * helper moves the origin to the bat, sets its opacity and opens a path, and each pose then adds
 * its outline and paints it. Nothing here keeps state; position, phase and opacity come from the
 * caller.
 */
import { elipse, em, encher, LADOS, opacidade, retangulo, riscar } from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'

export const BREU = '#07040c'
const PELO = '#0b0207'
const LUAR = 'rgba(255,138,184,0.9)'

/** `s` is its size, about a third of its span. */
export type Morcego = Record<'x' | 'y' | 'vx' | 'vy' | 's' | 'fase' | 'vida', number>

/**
 * The path is opened before the callback, so a pose adds only its own curves; without that, the
 * outline of the previous shape would be painted again.
 */
const vulto = (ctx: Ctx, x: number, y: number, alfa: number, desenhar: () => void) =>
  em(ctx, x, y, 0, () => {
    opacidade(ctx, alfa)
    ctx.beginPath()
    desenhar()
  })

/** One of those that leave the moon: scalloped wings, and an eye on the side that it flies to. */
export const morcegoDaLua = (ctx: Ctx, { x, y, vx, s, vida }: Morcego, asa: number, alfa: number): void =>
  vulto(ctx, x, y, Math.min(1, 4 * vida) * alfa, () => {
    // The mirror turns the whole figure for a bat that flies left, so the eye, drawn at a positive
    // x, ends up on the leading side.
    ctx.scale(vx < 0 ? -1 : 1, 1)
    for (const lado of LADOS) {
      // The sign of l mirrors the wing. At a beat of 1 the tip is 0.8s above the body, at -1 as
      // far below.
      const l = lado * s
      ctx.moveTo(0, 0)
      ctx.quadraticCurveTo(0.6 * l, (-0.9 * asa - 0.2) * s, 1.7 * l, -0.8 * s * asa)
      ctx.quadraticCurveTo(1.3 * l, 0.1 * s, 1.15 * l, (0.35 - 0.2 * asa) * s)
      ctx.quadraticCurveTo(0.85 * l, 0.05 * s, 0.65 * l, (0.4 - 0.15 * asa) * s)
      ctx.quadraticCurveTo(0.4 * l, 0.1 * s, 0, 0.35 * s)
    }
    encher(ctx, BREU)
    riscar(ctx, LUAR, 0.8)
    // The body goes on after the rim, to hide the lines where the wings meet.
    elipse(ctx, BREU, 0, 0.1 * s, 0.22 * s, 0.38 * s)
    retangulo(ctx, 'rgba(255,60,110,0.95)', 0.08 * s, -0.12 * s, 1.3, 1.3)
  })

/** Head down, by its feet at (x, y). */
export const morcegoPendurado = (ctx: Ctx, x: number, y: number, s: number, balanco: number, alfa: number): void =>
  vulto(ctx, x, y, alfa, () => {
    ctx.rotate(0.12 * Math.sin(balanco))
    ctx.moveTo(0.8, 0)
    ctx.lineTo(0.5, 0.25 * s)
    ctx.lineTo(-0.5, 0.25 * s)
    ctx.lineTo(-0.8, 0)
    ctx.moveTo(0, 0.2 * s)
    ctx.bezierCurveTo(0.75 * s, 0.3 * s, 0.65 * s, 1.15 * s, 0, 1.3 * s)
    ctx.bezierCurveTo(-0.65 * s, 1.15 * s, -0.75 * s, 0.3 * s, 0, 0.2 * s)
    for (const lado of LADOS) {
      ctx.moveTo(0.22 * lado * s, 1.22 * s)
      ctx.lineTo(0.3 * lado * s, 1.55 * s)
      ctx.lineTo(0.05 * lado * s, 1.3 * s)
    }
    // Without a rim it would be lost on a dark card.
    riscar(ctx, LUAR, 0.8)
    // Filling after the stroke covers the inner half of the rim and leaves a thin line outside.
    encher(ctx, PELO)
    for (const olho of [-0.2, 0.1]) retangulo(ctx, '#ff2d6f', olho * s, 1.05 * s, 1.2, 1.2)
  })

export const morcegoVoando = (ctx: Ctx, { x, y, s, fase, alfa }: Morcego & { alfa: number }, t: number): void =>
  vulto(ctx, x, y, alfa, () => {
    // The beat comes from the scene's time at 16 rad/s, about 2.5 beats a second; the phase keeps
    // bats out of step.
    const asa = s * Math.sin(16 * t + fase)
    ctx.moveTo(0, 0)
    ctx.quadraticCurveTo(-0.6 * s, -0.9 * asa, -1.3 * s, -0.2 * asa)
    ctx.quadraticCurveTo(-0.7 * s, 0.1 * s, 0, 0.25 * s)
    ctx.quadraticCurveTo(0.7 * s, 0.1 * s, 1.3 * s, -0.2 * asa)
    ctx.quadraticCurveTo(0.6 * s, -0.9 * asa, 0, 0)
    riscar(ctx, LUAR, 0.8)
    encher(ctx, PELO)
  })
