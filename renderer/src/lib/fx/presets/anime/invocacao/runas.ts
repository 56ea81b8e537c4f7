// An invented alphabet, the same for everyone: strokes between the points of a lattice of 3 by 4.
import { caminhoElipse, em, type Ponto, pintura, type Rgb, rgb, type Sprite, TAU, tracar } from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'

export const RUNAS = 24
const CELULA = 32
const MODULO = 2 ** 31 - 1

/** A sheet for each colour, kept for the page's life. */
const runas = new Map<string, Sprite>()

function pintarRuna(ctx: Ctx, sorte: () => number) {
  const coluna = () => 10 * Math.floor(3 * sorte())
  const ponto = (): Ponto => [coluna(), 8 * Math.floor(4 * sorte())]
  if (sorte() < 0.8) {
    const x = coluna()
    tracar(ctx, [
      [x, 0],
      [x, 24],
    ])
  }
  for (let tracos = 2 + Math.floor(2 * sorte()); tracos > 0; tracos--) {
    const [de, ate] = [ponto(), ponto()]
    if (de[0] !== ate[0] || de[1] !== ate[1]) tracar(ctx, [de, ate])
  }
  if (sorte() < 0.35) {
    caminhoElipse(ctx, ...ponto(), 2.6)
    ctx.fill()
  }
  if (sorte() < 0.2) {
    ctx.beginPath()
    ctx.arc(10, 12, 6, 0.2 * Math.PI, 1.1 * Math.PI)
    ctx.stroke()
  }
}

function pintarAlfabeto(ctx: Ctx, tinta: string) {
  // Park and Miller's generator: the order of its draws is the alphabet.
  let estado = 11
  function sorte() {
    estado = (estado * 16807) % MODULO
    return estado / MODULO
  }
  Object.assign(ctx, { strokeStyle: tinta, fillStyle: tinta, lineCap: 'round', lineJoin: 'round', lineWidth: 2.6 })
  for (let i = 0; i < RUNAS; i++) em(ctx, CELULA * i + 6, 4, 0, () => pintarRuna(ctx, sorte))
}

export function folhaDeRunas(cor: Rgb): Sprite {
  const tinta = rgb(cor)
  const folha = runas.get(tinta) ?? pintura(RUNAS * CELULA, CELULA, (ctx) => pintarAlfabeto(ctx, tinta), 1)
  runas.set(tinta, folha)
  return folha
}

/** Any whole `i` names a rune. */
export function desenharRuna(ctx: Ctx, folha: Sprite, i: number, x: number, y: number, tam: number): void {
  const celula = ((i % RUNAS) + RUNAS) % RUNAS
  ctx.drawImage(folha, celula * CELULA, 0, CELULA, CELULA, x - tam / 2, y - tam / 2, tam, tam)
}

interface Faixa {
  raio: number
  lugares: number
  tam: number
  /** The rune at each place. */
  runa: (lugar: number) => number
}

/** Runes that stand along a circle round the origin, from `giro` on over the part `k` of it. */
export function desenharFaixa(
  ctx: Ctx,
  folha: Sprite,
  { raio, lugares, tam, runa }: Faixa,
  giro: number,
  k: number,
): void {
  em(ctx, 0, 0, giro + TAU / 4, () => {
    for (let i = 0; i < lugares * k; i++) {
      desenharRuna(ctx, folha, runa(i), 0, -raio, tam)
      ctx.rotate(TAU / lugares)
    }
  })
}
