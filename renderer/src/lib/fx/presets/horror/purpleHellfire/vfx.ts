/*
 * Feeds embers, smoke and one wide glow from the fire's parameters. The systems are made once;
 * each frame only moves their bands and sets their rates, all scaled by `vivo`, so nothing is
 * emitted before the fire catches.
 */
import { varios } from '../../../kit/index.ts'
import { brasas, colocar, faixa, nevoa, sprite, taxa } from '../../../vfx/kit.ts'
import { type CenaVfx, ladear } from '../luz.ts'
import type { P } from './params.ts'

/** The fire's light over the top edge, with the embers and the smoke that rise through it. */
export const vfxHellfire: CenaVfx<P> = (vfx) => {
  const luz = sprite(vfx, 'brilho', [1.6, 0.4, 3])
  const doTopo = brasas(vfx, [2.8, 1.1, 4.5, 1], 30)
  const dosLados = varios(2, () => brasas(vfx, [2.4, 0.9, 4, 1], 22))
  const fumaca = nevoa(vfx, [0.14, 0.03, 0.3, 0.14], {
    textura: 'fumaca3',
    vida: [2.5, 4],
    tamanho: [70, 140],
    forca: 26,
  })

  return ({ p: { chama, clarao, fala, mudo }, geo }) => {
    const { w } = geo
    // Capped because `chama` rests at 1.05, and full `mudo` leaves 40 %.
    const vivo = Math.min(1, chama) * (1 - 0.6 * mudo)
    // At `fala` and `clarao` 1 this is 3.2, so the top gives about 51 embers a second instead of
    // 16.
    const sobe = 1 + 1.2 * fala + clarao
    faixa(doTopo, w / 2, -6, w, 10)
    taxa(doTopo, 16 * sobe * vivo)
    ladear(dosLados, geo, { afastado: 4, largura: 10, meio: 0.5, altura: 1, porSegundo: 5 * sobe * vivo })
    faixa(fumaca, w / 2, -10, w, 10)
    taxa(fumaca, 4 * vivo)
    const alfa = (0.35 + 0.5 * clarao + 0.2 * fala) * vivo
    colocar(luz, { x: w / 2, y: -10, tam: 1.6 * w, altura: 120 + 60 * clarao, alfa })
  }
}
