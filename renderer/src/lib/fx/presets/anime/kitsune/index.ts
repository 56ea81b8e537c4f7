import type { Preset } from '../../../tipos.ts'
import { cenaFogos } from './fogos.ts'
import { cenaOfudas } from './ofudas.ts'
import { type Kitsune, PARAMS } from './params.ts'
import { cenaTunel } from './tunel.ts'

/** A tunnel of shrine gates under the moon, curious fox fires, and paper charms that burn under the pointer. */
export const kitsuneBi = (): Preset<Kitsune> => ({
  params: { ...PARAMS },
  quadroDaVitrine: 2,
  entrada(tl) {
    tl.tween('tunel', { em: 0, para: 1, dura: 1.1, curva: 'outCubic' })
    tl.tween('fogos', { em: 0.35, para: 1, dura: 0.9 })
    tl.tween('ofudas', { em: 0.7, para: 1, dura: 0.9 })
    tl.esperar(2)
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: cenaTunel },
    { tipo: 'canvas', slot: 'fora', cena: cenaOfudas },
    { tipo: 'canvas', slot: 'fora', cena: cenaFogos },
  ],
})
