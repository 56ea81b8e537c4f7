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
