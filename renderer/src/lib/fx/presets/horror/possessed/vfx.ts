/*
 * Builds three sprites and three particle systems once, then returns a function that steers them
 * on every frame from the time, the parameters and the card's geometry. Opening static and `mudo`
 * dim or thin most of it through one factor, `vivo`. Lightning has two sources, the signal's tear
 * and a countdown that is kept between frames.
 */
import { criarGatilho, pick, rnd } from '../../../kit/index.ts'
import {
  circular,
  colocar,
  cresce,
  faixa,
  nevoa,
  orbita,
  particulas,
  rajada,
  retangular,
  roda,
  sprite,
  surgeSome,
  taxa,
} from '../../../vfx/kit.ts'
import { type CenaVfx, subirDoPe } from '../luz.ts'
import type { P } from './params.ts'

/** Two sigils that turn against each other round the avatar, souls in their orbit, and green lightning. */
export const vfxPossessed: CenaVfx<P> = (vfx) => {
  const luz = sprite(vfx, 'brilho', [0.2, 1.2, 0.6])
  const heptagrama = sprite(vfx, 'heptagrama', [0.3, 1.7, 0.9])
  const pentagrama = sprite(vfx, 'pentagrama', [0.4, 2.4, 1.1])
  const almas = particulas(vfx, {
    textura: 'espiral',
    vida: [1.4, 2.4],
    tamanho: [22, 40],
    cor: [0.5, 2.6, 1.4, 0.55],
    local: true,
    forma: circular(vfx, 0.1),
    comportamentos: [surgeSome(vfx), cresce(vfx, 0.5, 1.3), orbita(vfx, 1.8)],
  })
  const bruma = nevoa(vfx, [0.03, 0.3, 0.14, 0.14], { forca: 4 })
  const relampagos = particulas(vfx, {
    textura: 'raio2',
    vida: [0.12, 0.28],
    tamanho: [40, 90],
    cor: [1.4, 3.2, 2.2, 1],
    forma: retangular(vfx),
    comportamentos: [surgeSome(vfx)],
  })
  const rasgou = criarGatilho(0)
  let proximos = 1.2

  return ({ t, dt, p: { chiado, rasgo, fala, mudo }, geo }) => {
    const { w, h } = geo
    const { x, y, r } = geo.av
    const vivo = (1 - chiado) * (1 - 0.7 * mudo)
    // Both sines must be near the same extreme to pass 0.92, so the sigils dip to 15 % in short,
    // uneven flickers. The glow uses `vivo` and stays steady.
    const aceso = vivo * (Math.sin(23 * t) * Math.sin(7.3 * t) > 0.92 ? 0.15 : 1)
    // A swell that peaks at `t` = 1 and is gone a third of a second later: at 1.1 it is 0.35,
    // which makes the sigils 35 % larger. `rasgo` at 0 suppresses it.
    const incha = 0.5 * Math.max(0, 1 - 3 * Math.abs(t - 1)) * rasgo
    const tam = r * (4.2 + 0.4 * fala) * (1 + incha)
    colocar(pentagrama, { x, y, tam, giro: -0.3 * t, alfa: 0.8 * aceso })
    colocar(heptagrama, { x, y, tam: 1.28 * tam, giro: 0.18 * t, alfa: 0.55 * aceso })
    colocar(luz, { x, y, tam: 1.6 * tam, alfa: 0.35 * vivo })
    roda(almas, x, y, r + 22)
    taxa(almas, (8 + 12 * fala) * vivo)
    subirDoPe(bruma, geo, 5 * vivo)

    faixa(relampagos, w / 2, h / 2, w + 30, h + 30)
    if (rasgou(rasgo)) rajada(relampagos, 18)
    proximos -= dt * (1 + 2 * fala)
    // While `vivo` is 0.5 or less the countdown still runs below zero, so a burst follows as soon
    // as it recovers.
    if (proximos > 0 || vivo <= 0.5) return
    proximos = rnd(1.5, 4.5)
    rajada(relampagos, pick([2, 3, 4]))
  }
}
