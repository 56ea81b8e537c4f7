import { caminhoPor, opacidade, type Passageiro, type Ponto, type Rgb, rgb, riscar } from '../../kit/index.ts'
import type { Camada, Cena, Ctx, Preset, Tremer } from '../../tipos.ts'

/** A scene that knows nothing but the time and the card's size. */
export type CenaLegada = (fx: { tremer: Tremer }) => (ctx: Ctx, dt: number, t: number, w: number, h: number) => void

/** Makes such a scene a preset, in front of the card and under any further layers. */
export function legado(legada: CenaLegada, ...extras: Camada[]): () => Preset {
  const cena: Cena = ({ tremer }) => {
    const desenhar = legada({ tremer })
    return (ctx, { dt, t, geo }) => desenhar(ctx, dt, t, geo.w, geo.h)
  }
  return () => ({ camadas: [{ tipo: 'canvas', slot: 'frente', cena }, ...extras] })
}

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
