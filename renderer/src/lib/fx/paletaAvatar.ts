/*
 * Makes a three-colour palette from an avatar's picture, from an effect's own colours, or from a
 * mixture of two palettes. For a picture, `paletaDoAvatar` loads it, shrinks it to a small canvas,
 * and has its pixels sorted by hue; the strongest hues then become the dark, dominant and accent
 * colours. Averaging and mixing happen in Oklab, and `cor` brings each wanted colour back into
 * what sRGB can show. The `avatares` map is shared: `paletaDoAvatar` fills it, and `paletaPronta`
 * reads it without waiting.
 */
import type { Ficha } from './ficha.ts'
import { hexRgb, misturar, type Rgb } from './kit/cores.ts'
import { clamp01, limitar } from './kit/numeros.ts'
import type { CorPaleta, Oklch, Paleta } from './paleta.ts'

type Oklab = readonly [l: number, a: number, b: number]

/** The side that an avatar is sampled at. */
const TAM = 24
/**
 * Must divide 360 evenly, since the number of bins is 360 / 30 = 12.
 */
const GRAUS_POR_FAIXA = 30
const CORES_PADRAO = ['#0b0c14', '#6b4aff', '#b9a6ff'] as const
/**
 * Slack for rounding in the matrices, so that a colour right on the edge of sRGB isn't taken for
 * one outside it.
 */
const FOLGA_DO_SRGB = 0.002
const GRAU = Math.PI / 180

const cada = ([a, b, c]: Rgb, fazer: (x: number) => number): Rgb => [fazer(a), fazer(b), fazer(c)]
const linear = (c: number) => (c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4)
const comGama = (c: number) => (c <= 0.0031308 ? 12.92 * c : 1.055 * c ** (1 / 2.4) - 0.055)

/**
 * The matrices hold for linear light only, so the gamma has to come off before them.
 */
export function rgbParaOklab(rgb: Rgb): Oklab {
  const [r, g, b] = cada(rgb, linear)
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b)
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b)
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b)
  return [
    0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  ]
}

function oklabParaLinear([luz, a, b]: Oklab): Rgb {
  const l = (luz + 0.3963377774 * a + 0.2158037573 * b) ** 3
  const m = (luz - 0.1055613458 * a - 0.0638541728 * b) ** 3
  const s = (luz - 0.0894841775 * a - 1.291485548 * b) ** 3
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ]
}

/**
 * Values outside sRGB are cut here. A negative one takes the straight branch of `comGama`, so no
 * root of a negative number turns it into NaN.
 */
export const oklabParaRgb = (lab: Oklab): Rgb => cada(oklabParaLinear(lab), (c) => clamp01(comGama(c)))

/**
 * `atan2` answers from -180 to 180 degrees; the shift makes -30 into 330. `matizesDe` needs this,
 * as it uses the hue to find a bin.
 */
const polar = ([l, a, b]: Oklab): Oklch => ({ l, c: Math.hypot(a, b), h: (Math.atan2(b, a) / GRAU + 360) % 360 })
const plano = ({ l, c, h }: Oklch): Oklab => [l, c * Math.cos(h * GRAU), c * Math.sin(h * GRAU)]
const emHex = (rgb: Rgb) =>
  `#${[...cada(rgb, (c) => Math.round(c * 255))].map((c) => c.toString(16).padStart(2, '0')).join('')}`
const cabe = (lch: Oklch) => oklabParaLinear(plano(lch)).every((c) => c >= -FOLGA_DO_SRGB && c <= 1 + FOLGA_DO_SRGB)

/** A colour, with as much of its chroma as a screen can show. */
export function cor(pedida: Oklch): CorPaleta {
  const oklch = { ...pedida }
  // Only chroma shrinks; lightness and hue stay. Eight steps leave about 27% of it (0.85 ** 8),
  // and what still doesn't fit is clamped on the way to RGB. The returned `oklch` holds the
  // reduced chroma, and the caller's object isn't touched.
  for (let vez = 0; vez < 8 && !cabe(oklch); vez++) oklch.c *= 0.85
  const rgb = oklabParaRgb(plano(oklch))
  return { hex: emHex(rgb), rgb, oklch }
}

export function corDeHex(hex: string): CorPaleta {
  const rgb = cada(hexRgb(hex), (c) => c / 255)
  return { hex: emHex(rgb), rgb, oklch: polar(rgbParaOklab(rgb)) }
}

export function paletaDoEfeito(ficha?: Ficha): Paleta {
  const [escura, media, clara] = ficha?.lista.cores ?? CORES_PADRAO
  return { escura: corDeHex(escura), dominante: corDeHex(media), acento: corDeHex(clara), origem: 'efeito' }
}

