// The notices' type: each sign is a few strokes, in a box one high whose top is 0.

export type Ponto = readonly [x: number, y: number]

/** Along an ellipse, in degrees clockwise from its right. */
const arco = (x: number, y: number, rx: number, ry: number, de: number, ate: number): Ponto[] =>
  Array.from({ length: 21 }, (_, i) => {
    const angulo = ((de + ((ate - de) * i) / 20) * Math.PI) / 180
    return [x + rx * Math.cos(angulo), y + ry * Math.sin(angulo)]
  })

/** Straight lines through these places: x, y, x, y… */
const reta = (...lugares: number[]): Ponto[] => lugares.flatMap((x, i) => (i % 2 ? [] : [[x, lugares[i + 1] ?? 0]]))

const SEIS = [arco(0.28, 0.69, 0.28, 0.31, 0, 360), [...arco(0.31, 0.5, 0.31, 0.5, 310, 180), ...reta(0, 0.69)]]

export const LETRAS: Record<string, Ponto[][]> = {
  '0': [[...arco(0.28, 0.38, 0.28, 0.38, 180, 360), ...arco(0.28, 0.62, 0.28, 0.38, 0, 180), ...reta(0, 0.38)]],
  '1': [reta(0, 0.16, 0.26, 0, 0.26, 1), reta(0, 1, 0.52, 1)],
  '2': [[...arco(0.27, 0.26, 0.27, 0.26, 190, 395), ...reta(0, 1, 0.56, 1)]],
  '3': [arco(0.26, 0.24, 0.26, 0.24, 205, 460), arco(0.27, 0.74, 0.29, 0.26, 260, 520)],
  '4': [reta(0.46, 1, 0.46, 0, 0, 0.7, 0.62, 0.7)],
  '5': [[...reta(0.52, 0, 0.08, 0), ...arco(0.26, 0.68, 0.3, 0.32, 222, 510)]],
  '6': SEIS,
  '7': [reta(0, 0, 0.56, 0, 0.18, 1)],
  '8': [arco(0.28, 0.23, 0.25, 0.23, 0, 360), arco(0.28, 0.73, 0.28, 0.27, 0, 360)],
  '9': SEIS.map((traco) => traco.map(([x, y]) => [0.56 - x, 1 - y])),
  '.': [arco(0.02, 0.98, 0.02, 0.02, 0, 360)],
  '+': [reta(0, 0.55, 0.56, 0.55), reta(0.28, 0.27, 0.28, 0.83)],
  $: [
    [...arco(0.27, 0.28, 0.25, 0.21, 335, 90), ...arco(0.27, 0.71, 0.27, 0.22, 270, 515)],
    reta(0.27, -0.08, 0.27, 1.08),
  ],
}
