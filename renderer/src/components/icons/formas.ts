/*
 * The shapes that drawings share. Straight lines lie on 0.75, 2.25, 3.75…: at 16 pixels each fills one row of pixels
 * in place of halves of two. Where one line has to be the axis, the whole drawing stands half a pixel to the side.
 */

export const circulo = (x: number, y: number, r: number): string =>
  `M${x} ${y - r}a${r} ${r} 0 1 0 0 ${2 * r} ${r} ${r} 0 0 0 0 ${-2 * r}z`

/** A dot two pixels across at 16: a ring that its own line fills, and its centre. */
export const ponto = (x: number, y: number): string => `${circulo(x, y, 0.7)}M${x} ${y}h.01`

/** A rectangle with round corners. */
export const caixa = (x: number, y: number, largura: number, altura: number, r = 2.25): string =>
  [
    `M${x + r} ${y}h${largura - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${altura - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}`,
    `h${2 * r - largura}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - altura}a${r} ${r} 0 0 1 ${r} ${-r}z`,
  ].join('')