export function misturarPaletas(a: Paleta, b: Paleta, k = 0.5): Paleta {
  // Mixed by `a` and `b`, not by angle: hues of 350 and 10 degrees meet near 0, where averaging
  // the angles would give 180.
  const entre = (papel: Exclude<keyof Paleta, 'origem'>) =>
    cor(polar(misturar(rgbParaOklab(a[papel].rgb), rgbParaOklab(b[papel].rgb), k)))
  return { escura: entre('escura'), dominante: entre('dominante'), acento: entre('acento'), origem: 'mistura' }
}

/** A picture's hues, the strongest first; none if it is grey or empty. */
function matizesDe(rgba: Uint8ClampedArray): (Oklch & { peso: number })[] {
  const faixas = Array.from({ length: 360 / GRAUS_POR_FAIXA }, () => ({ peso: 0, l: 0, a: 0, b: 0 }))
  let opacos = 0
  let croma = 0
  for (let i = 0; i < rgba.length; i += 4) {
    const [vermelho = 0, verde = 0, azul = 0, alfa = 0] = rgba.subarray(i, i + 4)
    if (alfa < 128) continue
    opacos++
    const [l, a, b] = rgbParaOklab([vermelho / 255, verde / 255, azul / 255])
    const { c, h } = polar([l, a, b])
    const faixa = faixas[Math.floor(h / GRAUS_POR_FAIXA)]
    // Greyish, nearly black and nearly white pixels feed no bin, yet they are already counted in
    // `opacos` and so pull the mean chroma down.
    if (!faixa || c < 0.035 || l < 0.12 || l > 0.97) continue
    // The square favours vivid pixels: one with chroma 0.2 weighs four times as much as one with
    // 0.1.
    const peso = c * c
    faixa.peso += peso
    faixa.l += l * peso
    faixa.a += a * peso
    faixa.b += b * peso
    croma += c
  }
  // A small coloured spot on grey isn't enough. Of 576 opaque pixels, 50 with chroma 0.2 give 10 /
  // 576, about 0.017, and so no hues; 60 of them give 0.021 and pass.
  if (!opacos || croma / opacos < 0.02) return []
  return faixas
    .filter(({ peso }) => peso > 0)
    .map(({ peso, l, a, b }) => ({ peso, ...polar([l / peso, a / peso, b / peso]) }))
    .sort((a, b) => b.peso - a.peso)
}

export function paletaDosPixels(rgba: Uint8ClampedArray): Paleta | null {
  const [forte, ...outros] = matizesDe(rgba)
  if (!forte) return null
  // The shorter way round the circle: for 350 against 10 it is 180 - |340 - 180| = 20.
  const distancia = (h: number) => 180 - Math.abs(Math.abs(h - forte.h) - 180)
  const vizinho = { ...forte, h: (forte.h + 40) % 360 }
  // The list is sorted by weight, so this finds the strongest hue that is far enough away. A
  // picture of one hue gets an accent turned by 40 degrees instead.
  const acento = outros.find(({ peso, h }) => peso > 0.12 * forte.peso && distancia(h) >= 45) ?? vizinho
  return {
    escura: cor({ l: 0.17, c: limitar(0.45 * forte.c, 0.02, 0.07), h: forte.h }),
    dominante: cor({ l: limitar(forte.l, 0.58, 0.78), c: limitar(forte.c, 0.1, 0.26), h: forte.h }),
    acento: cor({ l: limitar(acento.l, 0.72, 0.9), c: limitar(acento.c, 0.08, 0.22), h: acento.h }),
    origem: 'avatar',
  }
}

async function carregar(endereco: string): Promise<Paleta | null> {
  try {
    const imagem = new Image()
    // Must come before `src`. Without it a picture from another origin taints the canvas, and
    // `getImageData` throws.
    if (/^https?:/.test(endereco)) imagem.crossOrigin = 'anonymous'
    imagem.src = endereco
    await imagem.decode()
    const ctx = new OffscreenCanvas(TAM, TAM).getContext('2d', { willReadFrequently: true })
    ctx?.drawImage(imagem, 0, 0, TAM, TAM)
    return ctx && paletaDosPixels(ctx.getImageData(0, 0, TAM, TAM).data)
  } catch {
    // Broken, or not ours to read: the effect keeps its own colours.
    return null
  }
}

/**
 * Keeps the promise itself, so calls that come during a load share it. `pronta` is missing until
 * the load ends, and null if it gave no palette.
 */
const avatares = new Map<string, { carga: Promise<Paleta | null>; pronta?: Paleta | null }>()

/** Each picture is read once; one that gives no palette isn't asked again. */
export async function paletaDoAvatar(endereco?: string | null): Promise<Paleta | null> {
  if (!endereco) return null
  const avatar = avatares.get(endereco) ?? { carga: carregar(endereco) }
  avatares.set(endereco, avatar)
  avatar.pronta = await avatar.carga
  return avatar.pronta
}

/** `undefined` until the picture has been read. */
export const paletaPronta = (endereco: string): Paleta | null | undefined => avatares.get(endereco)?.pronta
