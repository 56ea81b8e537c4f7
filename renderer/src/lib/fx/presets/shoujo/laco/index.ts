import type { Preset } from '../../../tipos.ts'
import { cenaFitas } from './fitas.ts'
import { cenaFlash } from './flash.ts'
import { type Laco, PARAMS } from './params.ts'

/** A magical girl's transformation: a flash, and two satin ribbons that whirl up round the card and tie a bow. */
export const lacoMagico = (): Preset<Laco> => ({
  params: { ...PARAMS },
  quadroDaVitrine: 2.2,
  entrada(tl) {
    tl.tween('flash', { em: 0, para: 1, dura: 0.14, curva: 'outCubic' })
    tl.tween('voo', { em: 0.1, para: 1, dura: 0.85, curva: 'inOutQuad' })
    tl.tween('flash', { em: 0.16, para: 0, dura: 0.4, curva: 'inQuad' })
    tl.tween('anel', { em: 0.5, para: 1, dura: 0.7, curva: 'outCubic' })
    tl.tween('repouso', { em: 0.8, para: 1, dura: 0.9, curva: 'outCubic' })
    tl.tween('laco', { em: 0.9, para: 1, dura: 0.55, curva: { outBack: 2.4 } })
    tl.esperar(2)
  },
  camadas: [
    { tipo: 'canvas', slot: 'fora', cena: cenaFlash },
    { tipo: 'canvas', slot: 'fora', cena: cenaFitas },
  ],
})
