// Blood brims over the card's top, runs down it in jolts, and drips from panel to panel.
import { degradeLinear, type Rgb, retangulo, rgba } from '../../../kit/index.ts'
import type { Cena, Preset } from '../../../tipos.ts'
import { luzEmVolta } from '../luz.ts'
import { fora } from './fora.ts'
import { frente } from './frente.ts'
import { type P, PARAMS } from './params.ts'
import { pingar } from './pingar.ts'
import { vfxHemorrhage } from './vfx.ts'

const MEIO: Rgb = [40, 0, 6]

/** A dark wash along the top and the bottom. */
const atras: Cena<P> =
  () =>
  (ctx, { p: { topo }, geo: { w, h } }) => {
    if (topo <= 0.01) return
    const [alto, limpo, baixo] = [rgba([70, 0, 10], 0.55 * topo), rgba(MEIO, 0), rgba([60, 0, 8], 0.4 * topo)]
    retangulo(ctx, degradeLinear(ctx, [0, 0], [0, h], [0, alto], [0.35, limpo], [0.8, limpo], [1, baixo]), 0, 0, w, h)
  }

export const hemorrhage = (): Preset<P> => ({
  params: PARAMS,
  entrada(tl) {
    tl.tween('topo', { em: 0, para: 1, dura: 0.5, curva: 'outCubic' })
    tl.por('jorro', 0.35, 1)
    tl.por('respingo', 0.95, 1)
  },
  camadas: [
    luzEmVolta(vfxHemorrhage, { forca: 1.8, limiar: 0.1 }),
    { tipo: 'canvas', slot: 'atras', cena: atras },
    { tipo: 'canvas', cena: frente },
    { tipo: 'canvas', slot: 'fora', cena: fora },
    { tipo: 'canvas', slot: 'fora', cena: pingar },
  ],
})
