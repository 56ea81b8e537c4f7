import { caminhoPor, opacidade, type Passageiro, type Ponto, type Rgb, rgb, riscar } from '../../kit/index.ts'
import type { Camada, Cena, Ctx, Preset, Slot } from '../../tipos.ts'

/** A preset of one scene that paints the whole card, under any further layers. */
export const legado =
  (slot: Slot, cena: Cena, ...extras: Camada[]) =>
  (): Preset => ({ camadas: [{ tipo: 'canvas', slot, cena }, ...extras] })

export interface Particula extends Passageiro {
  x: number
  y: number
  vx: number
  vy: number
}

/** A thinner bolt than the kit's: a halo and a core. */
export function tracarRaio(ctx: Ctx, pontos: readonly Ponto[], cor: Rgb, forca = 1): void {
  ctx.lineCap = ctx.lineJoin = 'round'
  caminhoPor(ctx, pontos)
  opacidade(ctx, 0.35 * forca)
  riscar(ctx, rgb(cor), 6)
  opacidade(ctx, 0.9 * forca)
  riscar(ctx, '#f5eeff', 1.4)
}
