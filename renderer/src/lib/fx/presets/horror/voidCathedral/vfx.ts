/*
 * Sprites and emitters are made once, then steered each frame by the entrance's params. The
 * window's glow follows vitral and clarao, the two sprites over the avatar follow estrela, and
 * dust and mist follow raios, so each group lights up in its turn.
 */
import { colocar, deriva, faixa, nevoa, particulas, retangular, sprite, surgeSome, taxa } from '../../../vfx/kit.ts'
import { type CenaVfx, subirDoPe } from '../luz.ts'
import type { P } from './params.ts'

/** The glow of the window and of the arch's keystone, and the dust that hangs in the air. */
export const vfxCathedral: CenaVfx<P> = (vfx) => {
  const janela = sprite(vfx, 'brilho', [1.6, 0.8, 2.6])
  const fecho = sprite(vfx, 'brilho', [2.6, 2.2, 3.2])
  const aro = sprite(vfx, 'anelFino', [1.4, 1.2, 2.4])
  const poeira = particulas(vfx, {
    textura: 'ponto',
    vida: [3, 6],
    tamanho: [1.5, 3.5],
    velocidade: [0, 4],
    cor: [2.6, 2, 3.4, 1],
    forma: retangular(vfx),
    comportamentos: [surgeSome(vfx), deriva(vfx, 0.3, 8)],
  })
  const bruma = nevoa(vfx, [0.18, 0.04, 0.4, 0.13], { forca: 3 })

  return ({ t, p: { vitral, raios, clarao, estrela, fala, mudo }, geo }) => {
    const { w, h, av } = geo
    // Breathes between 0.5 and 1 at rest; speech at 1 adds 0.4 and the flash up to 1.
    const forte = 0.75 + 0.25 * Math.sin(1.3 * t) + 0.4 * fala + clarao
    colocar(janela, { x: w - 42, y: 34, tam: 110 + 80 * clarao, alfa: 0.5 * vitral * (1 - 0.7 * mudo) * forte })
    // Just below the inner arch's apex, which arco.ts puts 36 above the avatar's edge.
    const [x, y] = [av.x, av.y - av.r - 34]
    colocar(fecho, { x, y, tam: 36 + 4 * Math.sin(3 * t), alfa: estrela * (0.8 + 0.3 * fala) })
    colocar(aro, { x, y, tam: 22, giro: 0.5 * t, alfa: 0.6 * estrela })
    faixa(poeira, 0.6 * w, 0.45 * h, 0.8 * w, 0.8 * h)
    taxa(poeira, 10 * raios)
    subirDoPe(bruma, geo, 4 * raios)
  }
}
