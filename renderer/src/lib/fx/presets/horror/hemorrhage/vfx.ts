/*
 * Adds the glow around the card: mist from below and from both sides, sparks, the moon's light, a
 * jet for the splatter and a ring for each strong heartbeat. Everything is created once; the
 * returned function then steers rates, places and opacity each frame. The one number it keeps
 * itself is the time since the last ring began, and the two triggers guard the one-off events.
 */
import { criarGatilho, varios } from '../../../kit/index.ts'
import {
  batida,
  brasas,
  colocar,
  faixa,
  nevoa,
  PARA_CIMA,
  particulas,
  rajada,
  sobe,
  sprite,
  surgeSome,
  taxa,
} from '../../../vfx/kit.ts'
import { type CenaVfx, ladear, subirDoPe } from '../luz.ts'
import { centroDaLua } from './lua.ts'
import type { P } from './params.ts'

const ONDA_S = 1.1

/** Red mist, the splatter's jet, the moon's light, and rings that leave the avatar with each heartbeat. */
export const vfxHemorrhage: CenaVfx<P> = (vfx) => {
  const bruma = nevoa(vfx, [0.5, 0, 0.02, 0.16])
  const dosLados = varios(2, () => nevoa(vfx, [0.42, 0, 0.02, 0.12], { tamanho: [90, 170], forca: 4 }))
  const fagulhas = brasas(vfx, [4.2, 0.2, 0.12, 1], 18)
  const jato = particulas(vfx, {
    textura: 'ponto',
    vida: [0.4, 0.9],
    velocidade: [150, 340],
    tamanho: [4, 11],
    cor: [3.4, 0.08, 0.1, 1],
    forma: new vfx.quarks.ConeEmitter({ radius: 4, angle: Math.PI / 2.4 }),
    comportamentos: [surgeSome(vfx), sobe(vfx, -460)],
  })
  jato.emitter.rotation.x = PARA_CIMA
  // The glint's points would make a star of it.
  const lua = sprite(vfx, 'ponto', [3, 0.12, 0.14])
  const aroDaLua = sprite(vfx, 'anelFino', [2, 0.05, 0.08])
  // A ring has faded before the next beat.
  const onda = sprite(vfx, 'anelFino', [2.6, 0.08, 0.1])
  const bateu = criarGatilho(0.9)
  const respingou = criarGatilho(0)
  // Starting at the full length makes k equal 1 and the ring invisible until the first beat.
  let desdeABatida = ONDA_S

  return ({ t, dt, p: { topo, respingo, fala, mudo }, geo }) => {
    const { w, h, av } = geo
    const vivo = topo * (1 - 0.85 * mudo)
    subirDoPe(bruma, geo, (7 + 6 * fala) * vivo)
    ladear(dosLados, geo, { afastado: 14, largura: 26, meio: 0.62, altura: 0.7, porSegundo: (2.4 + 2 * fala) * vivo })
    faixa(fagulhas, w / 2, h + 4, w + 30, 10)
    taxa(fagulhas, (9 + 18 * fala) * vivo)

    const pulso = batida(t)
    const luar = vivo * (0.55 + 0.5 * pulso + 0.3 * fala)
    const [x, y] = centroDaLua(geo)
    colocar(lua, { x, y, tam: 200 + 30 * pulso, alfa: 0.1 * luar })
    colocar(aroDaLua, { x, y, tam: 70 + 12 * pulso, giro: 0.15 * t, alfa: 0.08 * luar })

    // bateu is asked first, so it sees the pulse even while the effect is faint. At full mudo vivo
    // is at most 0.15, and no ring starts.
    if (bateu(pulso) && vivo > 0.3) desdeABatida = 0
    desdeABatida += dt
    const k = Math.min(1, desdeABatida / ONDA_S)
    // The ring grows from 2.2 to 7.2 avatar radii while its opacity falls with the square: halfway
    // it has a quarter left.
    colocar(onda, { x: av.x, y: av.y, tam: av.r * (2.2 + 5 * k), alfa: 0.35 * (1 - k) ** 2 * vivo })

    // Placed before the burst, so the particles leave from the current layout's spot, at least 60
    // px short of the right edge.
    jato.emitter.position.set(Math.min(w - 60, av.x + 2.6 * av.r), 44, 0)
    if (respingou(respingo)) rajada(jato, 34)
  }
}
