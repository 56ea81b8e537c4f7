/*
 * Holds two sprite kinds and two particle emitters that share one centre, the avatar, and one
 * brightness. The factory builds them once; the function it returns runs per frame, placing the
 * sprites anew and resetting the emitters' positions and rates from the current params. Opening,
 * muting and speech thus reach the sprites and the emission alike.
 */
import { criarRelogio, varios } from '../../../kit/index.ts'
import { circular, colocar, cresce, orbita, particulas, roda, sprite, surgeSome, taxa } from '../../../vfx/kit.ts'
import type { CenaVfx } from '../luz.ts'
import type { P } from './params.ts'

/** A vortex of light round the avatar, with smoke and motes caught in it. */
export const vfxSoulEater: CenaVfx<P> = (vfx) => {
  const nucleo = sprite(vfx, 'brilho', [1.4, 0.5, 3])
  const vortices = varios(3, () => sprite(vfx, 'espiral', [1.1, 0.4, 2.6]))
  const vultos = particulas(vfx, {
    textura: 'fumaca3',
    vida: [1.6, 2.6],
    tamanho: [26, 48],
    cor: [0.9, 0.5, 2.2, 0.35],
    local: true,
    forma: circular(vfx, 0.1),
    comportamentos: [surgeSome(vfx), cresce(vfx, 1.2, 0.2), orbita(vfx, 2.4)],
  })
  const pontos = particulas(vfx, {
    textura: 'ponto',
    vida: [2, 3.5],
    tamanho: [3, 6],
    cor: [2.4, 1.2, 4, 1],
    local: true,
    forma: circular(vfx, 0.3),
    comportamentos: [surgeSome(vfx), orbita(vfx, 1.2)],
  })

  const relogio = criarRelogio()

  return (f) => {
    const { orb, onda, almas, fala, hover, mudo } = f.p
    const { x, y, r } = f.geo.av
    // Muting at 1 leaves a fifth of the light: with orb at 1, 1 * (1 - 0.8) = 0.2.
    const vivo = orb * (1 - 0.8 * mudo)
    const agora = relogio(f, 1 + 1.5 * fala + 0.8 * hover)
    colocar(nucleo, { x, y, tam: r * (3.6 + 3 * onda), alfa: (0.45 + 0.3 * fala) * vivo })
    for (const [i, vortice] of vortices.entries()) {
      // Inner spirals turn faster, at 1.6, 1.25 and 0.9, and start 2.1 radians apart, about a
      // third of a turn, so their arms don't line up.
      const giro = agora * (1.6 - 0.35 * i) + 2.1 * i
      colocar(vortice, { x, y, tam: r * (2.4 + 0.7 * i), giro, alfa: (0.55 - 0.12 * i) * vivo })
    }
    roda(vultos, x, y, 3.2 * r)
    taxa(vultos, (4 + 6 * fala) * vivo)
    roda(pontos, x, y, 2 * r)
    // Multiplied by almas, so no motes are emitted until the souls come out.
    taxa(pontos, (6 + 10 * fala) * almas * vivo)
  }
}
