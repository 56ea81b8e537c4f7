// Petals, blossoms, sparkles, hearts and bubbles. The paths are centred on the origin.
import type { Ctx } from '../tipos.ts'
import { BRANCO, misturar, type Rgb, rgb } from './cores.ts'
import { type Ponto, TAU } from './numeros.ts'
import {
  caminhoCurva,
  caminhoElipse,
  caminhoPor,
  comParadas,
  degradeLinear,
  degradeRadial,
  elipse,
  encher,
  retangulo,
  riscar,
} from './pincel.ts'
import { type Sprite, sprite } from './sprites.ts'

/**
 * `base` colours a petal's pointed foot and `ponta` its notched edge. `miolo` is the heart of a
 * blossom and the foot of a bud; `veio` is used for a single petal's veins.
 */
export interface CoresDaPetala {
  base: Rgb
  ponta: Rgb
  veio: Rgb
  miolo: Rgb
}

const CENTRO: Ponto = [0, 0]

/** A cherry petal, its notch up. */
export function caminhoPetala(ctx: Ctx, r: number): void {
  // Runs from the foot at (0, r) up the left side, dips to -0.7r for the notch and comes down
  // mirrored. Changing a number on one side needs the same change on the other.
  ctx.beginPath()
  ctx.moveTo(0, r)
  ctx.bezierCurveTo(-0.95 * r, 0.45 * r, -0.8 * r, -0.7 * r, -0.24 * r, -r)
  ctx.quadraticCurveTo(-0.08 * r, -0.82 * r, 0, -0.7 * r)
  ctx.quadraticCurveTo(0.08 * r, -0.82 * r, 0.24 * r, -r)
  ctx.bezierCurveTo(0.8 * r, -0.7 * r, 0.95 * r, 0.45 * r, 0, r)
  ctx.closePath()
}

/** A four-pointed star; `fino` is its waist. */
export function caminhoKira(ctx: Ctx, r: number, fino = 0.18): void {
  // The control points lie on the diagonals, so a smaller `fino` draws the sides further in. With
  // r = 100 and 0.18, a side's middle is at (34, -34); at 0.5 the sides would be straight.
  const c = fino * r
  ctx.beginPath()
  ctx.moveTo(0, -r)
  ctx.quadraticCurveTo(c, -c, r, 0)
  ctx.quadraticCurveTo(c, c, 0, r)
  ctx.quadraticCurveTo(-c, c, -r, 0)
  ctx.quadraticCurveTo(-c, -c, 0, -r)
  ctx.closePath()
}

export function caminhoCoracao(ctx: Ctx, r: number): void {
  ctx.beginPath()
  ctx.moveTo(0, 0.95 * r)
  ctx.bezierCurveTo(-1.25 * r, 0.15 * r, -1.05 * r, -0.95 * r, 0, -0.42 * r)
  ctx.bezierCurveTo(1.05 * r, -0.95 * r, 1.25 * r, 0.15 * r, 0, 0.95 * r)
  ctx.closePath()
}

