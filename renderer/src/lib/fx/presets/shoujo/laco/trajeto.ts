// Where a ribbon lies: on its spiral round the card, at rest, and on the way from one to the other.
import { clamp01, escalaDe, type Ponto, type PontoDaFita, varios } from '../../../kit/index.ts'
import type { QuadroFx } from '../../../tipos.ts'
import type { Laco } from './params.ts'

/** Left or right. */
type Lado = -1 | 1

/** Points along each ribbon. */
const N = 40

function suave(x: number): number {
  const k = clamp01(x)
  return k * k * (3 - 2 * k)
}

const entre = (de: number, ate: number, k: number) => de + (ate - de) * k

/** A turn and a quarter from below the card to the middle of its top; a negative `z` is behind it. */
function voo(u: number, lado: Lado, w: number, h: number, esc: number): [x: number, y: number, z: number] {
  const partida = h + 110 * esc
  if (u < 0) return [w / 2 + lado * (w / 2 + 46 * esc), partida - 600 * u, 1]
  const k = clamp01(u)
  const raio = (w / 2 + 50 * esc) * (1 - 0.92 * k) ** 0.6
  const angulo = 2.5 * Math.PI * k
  return [w / 2 + lado * Math.cos(angulo) * raio, partida * (1 - k) ** 1.5, lado * Math.sin(angulo)]
}

/** `s` pixels from the bow: an arch over the top edge, then a tail that hangs down the side and waves. */
function repouso(s: number, lado: Lado, w: number, t: number, esc: number, onda: number): Ponto {
  const arco = w / 2 - 6 * esc
  if (s < arco) {
    const u = s / arco
    const y = (2 - Math.sin(Math.PI * u) * (12 + 0.4 * onda) + 10 * u * u) * esc
    return [w / 2 + lado * (10 * esc + u * (arco + 6 * esc)), y]
  }
  const queda = s - arco
  const solta = Math.min(1, queda / (110 * esc))
  const balanco = Math.sin(0.045 * queda - 2.3 * t + lado) * (6 + onda) + 5 * Math.sin(0.9 * t + 2 * lado)
  const afasta = 12 * esc + 0.35 * Math.min(queda, 30 * esc) + balanco * esc * solta
  return [w / 2 + lado * (w / 2 + afasta), 12 * esc + queda]
}

/** From the head, which leads the flight and settles first. */
export function pontosDaFita({ t, p, geo: { w, h } }: QuadroFx<Laco>, lado: Lado, onda: number): PontoDaFita[] {
  const esc = escalaDe(w)
  return varios(N, (i) => {
    const [vooX, vooY, z] = voo(p.voo - 0.013 * i, lado, w, h, esc)
    const [x, y] = repouso(8.4 * esc * i, lado, w, t, esc, onda)
    const assentou = suave(1.6 * p.repouso - (0.6 * i) / N)
    const naFrente = 0.16 + 0.84 * suave((z + 0.25) / 0.5)
    const torcao = 0.75 * Math.sin(0.2 * i - 1.5 * t + lado) + (i > 18 ? 0.5 * Math.sin(2.1 * t + 0.35 * i) : 0)
    return [
      entre(vooX, x, assentou),
      entre(vooY, y, assentou),
      entre(0.32 * i + 5 * t, torcao, assentou),
      entre(naFrente, 1, assentou),
    ]
  })
}
