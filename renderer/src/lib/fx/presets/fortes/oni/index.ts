/*
 * Builds the Oni preset from its cover, seal and cuts scenes, and times the entrance of each
 * through its own parameter.
 */
import type { Preset } from '../../../tipos.ts'
import { tresCamadas } from '../comum.ts'
import { cenaCapa } from './capa.ts'
import { cenaCortes } from './cortes.ts'
import { cenaSelo } from './selo.ts'
import { type Oni, PARAMS } from './tema.ts'

export const tempestadeOni = (): Preset<Oni> => ({
  params: PARAMS,
  quadroDaVitrine: 0.52,
  entrada(tl) {
    // A switch, not a fade: the cuts scene holds its opening strokes until this is above 0, and
    // the first is due at 0.05.
    tl.por('golpe', 0.02, 1)
    tl.tween('petalas', { em: 0.05, para: 1, dura: 0.35 })
    tl.tween('oni', { em: 0.08, para: 1, dura: 0.45, curva: 'outCubic' })
    tl.tween('selo', { em: 0.12, para: 1, dura: 0.42, curva: { outBack: 1.6 } })
    tl.esperar(1.6)
  },
  camadas: tresCamadas(cenaCapa, cenaSelo, cenaCortes),
})
