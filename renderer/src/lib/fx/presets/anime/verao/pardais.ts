/*
 * Draws a flock of sparrows, perched or in flight, as small shapes coloured by where they are. The
 * flock's state lives in the birds themselves: the instinct moves them first, and the drawing then
 * only reads position, state, direction and wing phase. Nothing is drawn or moved until the birds'
 * parameter rises above zero.
 */
import {
  caminhoCurva,
  clamp01,
  elipse,
  em,
  encher,
  escalaDe,
  faseDe,
  hexRgb,
  inicioDe,
  LADOS,
  lembrar,
  misturar,
  type Ponto,
  poligono,
  type Rgb,
  retangulo,
  rgb,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo } from '../../../tipos.ts'
import { criarInstinto, novoBando, type Pardal } from './bando.ts'
import { FASES, type Fase } from './fases.ts'
import type { Verao } from './params.ts'

// biome-ignore format: one shape
const CAUDA_ABERTA: readonly Ponto[] = [[-4, 0], [-9, -1.6], [-7, 0], [-9, 1.6]]
const PLUMAGEM: Rgb = [168, 132, 100]

// Both figures face right, with the feet at the origin.

function pousado(ctx: Ctx, { olha }: Pardal, cor: string) {
  // Only the head and beak take the sideways offset of the glance; body, tail and feet stay put.
  elipse(ctx, cor, 0, -4.2, 4.6, 3.6, -0.15)
  elipse(ctx, cor, 3.4 + olha, -7.6, 2.6)
  poligono(ctx, cor, [
    [5.6 + olha, -7.9],
    [7.6 + olha, -7.2],
    [5.6 + olha, -6.8],
  ])
  poligono(ctx, cor, [
    [-3.8, -3.6],
    [-8.2, -1.2],
    [-7.4, 0.2],
    [-3, -2],
  ])
  for (const x of [-0.6, 1.2]) retangulo(ctx, cor, x, -1.2, 0.8, 1.4)
}

function voando(ctx: Ctx, { asa }: Pardal, cor: string) {
  // The sine runs from -1 to 1, so the wing tips move between 2 and 10 units from the body and
  // never cross it.
  const batida = Math.sin(asa)
  elipse(ctx, cor, 0, 0, 4.2, 1.9)
  elipse(ctx, cor, 4, -0.6, 1.8)
  for (const lado of LADOS) {
    caminhoCurva(ctx, [3, 0], [2.5, lado * (6 + 3 * batida)], [-5, lado * (6 + 4 * batida)])
    ctx.quadraticCurveTo(-2, 3 * lado, -2.5, 0)
    encher(ctx, cor)
  }
  poligono(ctx, cor, CAUDA_ABERTA)
}

/** A silhouette before the sky; beyond the cover, where that would be lost in a dark window, it shows its brown. */
function corDe({ x, y }: Pardal, { w, capa }: Geo, { passaro }: Fase): string {
  // This is the distance past the furthest exceeded edge, and negative inside the cover. At 4 the
  // colour is half brown, from 8 on fully brown; inside, the clamp leaves the silhouette.
  const fora = Math.max(-x, x - w, -y, y - capa)
  return rgb(misturar(hexRgb(passaro), PLUMAGEM, clamp01(fora / 8)))
}

function desenharPardal(ctx: Ctx, pardal: Pardal, escala: number, cor: string) {
  const noFio = pardal.estado === 'pousado'
  em(ctx, pardal.x, pardal.y - (noFio ? pardal.pulo : 0), 0, () => {
    ctx.scale(pardal.dir * escala, escala)
    if (noFio) pousado(ctx, pardal, cor)
    else voando(ctx, pardal, cor)
  })
}

export const cenaPardais: Cena<Verao> = () => {
  // With reduced motion the instinct never runs, so the birds must start perched; starting away,
  // they would never be drawn.
  const bandoDe = lembrar((w: number, capa: number, reduzido: boolean) =>
    novoBando({ w, capa }, reduzido ? 'pousado' : 'fora'),
  )
  const agir = criarInstinto()
  const naRevoada = inicioDe('revoada')
  return (ctx, f) => {
    const { p, geo, reduzido } = f
    if (p.passaros <= 0) return
    const bando = bandoDe(geo.w, geo.capa, reduzido)
    if (!reduzido) agir(bando, f, naRevoada(f))
    for (const pardal of bando) {
      if (pardal.estado !== 'fora')
        desenharPardal(ctx, pardal, 0.95 * escalaDe(geo.w), corDe(pardal, geo, faseDe(FASES, f)))
    }
  }
}
