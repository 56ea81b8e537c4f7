/*
 * Assembles the cats preset from three canvas layers, the night and the lace in front and the cats
 * outside, and times their entrance.
 */
import type { Preset } from '../../../tipos.ts'
import { gatos } from './bando.ts'
import { capa } from './noite.ts'
import { renda } from './renda.ts'
import { type Gatos, PARAMS } from './tema.ts'

export const gatosGoticos = (): Preset<Gatos> => ({
  params: PARAMS,
  entrada(tl) {
    tl.tween('ceu', { em: 0, para: 1, dura: 0.6 })
    tl.tween('lua', { em: 0.2, para: 1, dura: 1.1, curva: 'outCubic' })
    // Fully open at 0.85, just before the bodies begin to appear at 0.9.
    tl.tween('olhos', { em: 0.5, para: 1, dura: 0.35, curva: 'outCubic' })
    tl.tween('gatos', { em: 0.9, para: 1, dura: 0.6, curva: 'inOutQuad' })
    tl.tween('renda', { em: 0.9, para: 1, dura: 1.1, curva: 'inOutQuad' })
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: capa },
    { tipo: 'canvas', slot: 'frente', cena: renda },
    { tipo: 'canvas', slot: 'fora', cena: gatos },
  ],
})
