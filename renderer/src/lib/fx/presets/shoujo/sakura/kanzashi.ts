/*
 * Hangs an ornament on the avatar's rim, which grows and fades in with the intro's kanzashi. The
 * origin moves to the hanging point first, and all later coordinates are relative to it. The
 * strands come before the flowers, so the bouquet covers their upper ends.
 */
import {
  aditivo,
  brilho,
  caminhoPor,
  clamp01,
  desenharBrilho,
  desenharSprite,
  elipse,
  escalaDe,
  falaDe,
  faseDe,
  normal,
  opacidade,
  polar,
  type Rgb,
  reduzirSemSerrilhar,
  rgb,
  riscar,
  spriteFlor,
} from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import { FASES } from './fases.ts'
import type { Sakura } from './params.ts'

const FIO = rgb([255, 226, 170], 0.75)
const PEROLA = rgb([255, 232, 190])
const LUZ_DA_PONTA: Rgb = [255, 236, 200]

const BUQUE = [
  { x: 0, y: 0, r: 11, giro: 0.2 },
  { x: -9, y: 5, r: 8.5, giro: 1.3 },
  { x: 8, y: -7, r: 8, giro: 2.4 },
]

/** A hair ornament at the avatar's upper right: three strands of beads under a small bouquet. */
export const cenaKanzashi: Cena<Sakura> = () => (ctx, f) => {
  const k = clamp01(f.p.kanzashi)
  if (k <= 0) return
  const { t } = f
  const { w, av } = f.geo
  const esc = escalaDe(w)
  const fala = falaDe(f)
  const { petala } = faseDe(FASES, f)
  // The canvas's y points down, so the negative angle leads up and to the right, 5 beyond the rim.
  ctx.translate(...polar(av.x, av.y, av.r + 5, -0.27 * Math.PI))
  opacidade(ctx, k)
  reduzirSemSerrilhar(ctx)

  for (let i = 0; i < 3; i++) {
    const comprimento = (15 + 5 * i) * esc * k
    // Each strand leans further and sways out of step with the others; speech adds a quick shiver.
    const balanco = 0.18 + 0.14 * i + 0.12 * Math.sin(1.7 * t + 1.3 * i) + 0.22 * fala * Math.sin(11 * t + i)
    // A point on the strand, from 0 at the top to 1 at the end. Straight down is π/2, and a
    // positive lean moves it to the right.
    const noFio = (parte: number) => polar((4 + 3 * i) * esc, 2 * esc, parte * comprimento, Math.PI / 2 - balanco)
    caminhoPor(ctx, [noFio(0), noFio(1)])
    riscar(ctx, FIO, 0.8)
    // Dividing by 3.4 puts the three beads at about 0.29, 0.59 and 0.88, which leaves the end free
    // for the glow.
    elipse(ctx, PEROLA, ...noFio(1 / 3.4), 1.2 * esc)
    elipse(ctx, PEROLA, ...noFio(2 / 3.4), 1.2 * esc)
    elipse(ctx, rgb(petala.ponta), ...noFio(3 / 3.4), 1.9 * esc)
    aditivo(ctx)
    desenharBrilho(ctx, brilho(LUZ_DA_PONTA), ...noFio(1), 5 * esc, (0.3 + 0.6 * fala) * k)
    normal(ctx)
  }

  for (const [i, { x, y, r, giro }] of BUQUE.entries()) {
    // The flowers open one after another: the second runs from k = 0.15 to 0.65 and the third from
    // 0.3 to 0.8.
    const aberta = clamp01((k - 0.15 * i) / 0.5)
    const raio = r * esc * aberta * (1 + 0.25 * Math.sin(Math.PI * aberta))
    desenharSprite(ctx, spriteFlor(petala), x * esc, y * esc, raio, giro + 0.06 * Math.sin(0.8 * t + i), aberta)
  }
}
