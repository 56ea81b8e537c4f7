/*
 * Puts the effect together: parameters, the intro's timeline and three canvas layers. The timeline
 * drives the values that the scenes read as `p.escuro`, `p.aura` and the like.
 */
import type { Preset } from '../../../tipos.ts'
import { cenaAura } from './aura.ts'
import { cenaCapa } from './capa.ts'
import { type Despertar, PARAMS } from './params.ts'
import { cenaPedras } from './pedras.ts'

/** A fighter powers up: the ground cracks, an aura catches fire round the avatar, and stones float up. */
export const despertar = (): Preset<Despertar> => ({
  params: { ...PARAMS },
  quadroDaVitrine: 1.9,
  entrada(tl, _p, { tremer }) {
    tl.tween('escuro', { em: 0, para: 1, dura: 0.3, curva: 'inCubic' })
    tl.por('impacto', 0.3, 1)
    tl.chamar(0.3, () => tremer(2.4))
    tl.por('impacto', 0.36, 0.6)
    // The cover shows its white frame above 0.55, so 1 and then 0.6 keep it up from 0.3 to 0.42
    // seconds.
    tl.por('impacto', 0.42, 0)
    tl.tween('rachas', { em: 0.3, para: 1, dura: 0.18, curva: 'outQuart' })
    // Ends at 1.92 seconds with a value of 1, at which the cover no longer draws the title.
    tl.tween('titulo', { em: 0.32, para: 1, dura: 1.6, curva: 'linear' })
    tl.tween('aura', { em: 0.34, para: 1, dura: 0.5, curva: 'outCubic' })
    tl.tween('pedras', { em: 0.38, para: 1, dura: 1.1 })
    tl.esperar(2)
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: cenaCapa },
    { tipo: 'canvas', slot: 'fora', cena: cenaPedras },
    { tipo: 'canvas', slot: 'fora', cena: cenaAura },
  ],
})
