// A Gothic arch draws itself round the avatar, and a rose window casts its light down the card.
import type { Preset } from '../../../tipos.ts'
import { brumaAtras, luzEmVolta } from '../luz.ts'
import { arco } from './arco.ts'
import { type P, PARAMS } from './params.ts'
import { vfxCathedral } from './vfx.ts'
import { LUZ, NEVOA } from './vitral.glsl.ts'

export const voidCathedral = (): Preset<P> => ({
  params: PARAMS,
  entrada(tl, _p, { tremer }) {
    // One param paces three strokes in arco.ts: the inner arch starts once it passes 1/6, the
    // trefoil once it passes 0.375, and all finish at 1.
    tl.tween('arco', { em: 0.15, para: 1, dura: 0.9, curva: 'inOutCubic' })
    tl.tween('vitral', { em: 0.5, para: 1, dura: 0.3, curva: 'outCubic' })
    tl.tween('raios', { em: 0.6, para: 1, dura: 0.9, curva: 'inOutQuad' })
    // The rise ends at 0.78 + 0.08 = 0.86, just where the fall begins, so the two tweens of clarao
    // don't overlap.
    tl.tween('clarao', { em: 0.78, para: 1, dura: 0.08 })
    tl.chamar(0.8, () => tremer(1.5))
    tl.tween('clarao', { em: 0.86, para: 0, dura: 0.8, curva: 'outCubic' })
    // outBack overshoots 1 before settling, which is why arco.ts clamps the star's opacity.
    tl.tween('estrela', { em: 0.9, de: 0, para: 1, dura: 0.25, curva: { outBack: 3 } })
  },
  camadas: [
    luzEmVolta(vfxCathedral, { forca: 1.5, limiar: 0.15 }),
    brumaAtras(NEVOA, (p) => ({ uRaios: p.raios })),
    {
      tipo: 'shader',
      gpu: true,
      frag: LUZ,
      uniformes: (p) => ({ uVitral: p.vitral, uRaios: p.raios, uClarao: p.clarao }),
    },
    { tipo: 'dom', slot: 'fora', montar: arco },
  ],
})