export const spritePetala = (cores: CoresDaPetala, verso = false): Sprite =>
  sprite(`petala${cores.base}/${cores.ponta}/${verso}`, 48, (ctx, tam) => {
    // On 48 px this gives about 21 of the 24 px from centre to edge, which leaves room for the
    // outline.
    const r = 0.44 * tam
    const base = verso ? misturar(cores.base, cores.ponta, 0.55) : cores.base
    const ponta = verso ? misturar(cores.ponta, [60, 10, 40], 0.18) : cores.ponta
    const meio = misturar(base, ponta, 0.55)
    ctx.translate(tam / 2, tam / 2)
    caminhoPetala(ctx, r)
    encher(ctx, degradeLinear(ctx, [0, r], [0, -r], [0, rgb(base)], [0.55, rgb(meio)], [1, rgb(ponta)]))
    riscar(ctx, rgb(misturar(ponta, [90, 20, 60], 0.3), 0.55), 1.2)

    const veio = rgb(cores.veio, verso ? 0.18 : 0.32)
    caminhoCurva(ctx, [0, 0.9 * r], [0.04 * r, 0], [0, -0.62 * r])
    riscar(ctx, veio, 0.9)
    // The sign of `lado` mirrors the side vein, so one set of numbers draws both.
    for (const lado of [-r, r]) {
      caminhoCurva(ctx, [0, 0.5 * r], [0.35 * lado, -0.1 * r], [0.42 * lado, -0.6 * r])
      riscar(ctx, veio, 0.9)
    }
    if (verso) return
    // The veins have replaced the current path, so the petal has to be laid again before its sheen
    // can fill it. The back returns before this and stays matt.
    caminhoPetala(ctx, r)
    encher(ctx, degradeRadial(ctx, [-0.25 * r, -0.1 * r], 0.7 * r, [0, rgb(BRANCO, 0.55)], [1, rgb(BRANCO, 0)]))
  })

export const spriteFlor = ({ base, ponta, miolo }: CoresDaPetala): Sprite =>
  sprite(`flor${base}/${ponta}/${miolo}`, 96, (ctx, tam) => {
    const raio = 0.47 * tam
    // Moved out by 0.5 of `raio`, a petal of 0.52 reaches just past the centre, so the five feet
    // overlap without a gap. Its far edge is at 1.02 of `raio`, about 46 of the 48 px available.
    const r = 0.52 * raio
    const perto = rgb(misturar(base, miolo, 0.25))
    // A canvas places a gradient by the transform in force when it fills, so this one, made once,
    // turns with each petal.
    const tinta = degradeLinear(
      ctx,
      [0, r],
      [0, -r],
      [0, rgb(miolo)],
      [0.32, perto],
      [0.62, rgb(base)],
      [1, rgb(ponta)],
    )
    ctx.translate(tam / 2, tam / 2)
    for (let i = 0; i < 5; i++) {
      ctx.save()
      // Turning before moving sends each petal outward along its own axis, 72 degrees from the
      // last. `save` and `restore` keep the turns from adding up.
      ctx.rotate((i * TAU) / 5)
      ctx.translate(0, -0.5 * raio)
      caminhoPetala(ctx, r)
      encher(ctx, tinta)
      riscar(ctx, rgb(misturar(ponta, [80, 10, 50], 0.35), 0.5), 1.1)
      ctx.restore()
    }
    const fundo = rgb(misturar(miolo, [120, 0, 40], 0.4))
    elipse(ctx, degradeRadial(ctx, CENTRO, 0.32 * raio, [0, fundo], [1, rgb(miolo, 0)]), 0, 0, 0.32 * raio)
    for (let i = 0; i < 14; i++) {
      // Odd stamens are turned 0.12 rad further and the lengths cycle through 0.26, 0.31 and 0.36
      // of `raio`, so the ring looks uneven yet is the same on every painting.
      const angulo = (i * TAU) / 14 + 0.12 * (i % 2)
      const estame = raio * (0.26 + 0.05 * (i % 3))
      const fim: Ponto = [Math.cos(angulo) * estame, Math.sin(angulo) * estame]
      caminhoPor(ctx, [CENTRO, fim])
      riscar(ctx, rgb(misturar(miolo, BRANCO, 0.35), 0.85), 0.9)
      elipse(ctx, 'rgba(255,226,140,1)', ...fim, 1.6)
    }
  })

