// A cursed video tape: static, scan lines, a timecode, and a signal that keeps tearing.
import type { Preset } from '../../../tipos.ts'
import { luzEmVolta } from '../luz.ts'
import { criarFalhas } from './falhas.ts'
import { aura, paineis } from './fantasmas.ts'
import { fora, frente } from './fita.ts'
import { type P, PARAMS } from './params.ts'
import { vfxPossessed } from './vfx.ts'

export function possessed(): Preset<P> {
  const falhas = criarFalhas()
  return {
    params: PARAMS,
    entrada(tl, _p, { tremer }) {
      tl.tween('chiado', { em: 0.3, para: 0, dura: 0.7, curva: 'inCubic' })
      tl.por('rasgo', 0.9, 1)
      tl.chamar(0.9, () => tremer(2.5))
    },
    camadas: [
      luzEmVolta(vfxPossessed, { forca: 1.7, limiar: 0.1 }),
      { tipo: 'canvas', slot: 'aura', cena: aura },
      // It moves the glitches on; the layers after it only read them.
      { tipo: 'canvas', cena: frente(falhas) },
      { tipo: 'canvas', cena: paineis(falhas) },
      { tipo: 'canvas', slot: 'fora', cena: fora(falhas) },
    ],
  }
}
