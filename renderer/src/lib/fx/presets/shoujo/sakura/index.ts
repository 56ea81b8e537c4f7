import type { Preset } from '../../../tipos.ts'
import { cenaCeu } from './ceu.ts'
import { cenaFubuki } from './fubuki.ts'
import { cenaKanzashi } from './kanzashi.ts'
import { PARAMS, type Sakura } from './params.ts'

/** A cherry branch blossoms over an evening sky, and its petals blow across the card and settle on its panels. */
export const sakuraFubuki = (): Preset<Sakura> => ({
  params: { ...PARAMS },
  quadroDaVitrine: 1.9,
  entrada(tl) {
    tl.tween('ceu', { em: 0, para: 1, dura: 0.55, curva: 'outCubic' })
    tl.tween('galho', { em: 0.08, para: 1, dura: 1.15, curva: 'outCubic' })
    tl.tween('flores', { em: 0.45, para: 1, dura: 1, curva: 'inOutQuad' })
    tl.tween('petalas', { em: 0.5, para: 1, dura: 0.6 })
    tl.tween('kanzashi', { em: 0.55, para: 1, dura: 0.8, curva: 'outCubic' })
    tl.por('rajada1', 0.85, 1)
    tl.esperar(1.9)
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: cenaCeu },
    { tipo: 'canvas', slot: 'fora', cena: cenaKanzashi },
    { tipo: 'canvas', slot: 'fora', cena: cenaFubuki },
  ],
})
