/*
 * Builds the dragon preset from three scenes and a timeline that brings each one's parameter from
 * 0 to 1, with the temple and dragon starting almost together and the pearl following.
 */
import type { Preset } from '../../../tipos.ts'
import { tresCamadas } from '../comum.ts'
import { type Dragao, PARAMS } from './tema.ts'
import { cenaPerola, cenaTemplo } from './templo.ts'
import { cenaDragao } from './voo.ts'

export const dragaoAstral = (): Preset<Dragao> => ({
  params: PARAMS,
  quadroDaVitrine: 1.05,
  entrada(tl) {
    tl.tween('templo', { em: 0, para: 1, dura: 0.45, curva: 'outCubic' })
    tl.tween('dragao', { em: 0.05, para: 1, dura: 0.4, curva: 'outCubic' })
    tl.tween('perola', { em: 0.35, para: 1, dura: 0.5, curva: { outBack: 1.7 } })
    tl.esperar(1.6)
  },
  camadas: tresCamadas(cenaTemplo, cenaPerola, cenaDragao),
})
