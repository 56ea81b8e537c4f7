/*
 * Puts the supernova together: its timeline collapses, explodes and then brings in the nebula, and
 * the three scenes read those parameters.
 */
import type { Preset } from '../../../tipos.ts'
import { tresCamadas } from '../comum.ts'
import { cenaCosmos } from './cosmos.ts'
import { cenaDiscoAvatar } from './disco.ts'
import { cenaNebulosa } from './nebulosa.ts'
import { PARAMS, type Supernova } from './tema.ts'

/**
 * The collapse ends, the explosion is set and the nebula starts at this same moment; changing it
 * moves all three together.
 */
const EXPLODE_S = 0.42

export const supernova = (): Preset<Supernova> => ({
  params: PARAMS,
  quadroDaVitrine: 0.62,
  entrada(tl) {
    tl.tween('colapso', { em: 0, para: 1, dura: EXPLODE_S, curva: 'inQuart' })
    tl.por('explosao', EXPLODE_S, 1)
    tl.tween('nebulosa', { em: EXPLODE_S, para: 1, dura: 0.65, curva: 'outCubic' })
    tl.esperar(1.55)
  },
  camadas: tresCamadas(cenaNebulosa, cenaDiscoAvatar, cenaCosmos),
})
