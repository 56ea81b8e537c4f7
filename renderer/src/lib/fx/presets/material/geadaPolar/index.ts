// Frost that grows in from the border; the pointer melts it and speech drives it back.
import type { Preset } from '../../../tipos.ts'
import { gemea, material } from '../kit.ts'
import { corDe, type P } from './fases.ts'
import { GELO } from './gelo.glsl.ts'
import { gelo2d, geloNosBlocos2d } from './gelo2d.ts'
import { neve } from './neve.ts'
import { pingentes } from './pingentes.ts'
import { vapor } from './vapor.ts'

/**
 * The `gemea` layers take the frost shader's place on the low tier, while vapour, icicles and snow
 * set no such limit and go in the `fora` slot.
 */
export const geadaPolar = (): Preset<P> => ({
  params: { geada: 0, geadaB: 0, pingentes: 0, neve: 0 },
  // The steps overlap: border frost from 0.1 to 1.6, block frost from 0.35 to 1.65, icicles from
  // 0.8 to 1.9. The first shake falls just as the blocks begin to freeze.
  entrada(tl, _p, { tremer }) {
    tl.tween('geada', { em: 0.1, para: 1, dura: 1.5, curva: 'outCubic' })
    tl.tween('geadaB', { em: 0.35, para: 1, dura: 1.3, curva: 'outCubic' })
    tl.chamar(0.35, () => tremer(0.8))
    tl.tween('pingentes', { em: 0.8, para: 1, dura: 1.1 })
    tl.tween('neve', { em: 0.8, para: 1, dura: 0.8, curva: 'linear' })
    tl.chamar(0.9, () => tremer(0.6))
  },
  camadas: [
    material({
      frag: GELO,
      alcance: 31,
      // `uEstalo` falls back to 0 whenever `momentoK` has no such entry.
      uniformes: (p, f) => ({
        uGeada: p.geada,
        uGeadaB: p.geadaB,
        uEstalo: p.momentoK['estalo'] ?? 0,
        uGelo: corDe(f, 'gelo'),
        uFundo: corDe(f, 'fundo'),
      }),
    }),
    gemea(gelo2d),
    gemea(geloNosBlocos2d),
    { tipo: 'canvas', slot: 'fora', cena: vapor },
    { tipo: 'canvas', slot: 'fora', cena: pingentes },
    { tipo: 'canvas', slot: 'fora', cena: neve() },
  ],
})
