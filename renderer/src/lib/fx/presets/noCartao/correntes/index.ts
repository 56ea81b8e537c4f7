/*
 * Assembles the chains preset: the padlock starts just as the chains arrive, at 0.27, opens at 1
 * and lets everything break at 1.12.
 */
import type { Preset } from '../../../tipos.ts'
import { cena } from './cena.ts'
import { type Correntes, PARAMS } from './tema.ts'

export const correntes = (): Preset<Correntes> => ({
  params: PARAMS,
  quadroDaVitrine: 0.85,
  entrada(tl) {
    tl.tween('entra', { em: 0.05, para: 1, dura: 0.22, curva: 'inQuint' })
    tl.tween('cadeado', { em: 0.27, para: 1, dura: 0.22, curva: { outBack: 2 } })
    tl.por('abre', 1, 1)
    tl.por('solta', 1.12, 1)
    tl.esperar(2.72)
  },
  camadas: [{ tipo: 'canvas', slot: 'fora', cena }],
})
