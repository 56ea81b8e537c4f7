import type { Preset } from '../../../tipos.ts'
import { cenaCeu } from './ceu.ts'
import { cenaFogos } from './fogos.ts'
import type { Hanabi } from './params.ts'

/** A summer festival's night: fireworks over the hills, behind a string of paper lanterns. */
export const hanabi = (): Preset<Hanabi> => ({
  params: { ceu: 0, lanternas: 0, fogos: 0, clarao: 0, corClarao: [255, 220, 180] },
  quadroDaVitrine: 1.15,
  entrada(tl) {
    tl.tween('ceu', { em: 0, para: 1, dura: 0.45, curva: 'outCubic' })
    tl.tween('lanternas', { em: 0.15, para: 1, dura: 0.9, curva: { outBack: 1.5 } })
    tl.por('fogos', 0.35, 1)
    tl.esperar(1.8)
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: cenaCeu },
    { tipo: 'canvas', slot: 'fora', cena: cenaFogos },
  ],
})
