import { riscar } from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'

/** One straight stroke: blood is mostly drawn with these. */
export function traco(ctx: Ctx, cor: string, largura: number, x1: number, y1: number, x2: number, y2: number): void {
  ctx.beginPath()
  ctx.moveTo(x1, y1)
  ctx.lineTo(x2, y2)
  riscar(ctx, cor, largura)
}
