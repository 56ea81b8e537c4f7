// What the shots at the card and those at its panels have in common.
import { brilho, caminhoPor, type Intervalo, opacidade, riscar, rnd, sortear, TAU } from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'
import type { Particula } from '../legado.ts'

/** The seconds at which the opening burst is fired. */
export const ABERTURA = [0.62, 0.75, 0.88, 1.01, 1.14] as const

/** From the muzzle to the target. */
export const VOO_S = 0.055

export const fogo = () => brilho([255, 170, 60])
export const clarao = () => brilho([255, 240, 200], 0.18)

interface Estilhacos {
  quantas: number
  velocidade: Intervalo
  /** Added upward to every one. */
  salto: number
  dura: Intervalo
}

export const faiscasEm = (x: number, y: number, { quantas, velocidade, salto, dura }: Estilhacos): Particula[] =>
  Array.from({ length: quantas }, () => {
    const rumo = rnd(0, TAU)
    const v = sortear(velocidade)
    return { x, y, vx: v * Math.cos(rumo), vy: v * Math.sin(rumo) - salto, vida: 0, dura: sortear(dura) }
  })

/** A streak over the way that it came in the last `rastro` seconds. */
export function riscarFaisca(
  ctx: Ctx,
  { x, y, vx, vy, vida, dura }: Particula,
  cor: string,
  largura: number,
  rastro: number,
) {
  opacidade(ctx, 1 - vida / dura)
  caminhoPor(ctx, [
    [x, y],
    [x - rastro * vx, y - rastro * vy],
  ])
  riscar(ctx, cor, largura)
}
