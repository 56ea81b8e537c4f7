// Violet fire catches under the card, runs up both sides, flares, and goes on to the panels.
import type { Preset } from '../../../tipos.ts'
import { brumaAtras, luzEmVolta } from '../luz.ts'
import { brasas } from './brasas.ts'
import { contornoSemGpu } from './contorno.ts'
import { CALOR, FOGO } from './fogo.glsl.ts'
import { type P, PARAMS } from './params.ts'
import { vfxHellfire } from './vfx.ts'

export const purpleHellfire = (): Preset<P> => ({
  params: PARAMS,
  entrada(tl, _p, { tremer }) {
    // Ends past 1 because the fire shader drops the extra height of its running front once `chama`
    // is over 1.02.
    tl.tween('chama', { em: 0.05, para: 1.05, dura: 0.9, curva: 'inCubic' })
    tl.tween('clarao', { em: 0.9, para: 1, dura: 0.14, curva: 'outQuart' })
    tl.chamar(0.92, () => tremer(2.5))
    // Starts just as the rise ends, 0.9 + 0.14 = 1.04, so the two tweens of `clarao` never
    // overlap.
    tl.tween('clarao', { em: 1.04, para: 0, dura: 0.9, curva: 'outCubic' })
    // Lands on the resting height that PARAMS holds, so the flames settle without a jump.
    tl.tween('altura', { em: 0.9, de: 0.9, para: 0.68, dura: 1.4, curva: 'outSine' })
  },
  camadas: [
    luzEmVolta(vfxHellfire, { forca: 1.6, limiar: 0.12 }),
    brumaAtras(CALOR, (p) => ({ uChama: Math.min(1, p.chama) })),
    {
      tipo: 'shader',
      slot: 'fora',
      gpu: true,
      frag: FOGO,
      // Takes `chama` uncapped, unlike the haze, since the shader needs the part above 1.
      uniformes: (p) => ({ uChama: p.chama, uAltura: p.altura, uClarao: p.clarao }),
    },
    { tipo: 'canvas', slot: 'fora', so: ['baixo'], cena: contornoSemGpu },
    { tipo: 'canvas', slot: 'fora', cena: brasas },
  ],
})