export const spriteBotao = ({ ponta, miolo }: CoresDaPetala): Sprite =>
  sprite(`botao${ponta}`, 40, (ctx) => {
    // The drawing spans y from -13 to 8, so an origin at 23 puts it between 10 and 31 of the 40
    // px. These are plain px: another size would need new numbers.
    ctx.translate(20, 23)
    caminhoCurva(ctx, [-6, 4], [0, 12], [6, 4])
    // Returning by a shallower curve leaves a crescent, whose upper edge the bud then covers.
    ctx.quadraticCurveTo(0, 7, -6, 4)
    encher(ctx, 'rgba(92,40,48,1)')
    ctx.beginPath()
    ctx.moveTo(0, 6)
    ctx.bezierCurveTo(-9, 2, -6, -10, 0, -13)
    ctx.bezierCurveTo(6, -10, 9, 2, 0, 6)
    encher(ctx, degradeLinear(ctx, [0, 6], [0, -12], [0, rgb(miolo)], [1, rgb(ponta)]))
  })

export const spriteKira = (cor: Rgb): Sprite =>
  sprite(`kira${cor}`, 64, (ctx, tam) => {
    ctx.translate(tam / 2, tam / 2)
    const halo = degradeRadial(ctx, CENTRO, 0.22 * tam, [0, rgb(cor, 0.55)], [1, rgb(cor, 0)])
    // Past its radius the halo keeps its last colour, which is fully clear, so filling the whole
    // square shows no edge.
    retangulo(ctx, halo, -tam / 2, -tam / 2, tam, tam)
    caminhoKira(ctx, 0.48 * tam, 0.16)
    encher(ctx, rgb(cor, 0.9))
    caminhoKira(ctx, 0.3 * tam, 0.14)
    encher(ctx, '#fff')
  })

export const spriteCoracao = (cor: Rgb, contorno = BRANCO): Sprite =>
  sprite(`coracao${cor}/${contorno}`, 56, (ctx, tam) => {
    const r = 0.36 * tam
    ctx.translate(28, 29)
    // The inner circle is a point up and to the left of the outer one's centre, which sets the
    // light there and the dark at the far rim.
    const tinta = comParadas(ctx.createRadialGradient(-0.3 * r, -0.35 * r, 0, 0, 0, 1.3 * r), [
      [0, rgb(misturar(cor, BRANCO, 0.6))],
      [0.5, rgb(cor)],
      [1, rgb(misturar(cor, [60, 0, 40], 0.35))],
    ])
    caminhoCoracao(ctx, r)
    encher(ctx, tinta)
    riscar(ctx, rgb(contorno, 0.9), 2)
    elipse(ctx, 'rgba(255,255,255,0.85)', -0.42 * r, -0.3 * r, 0.2 * r, 0.11 * r, -0.7)
  })

export const spriteBolha = (cor: Rgb): Sprite =>
  sprite(`bolha${cor}`, 64, (ctx, tam) => {
    const r = 0.44 * tam
    ctx.translate(tam / 2, tam / 2)
    // Inside 0.7r the first stop holds, so the middle stays almost clear and the colour gathers at
    // the rim.
    const pelicula = comParadas(ctx.createRadialGradient(0, 0, 0.7 * r, 0, 0, r), [
      [0, rgb(cor, 0.06)],
      [0.72, rgb(cor, 0.3)],
      [1, rgb(misturar(cor, BRANCO, 0.35), 0.85)],
    ])
    elipse(ctx, pelicula, 0, 0, r)
    // Half of the 1.2 px line falls outside its path, so a radius 0.6 px smaller ends the line
    // exactly at `r`.
    caminhoElipse(ctx, 0, 0, r - 0.6)
    riscar(ctx, 'rgba(255,255,255,0.7)', 1.2)
    ctx.beginPath()
    // Canvas angles grow clockwise from the right, so this arc lies along the lower right and ends
    // just past the bottom.
    ctx.arc(0, 0, r - 2.4, 0.4, 1.9)
    riscar(ctx, 'rgba(160,230,255,0.6)', 1.8)
    const reflexo = 'rgba(255,255,255,0.9)'
    elipse(ctx, reflexo, -0.38 * r, -0.4 * r, 0.22 * r, 0.1 * r, -0.75)
    elipse(ctx, reflexo, -0.12 * r, -0.62 * r, 0.05 * r)
  })
