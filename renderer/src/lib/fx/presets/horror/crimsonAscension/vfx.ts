/*
 * Sets up the card's particle and sprite effects once, then steers them each frame from the
 * preset's parameters. `vivo`, the blood's level dimmed by mute, scales the steady lights, the
 * mist and the embers, and also gates the stray lightning. The shock ring and the first burst of
 * bolts hang on the `raio` trigger instead.
 */
import { criarGatilho, pick, rnd } from '../../../kit/index.ts'
import {
  brasas,
  colocar,
  faixa,
  nevoa,
  particulas,
  rajada,
  retangular,
  sprite,
  surgeSome,
  taxa,
} from '../../../vfx/kit.ts'
import { type CenaVfx, subirDoPe } from '../luz.ts'
import type { P } from './params.ts'

const CHOQUE_S = 0.9

/** Red light over the avatar, the strike's shock ring, and flecks of lightning over the cover. */
export const vfxCrimson: CenaVfx<P> = (vfx) => {
  const coluna = sprite(vfx, 'brilho', [2.8, 0.1, 0.18])
  const aura = sprite(vfx, 'anel', [2.2, 0.05, 0.12])
  const choque = sprite(vfx, 'anelFino', [3, 0.2, 0.3])
  const bruma = nevoa(vfx, [0.45, 0, 0.05, 0.14], { forca: 4 })
  const fagulhas = brasas(vfx, [4, 0.3, 0.5, 1], 16)
  const relampagos = particulas(vfx, {
    textura: 'raio1',
    vida: [0.1, 0.25],
    tamanho: [50, 110],
    cor: [3, 0.6, 2.4, 1],
    forma: retangular(vfx),
    comportamentos: [surgeSome(vfx)],
  })
  const caiuORaio = criarGatilho(0)
  // Starts as if a shock had just ended, so the ring's alpha is 0 until the first strike.
  let desdeOChoque = CHOQUE_S
  let proximos = 3

  return ({ t, dt, p: { sangue, olhos, raio, fala, mudo }, geo }) => {
    const { w, h } = geo
    const { x, y, r } = geo.av
    const vivo = sangue * (1 - 0.8 * mudo)
    const respira = 0.8 + 0.2 * Math.sin(1.6 * t) + 0.4 * fala
    colocar(coluna, { x, y: y - r, tam: 3.2 * r, altura: 6 * r, alfa: 0.55 * vivo * respira })
    colocar(aura, { x, y, tam: 3.1 * r + 20 * olhos, giro: -0.3 * t, alfa: (0.35 + 0.6 * olhos) * vivo })

    if (caiuORaio(raio)) {
      desdeOChoque = 0
      rajada(relampagos, 10)
    }
    desdeOChoque += dt
    const k = Math.min(1, desdeOChoque / CHOQUE_S)
    // Grows from 2 to 11 times the avatar's radius while it fades.
    colocar(choque, { x, y, tam: r * (2 + 9 * k), alfa: (1 - k) ** 2 })

    subirDoPe(bruma, geo, 5 * vivo)
    faixa(fagulhas, w / 2, h + 4, w + 20, 10)
    taxa(fagulhas, (8 + 16 * fala) * vivo)

    faixa(relampagos, w / 2, 20, w + 60, 60)
    // Speech speeds the clock up to three times, so a wait of 6 seconds can pass in 2.
    proximos -= dt * (1 + 2 * fala)
    if (proximos > 0 || vivo <= 0.9) return
    proximos = rnd(2.5, 6.5)
    rajada(relampagos, pick([2, 3]))
  }
}
