/*
 * Joins the glass scene to its parameters and intro: impact and cracks start at 0.05, shards at
 * 0.32.
 */
import type { Preset } from '../../../tipos.ts'
import { vidro } from './cena.ts'
import { PARAMS, type Vidro } from './tema.ts'

export const vidroPartido = (): Preset<Vidro> => ({
  params: PARAMS,
  entrada(tl) {
    tl.por('impacto', 0.05, 1)
    tl.tween('trinca', { em: 0.05, para: 1, dura: 0.6, curva: 'outQuart' })
    // The same 0.32 is the base of each `solta` in `gerarTeia`.
    tl.por('cacos', 0.32, 1)
    tl.esperar(1.7)
  },
  camadas: [{ tipo: 'canvas', slot: 'fora', cena: vidro }],
})
