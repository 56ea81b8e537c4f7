/*
 * Puts the overclock effect together: the opening's timeline drives the three parameters that its
 * cover, avatar and card-wide scenes read each frame.
 */
import type { Preset } from '../../../tipos.ts'
import { tresCamadas } from '../comum.ts'
import { cenaMiraAvatar } from './miras.ts'
import { cenaHudCapa } from './placa.ts'
import { type Overclock, PARAMS } from './tema.ts'
import { cenaOverclock } from './varredura.ts'

export const overclock = (): Preset<Overclock> => ({
  params: PARAMS,
  quadroDaVitrine: 0.56,
  // The three tweens overlap: hud is done at 0.52, mira at 0.6 and scan at 0.7.
  entrada(tl) {
    tl.tween('scan', { em: 0.02, para: 1, dura: 0.68, curva: 'inOutQuad' })
    tl.tween('hud', { em: 0.12, para: 1, dura: 0.4, curva: 'outCubic' })
    tl.tween('mira', { em: 0.2, para: 1, dura: 0.4, curva: { outBack: 1.8 } })
    tl.esperar(1.35)
  },
  camadas: tresCamadas(cenaHudCapa, cenaMiraAvatar, cenaOverclock),
})
