export const TAU = 2 * Math.PI
/** Left and right. */
export const LADOS = [-1, 1] as const

export type Ponto = readonly [x: number, y: number]
export type Intervalo = readonly [min: number, max: number]

export const rnd = (a: number, b: number): number => a + Math.random() * (b - a)
export const sortear = ([a, b]: Intervalo): number => rnd(a, b)

export function pick<T>(lista: readonly [T, ...T[]]): T
export function pick<T>(lista: readonly T[]): T | undefined
export function pick<T>(lista: readonly T[]): T | undefined {
  return lista[Math.floor(Math.random() * lista.length)]
}

export const limitar = (x: number, min: number, max: number): number => Math.min(max, Math.max(min, x))
export const clamp01 = (x: number): number => limitar(x, 0, 1)

/** A cubic ease-out. */
export const saida = (x: number): number => 1 - (1 - clamp01(x)) ** 3

/** One step of easing toward a target, at a rate per second that doesn't depend on the frames. */
export const aproximar = (x: number, alvo: number, dt: number, k: number): number =>
  x + (alvo - x) * (1 - Math.exp(-k * dt))

/** A card's scale against the compact one. */
export const escalaDe = (w: number): number => limitar(w / 344, 0.4, 1.15)

/** Visits a list from its newest item to its oldest, and drops those for which `fn` answers exactly `false`. */
export function viver<T>(lista: T[], fn: (item: T) => unknown): void {
  for (let i = lista.length - 1; i >= 0; i--) {
    const item = lista[i]
    if (item !== undefined && fn(item) === false) lista.splice(i, 1)
  }
}

/** One step of flight; `gravidade` is in px/s². */
export function mover(corpo: Record<'x' | 'y' | 'vx' | 'vy', number>, dt: number, gravidade = 0): void {
  corpo.vy += gravidade * dt
  corpo.x += corpo.vx * dt
  corpo.y += corpo.vy * dt
}

/** The row of an effect's palette for the phase in use. */
export const faseDe = <T>(fases: readonly [T, ...T[]], f: { p: { fase: number } }): T => fases[f.p.fase] ?? fases[0]

/** A list of `n` things, each made from its index. */
export const varios = <T>(n: number, fazer: (i: number) => T): T[] => Array.from({ length: n }, (_, i) => fazer(i))

/** The point at a distance from another, in a direction. */
export const polar = (x: number, y: number, distancia: number, angulo: number): Ponto => [
  x + distancia * Math.cos(angulo),
  y + distancia * Math.sin(angulo),
]
