/*
 * Splits a line at its middle again and again, moving each middle sideways, and strokes the jagged
 * result in three layers. Points from `raio` go to `tracarRaio`, or to `galhos`, which grows
 * smaller bolts out of them with `raio` again. Chance shapes each bolt, so the points must be kept
 * to draw the same one twice.
 */
import type { Ctx } from '../tipos.ts'
import { type Rgb, rgb } from './cores.ts'
import { type Ponto, rnd } from './numeros.ts'
import { caminhoPor, opacidade, riscar } from './pincel.ts'

/** A bolt of 2^niveis + 1 points, from exactly one end to exactly the other. */
export function raio(ax: number, ay: number, bx: number, by: number, desvio: number, niveis = 5): Ponto[] {
  const pontos: Ponto[] = [[ax, ay]]
  function partir([x1, y1]: Ponto, fim: Ponto, d: number, faltam: number) {
    if (faltam <= 0) return void pontos.push(fim)
    const dx = fim[0] - x1
    const dy = fim[1] - y1
    // Dividing by the length makes `d` a distance in px: from (0, 0) to (100, 0), a draw of 10
    // puts the middle at (50, 10). `|| 1` keeps a segment of no length from dividing by zero.
    const afastar = rnd(-d, d) / (Math.hypot(dx, dy) || 1)
    const meio: Ponto = [x1 + dx / 2 - dy * afastar, y1 + dy / 2 + dx * afastar]
    partir([x1, y1], meio, d / 2, faltam - 1)
    partir(meio, fim, d / 2, faltam - 1)
  }
  partir([ax, ay], [bx, by], desvio, niveis)
  return pontos
}

/** Side branches of a bolt, at most `alcance` long. */
export function galhos(pontos: readonly Ponto[], quantos: number, alcance: number): Ponto[][] {
  return Array.from({ length: quantos }).flatMap(() => {
    // With 33 points `k` runs from 2 to 30, so no branch leaves the first two segments or the
    // last.
    const k = 2 + Math.floor(Math.random() * (pontos.length - 4))
    const [de, para] = pontos.slice(k, k + 2)
    if (!de || !para) return []
    const [x, y] = de
    const rumo = Math.atan2(para[1] - y, para[0] - x) + rnd(-0.9, 0.9)
    const tamanho = rnd(0.4, 1) * alcance
    return [raio(x, y, x + Math.cos(rumo) * tamanho, y + Math.sin(rumo) * tamanho, 0.3 * tamanho, 3)]
  })
}

/** Halo, body and white core, for additive blending. */
export function tracarRaio(ctx: Ctx, pontos: readonly Ponto[], cor: Rgb, forca = 1, largura = 1): void {
  const antes = ctx.globalAlpha
  const tinta = rgb(cor)
  ctx.lineCap = 'round'
  ctx.lineJoin = 'round'
  // One path serves all three strokes, since stroking keeps it; the narrow core must come last to
  // lie on top.
  caminhoPor(ctx, pontos)
  opacidade(ctx, 0.18 * forca)
  riscar(ctx, tinta, 9 * largura)
  opacidade(ctx, 0.5 * forca)
  riscar(ctx, tinta, 3.2 * largura)
  opacidade(ctx, 0.95 * forca)
  riscar(ctx, '#fbf7ff', 1.1 * largura)
  ctx.globalAlpha = antes
}
