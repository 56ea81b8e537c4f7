import type { Ceu, Ponto, Rgb } from '../../../kit/index.ts'

export interface Fase {
  ceu: Ceu
  horizonte: Rgb
  nuvem: { luz: Rgb; sombra: Rgb; base: Rgb }
  /** Where the cloud is lit from. */
  luzDe: Ponto
  /** The sun, or at night the moon: `x` is a part of the cover's width, `y` and `r` of its height. */
  astro: { x: number; y: number; r: number; cor: Rgb; halo: Rgb; lua?: true }
  silhueta: string
  passaro: string
  /** The wind chime's paper and glass. */
  fita: Rgb
  vidro: Rgb
  /** After the rain: a rainbow, and drops on the wires. */
  arcoIris?: true
}

/** Natsu, Tasogare, Hoshizora, Ame-agari. */
export const FASES: readonly [Fase, ...Fase[]] = [
  {
    ceu: ['#0f3fb8', '#2f86ec', '#a9dcff'],
    horizonte: [214, 240, 255],
    nuvem: { luz: [255, 255, 255], sombra: [150, 176, 222], base: [118, 146, 204] },
    luzDe: [0.34, -0.42],
    astro: { x: 0.8, y: 0.06, r: 0.13, cor: [255, 252, 232], halo: [255, 246, 214] },
    silhueta: '#0b1a3c',
    passaro: '#13203f',
    fita: [80, 170, 255],
    vidro: [190, 230, 255],
  },
  {
    ceu: ['#1d1d5c', '#9a4a8e', '#ffae6b'],
    horizonte: [255, 196, 140],
    nuvem: { luz: [255, 214, 168], sombra: [126, 92, 150], base: [96, 66, 128] },
    luzDe: [0.42, 0.08],
    astro: { x: 0.9, y: 0.78, r: 0.2, cor: [255, 228, 170], halo: [255, 160, 96] },
    silhueta: '#1a0d26',
    passaro: '#1d0f28',
    fita: [255, 120, 150],
    vidro: [255, 220, 200],
  },
  {
    ceu: ['#030722', '#0f2156', '#24467e'],
    horizonte: [60, 96, 160],
    nuvem: { luz: [128, 150, 214], sombra: [34, 50, 100], base: [20, 30, 70] },
    luzDe: [-0.32, -0.44],
    astro: { x: 0.16, y: 0.16, r: 0.1, cor: [240, 244, 255], halo: [170, 196, 255], lua: true },
    silhueta: '#02040f',
    passaro: '#050916',
    fita: [150, 130, 255],
    vidro: [180, 200, 255],
  },
  {
    ceu: ['#3567b4', '#7fb6ea', '#e6f4ff'],
    horizonte: [236, 246, 255],
    nuvem: { luz: [248, 251, 255], sombra: [148, 162, 192], base: [120, 132, 166] },
    luzDe: [-0.36, -0.38],
    astro: { x: 0.14, y: 0.1, r: 0.11, cor: [255, 255, 240], halo: [255, 250, 220] },
    silhueta: '#14203a',
    passaro: '#16213a',
    fita: [90, 210, 170],
    vidro: [210, 240, 255],
    arcoIris: true,
  },
]
