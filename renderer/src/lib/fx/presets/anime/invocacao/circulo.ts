/*
 * Draws one magic circle round the origin in its unsquashed form, so the caller sets the position,
 * the flattening and the opacity beforehand. A single progress value drives it all: each part
 * takes its own slice of that value, and the slices overlap, so the rims lead, the hexagram
 * follows and the core comes last. It keeps no state and can be drawn twice in a frame with
 * different colours and widths.
 */
import {
  caminhoElipse,
  clamp01,
  opacidade,
  polar,
  type Rgb,
  rgb,
  riscar,
  type Sprite,
  TAU,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'
import { desenharFaixa, desenharRuna } from './runas.ts'

interface Traco {
  cor: Rgb
  /** Multiplies every line's width. */
  grossura: number
  folha: Sprite
}

const MARCAS = 24

/** The magic circle round the origin, drawn as far as `prog`: rims, a band of runes, a hexagram and the core. */
export function desenharCirculo(
  ctx: Ctx,
  R: number,
  prog: number,
  giro: number,
  { cor, grossura, folha }: Traco,
): void {
  // Maps a slice of the progress to 0 to 1. For the slice from 0.25 to 0.6, a progress of 0.425
  // gives 0.5.
  const etapa = (de: number, ate: number) => clamp01((prog - de) / (ate - de))
  // The alpha goes into the colour, so it multiplies with the opacity that the caller has set.
  const tracar = (largura: number, alfa: number) => riscar(ctx, rgb(cor, alfa), largura * grossura)
  function arco(raio: number, inicio: number, parte: number, largura: number, alfa: number) {
    ctx.beginPath()
    ctx.arc(0, 0, raio * R, inicio, inicio + parte * TAU)
    tracar(largura, alfa)
  }

  arco(1, giro, etapa(0, 0.3), 1.2, 0.95)
  arco(0.95, -giro, etapa(0.05, 0.35), 3, 0.5)
  arco(0.82, 0.5 * giro, etapa(0.1, 0.4), 1, 0.9)
  desenharFaixa(
    ctx,
    folha,
    { raio: 0.885 * R, lugares: 30, tam: 0.075 * R, runa: (i) => 7 * i },
    giro,
    etapa(0.25, 0.6),
  )

  const estrela = etapa(0.35, 0.75)
  if (estrela <= 0) return
  // Corner 0 is at the top when `giro` is 0. Larger numbers wrap round the circle by themselves,
  // so `primeira + 2 * lado` needs no remainder.
  const ponta = (j: number) => polar(0, 0, 0.8 * R, -0.6 * giro + (j / 6) * TAU - TAU / 4)
  // Two triangles at once, each edge after edge.
  for (const primeira of [0, 3]) {
    ctx.beginPath()
    ctx.moveTo(...ponta(primeira))
    // With `estrela` at 0.5 this counts to 1.5: the first edge is whole, the second half drawn,
    // the third not begun.
    for (let lado = 0; lado < 3 * estrela; lado++) {
      const [[x, y], [ateX, ateY]] = [ponta(primeira + 2 * lado), ponta(primeira + 2 * lado + 2)]
      const parte = Math.min(1, 3 * estrela - lado)
      ctx.lineTo(x + (ateX - x) * parte, y + (ateY - y) * parte)
    }
    tracar(1.4, 0.9)
  }
  for (let j = 0; j < 6; j++) {
    caminhoElipse(ctx, ...ponta(j), 0.07 * R)
    tracar(1, 0.85 * estrela)
    desenharRuna(ctx, folha, 5 * j + 3, ...ponta(j), 0.075 * R * estrela)
  }

  const miolo = etapa(0.55, 0.9)
  arco(0.36, 1.4 * giro, miolo, 1.2, 0.9)
  ctx.beginPath()
  for (let i = 0; i < MARCAS * miolo; i++) {
    const angulo = (i / MARCAS) * TAU + 1.4 * giro
    ctx.moveTo(...polar(0, 0, 0.36 * R, angulo))
    // Every third mark reaches further in, to 0.27 R.
    ctx.lineTo(...polar(0, 0, (i % 3 ? 0.31 : 0.27) * R, angulo))
  }
  tracar(1, 0.7)
  // Multiplies the current opacity instead of replacing it, so the faint glow pass stays faint.
  opacidade(ctx, ctx.globalAlpha * miolo)
  desenharRuna(ctx, folha, 11, 0, 0, 0.22 * R)
}
