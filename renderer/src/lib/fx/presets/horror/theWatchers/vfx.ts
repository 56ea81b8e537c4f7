/*
 * Smoke and embers run all the time at rates set by the veil and muting, while the flash and claw
 * are driven by one stopwatch, desdeOGolpe. A blink sets it to zero, and each frame adds dt and
 * turns it into a progress k from 0 to 1, from which size and opacity follow.
 */
import { criarGatilho, varios } from '../../../kit/index.ts'
import { brasas, colocar, faixa, nevoa, sprite, taxa } from '../../../vfx/kit.ts'
import { type CenaVfx, ladear } from '../luz.ts'
import type { P } from './params.ts'

const GOLPE_S = 1.4

/** Dark red smoke round the card and, when all eyes blink, a flash and a claw across it. */
export const vfxWatchers: CenaVfx<P> = (vfx) => {
  const dosLados = varios(2, () =>
    nevoa(vfx, [0.42, 0, 0.01, 0.13], { textura: 'fumaca3', tamanho: [110, 210], forca: 3.5 }),
  )
  const doPe = nevoa(vfx, [0.35, 0, 0.01, 0.12], { forca: 3 })
  const fagulhas = brasas(vfx, [3.2, 0.25, 0.1, 1], 3)
  const clarao = sprite(vfx, 'brilho', [2.6, 0.06, 0.05])
  const garra = sprite(vfx, 'garra', [3.2, 0.1, 0.08])
  const piscaram = criarGatilho(0.5)
  // Starts at its end, so k is 1 and both sprites stay at zero opacity until the first blink.
  let desdeOGolpe = GOLPE_S

  return ({ dt, p: { veu, piscada, fala, mudo }, geo }) => {
    const { w, h } = geo
    const vivo = (1 - 0.7 * veu) * (1 - 0.7 * mudo)
    ladear(dosLados, geo, { afastado: 18, largura: 30, meio: 0.55, altura: 0.85, porSegundo: 3 * vivo })
    faixa(doPe, w / 2, h + 12, w + 60, 20)
    taxa(doPe, 4 * vivo)
    faixa(fagulhas, w / 2, h / 2, w + 140, h + 140)
    taxa(fagulhas, (6 + 10 * fala) * vivo)

    if (piscaram(piscada)) desdeOGolpe = 0
    desdeOGolpe += dt
    const k = Math.min(1, desdeOGolpe / GOLPE_S)
    // The claw reaches full size at k = 1/8, 0.175 s in. It is fully opaque for the first 0.14 s,
    // then fades: at k = 0.5 its alpha is about 0.35.
    const [tam, alfa] = [1.1 * w * Math.min(1, 8 * k), k < 0.1 ? 1 : (1 - k) ** 1.5]
    colocar(garra, { x: 0.55 * w, y: 0.42 * h, tam, altura: 1.1 * w, giro: -0.2, alfa })
    colocar(clarao, { x: w / 2, y: 0.4 * h, tam: 1.8 * w, alfa: 0.6 * (1 - k) ** 3 })
  }
}
