// A black orb wakes behind the avatar, spits out souls that orbit the head, and eats them one by one.
import { anelSemGpu, criarRelogio } from '../../../kit/index.ts'
import type { Preset } from '../../../tipos.ts'
import { luzEmVolta } from '../luz.ts'
import { criarAlmas } from './almas.ts'
import { ORB } from './orb.glsl.ts'
import { type P, PARAMS } from './params.ts'
import { vfxSoulEater } from './vfx.ts'

export function soulEater(): Preset<P> {
  // One set of souls serves three layers: the shader reads `comeu`, and the two canvas layers draw
  // the souls behind and before the face. Separate sets would let a soul vanish or double as it
  // crosses over.
  const almas = criarAlmas()
  const relogio = criarRelogio()
  return {
    params: PARAMS,
    entrada(tl, _p, { tremer }) {
      // `outBack` overshoots, so the orb swells past its size before it settles at 1.
      tl.tween('orb', { em: 0.1, para: 1, dura: 0.55, curva: { outBack: 2.2 } })
      // The shader draws the shock wave only while `onda` is strictly between 0 and 1, so resting
      // at 1 hides it.
      tl.tween('onda', { em: 0.55, para: 1, dura: 0.8 })
      tl.chamar(0.56, () => tremer(2))
      tl.tween('almas', { em: 0.6, para: 1, dura: 0.8 })
    },
    camadas: [
      luzEmVolta(vfxSoulEater, { forca: 1.8, limiar: 0.1 }),
      {
        tipo: 'shader',
        slot: 'aura',
        gpu: true,
        frag: ORB,
        // The clock gets a rate, not a finished time: 1 at rest, 2.4 with `hover` and `fala` both
        // at 1.
        uniformes: (p, f) => ({
          uOrb: p.orb,
          uOnda: p.onda,
          uComeu: almas.comeu(),
          uRelogio: relogio(f, 1 + 0.8 * p.hover + 0.6 * p.fala),
        }),
      },
      {
        tipo: 'canvas',
        slot: 'aura',
        so: ['baixo'],
        cena: anelSemGpu<P>({ cor: '#9b6bff', largura: 5, folga: 8, miolo: '#05010c', nivel: (p) => p.orb }),
      },
      { tipo: 'canvas', slot: 'aura', cena: () => (ctx, f) => almas.desenhar(ctx, f, 'tras') },
      { tipo: 'canvas', slot: 'fora', cena: () => (ctx, f) => almas.desenhar(ctx, f, 'frente') },
    ],
  }
}
