// A sale's notice is found by the green bar at its left edge.

/** First and last column and row. */
export interface Barra {
  x0: number
  x1: number
  y0: number
  y1: number
}

interface Limites {
  minAltura: number
  maxAltura: number
  maxLargura: number
}

/** Of height to width. */
const MENOR_PROPORCAO = 2.5

export const ehVerdeDoAviso = (r: number, g: number, b: number): boolean =>
  g >= 170 && r <= 150 && b <= 140 && g - r >= 70 && g - b >= 70

/** A column's green runs of at least `minAltura`, from the top. One pixel of another colour doesn't end a run. */
function trechosDaColuna(bgra: Uint8Array, w: number, h: number, x: number, minAltura: number): Barra[] {
  const verde = (y: number) => {
    const i = 4 * (y * w + x)
    return y >= 0 && y < h && ehVerdeDoAviso(bgra[i + 2] ?? 0, bgra[i + 1] ?? 0, bgra[i] ?? 0)
  }
  const ponta = (de: number, passo: number) => {
    let y = de
    while (verde(y + passo) || verde(y + 2 * passo)) y += passo
    return y
  }
  const trechos: Barra[] = []
  // No run that counts fits between two looks this far apart, so most pixels are never read.
  for (let y = 0; y < h; y += minAltura + 1) {
    const dentro = verde(y) ? y : y + 1
    if (!verde(dentro)) continue
    const [y0, y1] = [ponta(dentro, -1), ponta(dentro, 1)]
    if (y1 - y0 + 1 >= minAltura) trechos.push({ x0: x, x1: x, y0, y1 })
    y = y1 + 1
  }
  return trechos
}

/** The bars of a picture, top first. */
export function acharBarras(bgra: Uint8Array, w: number, h: number, limites: Limites): Barra[] {
  const barras: Barra[] = []
  /** Those that reach the column before, and so may still grow. */
  let abertas: Barra[] = []
  for (let x = 0; x < w; x++) {
    abertas = abertas.filter(({ x1 }) => x1 === x - 1)
    for (const trecho of trechosDaColuna(bgra, w, h, x, limites.minAltura)) {
      const barra = abertas.find(({ y0, y1 }) => y0 <= trecho.y1 && trecho.y0 <= y1)
      if (barra) {
        barra.x1 = x
        barra.y0 = Math.min(barra.y0, trecho.y0)
        barra.y1 = Math.max(barra.y1, trecho.y1)
      } else {
        barras.push(trecho)
        abertas.push(trecho)
      }
    }
  }
  return barras
    .filter(({ x0, x1, y0, y1 }) => {
      const [largura, altura] = [x1 - x0 + 1, y1 - y0 + 1]
      return largura <= limites.maxLargura && altura <= limites.maxAltura && altura >= MENOR_PROPORCAO * largura
    })
    .sort((a, b) => a.y0 - b.y0)
}
