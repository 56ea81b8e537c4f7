/** From 0 to 255, unless told otherwise. */
export type Rgb = readonly [r: number, g: number, b: number]

export const BRANCO: Rgb = [255, 255, 255]

export const rgba = ([r, g, b]: Rgb, a: number): string => `rgba(${r},${g},${b},${a})`

/** The same with whole channels. */
export const rgb = ([r, g, b]: Rgb, a = 1): string => `rgba(${r | 0},${g | 0},${b | 0},${a})`

/** Neither rounded nor clamped: beyond 1 it goes past `b`. */
export const misturar = (a: Rgb, b: Rgb, k: number): Rgb => [
  a[0] + (b[0] - a[0]) * k,
  a[1] + (b[1] - a[1]) * k,
  a[2] + (b[2] - a[2]) * k,
]

export function hexRgb(hex: string): Rgb {
  const n = Number.parseInt(hex.slice(1), 16)
  return [n >> 16, (n >> 8) & 255, n & 255]
}
