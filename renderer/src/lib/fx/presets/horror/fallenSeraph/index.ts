// Spectral wings unfold behind the card, a broken halo is drawn over the avatar, and feathers fall and burn.
import type { Preset } from '../../../tipos.ts'
import { luzEmVolta } from '../luz.ts'
import { asas } from './asas.ts'
import { halo } from './halo.ts'
import { type P, PARAMS } from './params.ts'
import { penasPousando } from './pouso.ts'
import { vfxSeraph } from './vfx.ts'

export const fallenSeraph = (): Preset<P> => ({
  params: PARAMS,
  entrada(tl, _p, { tremer }) {
    tl.tween('asas', { em: 0.1, para: 1, dura: 1, curva: { outBack: 1.6 } })
    tl.tween('halo', { em: 0.6, para: 1, dura: 0.45, curva: 'outCubic' })
    tl.por('revoada', 0.9, 1)
    tl.tween('clarao', { em: 1.02, saltaPara: 1, para: 0, dura: 0.7, curva: 'outCubic' })
    tl.chamar(1.02, () => tremer(1.5))
  },
  camadas: [
    luzEmVolta(vfxSeraph, { forca: 1.6, limiar: 0.12 }),
    { tipo: 'canvas', slot: 'fora', cena: asas },
    { tipo: 'canvas', cena: halo },
    { tipo: 'canvas', slot: 'fora', cena: penasPousando() },
  ],
})
