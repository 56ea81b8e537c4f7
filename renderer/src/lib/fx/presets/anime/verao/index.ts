/*
 * Builds the summer preset: a fresh copy of the parameters for each call, a timeline that raises
 * them, and three canvas layers, of which the sparrows and the wind chime share the outer slot.
 */
import type { Preset } from '../../../tipos.ts'
import { cenaCeu } from './ceu.ts'
import { cenaFurin } from './furin.ts'
import { PARAMS, type Verao } from './params.ts'
import { cenaPardais } from './pardais.ts'

/** A summer afternoon from the veranda: a towering cloud, sparrows on the wires and a wind chime. */
export const ceuDeVerao = (): Preset<Verao> => ({
  params: { ...PARAMS },
  quadroDaVitrine: 2.6,
  // The steps overlap; the cloud's tween is the last to end, at 0.12 + 1.4 = 1.52, before the wait
  // of 2.1.
  entrada(tl) {
    tl.tween('ceu', { em: 0, para: 1, dura: 0.25 })
    tl.tween('exposicao', { em: 0.08, de: 1, para: 0, dura: 0.95, curva: 'outCubic' })
    tl.tween('nuvem', { em: 0.12, para: 1, dura: 1.4, curva: 'outQuart' })
    tl.tween('fios', { em: 0.3, para: 1, dura: 0.7, curva: 'inOutCubic' })
    tl.tween('furin', { em: 0.5, para: 1, dura: 0.7, curva: { outBack: 2 } })
    tl.por('passaros', 0.55, 1)
    tl.esperar(2.1)
  },
  camadas: [
    { tipo: 'canvas', slot: 'frente', cena: cenaCeu },
    { tipo: 'canvas', slot: 'fora', cena: cenaFurin },
    { tipo: 'canvas', slot: 'fora', cena: cenaPardais },
  ],
})
