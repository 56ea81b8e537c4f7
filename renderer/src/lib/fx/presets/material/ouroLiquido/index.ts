// Molten metal poured down the card.
import { aditivo, clamp01, comParadas, elipse, misturar, opacidade, rgba, riscar, TAU } from '../../../kit/index.ts'
import type { Cena, Ctx, Preset, QuadroFx } from '../../../tipos.ts'
import { css, gemea, material } from '../kit.ts'
import { gotasComFisica } from './gotas.ts'
import { ligaDe, type P } from './ligas.ts'
import { METAL, metal2d } from './metal.ts'

/** The ring glows hot while its owner is on air. */
function emBrasa(ctx: Ctx, { t, p, geo: { av } }: QuadroFx, raio: number) {
  // The pulse swings between 0.2 and 1, about once in two seconds.
  const pulso = 0.6 + 0.4 * Math.sin(3.2 * t)
  const brasa = comParadas(ctx.createRadialGradient(av.x, av.y, raio, av.x, av.y, raio + 16), [
    [0, rgba([255, 120, 60], 0.55 * p.aoVivo * pulso)],
    [1, rgba([255, 60, 40], 0)],
  ])
  // This changes the blend mode and the opacity, so the glow is drawn after the metal ring, not
  // before it.
  aditivo(ctx)
  opacidade(ctx, 1)
  elipse(ctx, brasa, av.x, av.y, raio + 16)
}

const anel: Cena<P> = () => (ctx, f) => {
  const { av } = f.geo
  // The share of the circle that is drawn, from 0 to 1; at 0 the scene stops before it builds a
  // gradient.
  const fechado = clamp01(f.p.anel)
  if (!fechado) return
  const { base, luz } = ligaDe(f)
  const raio = av.r + 4.5
  // The first and last stops are the same colour, so the cone shows no seam where it closes. The
  // slow sine rocks the highlight to and fro by 0.3 radians.
  const metal = comParadas(ctx.createConicGradient(-TAU / 8 + 0.3 * Math.sin(0.4 * f.t), av.x, av.y), [
    [0, css(luz)],
    [0.18, css(base)],
    [0.5, css(misturar([0, 0, 0], base, 0.45))],
    [0.82, css(base)],
    [1, css(luz)],
  ])
  opacidade(ctx, fechado * (1 - 0.4 * f.p.mudo))
  ctx.beginPath()
  // The arc starts at the top and runs clockwise: at 0.5 it ends at TAU / 4, the bottom.
  ctx.arc(av.x, av.y, raio, -TAU / 4, TAU * (fechado - 1 / 4))
  riscar(ctx, metal, 3.2)
  if (f.p.aoVivo > 0.01) emBrasa(ctx, f, raio)
}

export const ouroLiquido = (): Preset<P> => ({
  params: { ouro: 0, anel: 0 },
  entrada(tl) {
    tl.tween('ouro', { em: 0, para: 1, dura: 1.3, curva: 'inCubic' })
    // The ring starts at 0.8 s, while the metal is still running, and closes at 1.35 s, just after
    // the pour ends at 1.3 s.
    tl.tween('anel', { em: 0.8, para: 1, dura: 0.55, curva: 'outCubic' })
  },
  camadas: [
    material({
      frag: METAL,
      // The keys must match the uniforms that METAL declares.
      uniformes(p, f) {
        const { base, sombra, luz } = ligaDe(f)
        return { uOuro: p.ouro, uBase: base, uSombra: sombra, uLuz: luz }
      },
    }),
    gemea(metal2d),
    { tipo: 'canvas', slot: 'aura', cena: anel },
    { tipo: 'canvas', slot: 'fora', cena: gotasComFisica() },
  ],
})
