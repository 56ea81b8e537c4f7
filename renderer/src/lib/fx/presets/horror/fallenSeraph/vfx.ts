/*
 * Adds the glow behind the canvas scenes: a light and a thin ring at the halo, a light at either
 * upper corner for the wings, and sinking ash. The sprites and the particle system are made once,
 * and the returned function then places them and sets their strength each frame from the
 * parameters.
 */
import { varios } from '../../../kit/index.ts'
import { colocar, deriva, faixa, particulas, retangular, sobe, sprite, surgeSome, taxa } from '../../../vfx/kit.ts'
import type { CenaVfx } from '../luz.ts'
import type { P } from './params.ts'

/** The light of the halo and of the wings, and ash that sinks across the card's top. */
export const vfxSeraph: CenaVfx<P> = (vfx) => {
  const luzDoHalo = sprite(vfx, 'brilho', [2.6, 2.3, 3.4])
  const aro = sprite(vfx, 'anelFino', [2, 1.8, 3])
  const luzesDasAsas = varios(2, () => sprite(vfx, 'brilho', [1.6, 1.3, 2.8]))
  const cinza = particulas(vfx, {
    textura: 'ponto',
    vida: [3, 5.5],
    velocidade: [0, 4],
    tamanho: [1.5, 4],
    cor: [3, 2.2, 4, 1],
    forma: retangular(vfx),
    comportamentos: [surgeSome(vfx), deriva(vfx, 0.4, 10), sobe(vfx, -6)],
  })

  return ({ t, p: { asas, halo, clarao, fala, mudo }, geo: { w, av } }) => {
    const vivo = asas * (1 - 0.7 * mudo)
    // Swings between 0.7 and 1 in silence; full fala adds 0.35.
    const pulso = 0.85 + 0.15 * Math.sin(1.4 * t) + 0.35 * fala
    const [x, y] = [av.x, av.y - av.r - 6]
    // The flash is added outside the pulse, so its peak does not depend on where the slow swing
    // stands.
    colocar(luzDoHalo, { x, y, tam: 4 * av.r, altura: 2.2 * av.r, alfa: 0.6 * (halo * pulso + clarao) })
    colocar(aro, { x, y, tam: 1.9 * av.r, altura: 0.55 * av.r, alfa: 0.7 * halo * pulso })
    // The index doubles as the side: 0 is left and 1 is right, each 26 px outside the card.
    for (const [direita, luz] of luzesDasAsas.entries()) {
      colocar(luz, { x: direita ? w + 26 : -26, y: 4, tam: 150 * (0.6 + 0.4 * asas), alfa: 0.4 * vivo * pulso })
    }
    faixa(cinza, w / 2, 0, w + 140, 40)
    taxa(cinza, (6 + 8 * fala) * vivo)
  }
}
