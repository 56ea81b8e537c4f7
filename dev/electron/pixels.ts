// Pictures as Electron hands them out: blue, green, red and alpha, row after row.
import { inflateSync } from 'node:zlib'
import type { Rectangle, Size } from 'electron'

export interface Pixels extends Size {
  bgra: Buffer
  /** Pixels from one row's start to the next one's, in a part of a wider picture. */
  passo?: number
}

export const emBranco = ({ width, height }: Size): Pixels => ({ width, height, bgra: Buffer.alloc(4 * width * height) })

/** Copies a picture onto another at this place; what falls outside is lost. */
export function colar(de: Pixels, em: Pixels, x: number, y: number): Pixels {
  const [x0, x1] = [Math.max(0, -x), Math.min(de.width, em.width - x)]
  for (let linha = Math.max(0, -y); x0 < x1 && linha < Math.min(de.height, em.height - y); linha++) {
    const inicio = linha * (de.passo ?? de.width)
    de.bgra.copy(em.bgra, 4 * ((y + linha) * em.width + x + x0), 4 * (inicio + x0), 4 * (inicio + x1))
  }
  return em
}

export const copiar = (de: Pixels): Pixels => colar(de, emBranco(de), 0, 0)

/** A part that shares its pixels with the whole, as Electron's does. */
export function recortar(de: Pixels, { x, y, width, height }: Rectangle): Pixels {
  const dentro = (inicio: number, lado: number, limite: number) => Math.max(0, Math.min(lado, limite - inicio))
  const passo = de.passo ?? de.width
  const bgra = de.bgra.subarray(4 * (y * passo + x))
  return { width: dentro(x, width, de.width), height: dentro(y, height, de.height), passo, bgra }
}

const palavrasDe = ({ bgra }: Pixels) => new Int32Array(bgra.buffer, bgra.byteOffset, bgra.length / 4)

/** `peso` 256ths of the way from one pixel to another, two channels to a multiplication. */
function entre(a: number, b: number, peso: number): number {
  if (a === b) return a
  const pares = Math.imul(a & 0xff00ff, 256 - peso) + Math.imul(b & 0xff00ff, peso)
  const impares = Math.imul((a >>> 8) & 0xff00ff, 256 - peso) + Math.imul((b >>> 8) & 0xff00ff, peso)
  return ((pares >>> 8) & 0xff00ff) | (impares & 0xff00ff00)
}

function misturar(destino: Int32Array, deCima: Int32Array, deBaixo: Int32Array, peso: number): void {
  for (let x = 0; x < destino.length; x++) destino[x] = entre(deCima[x] ?? 0, deBaixo[x] ?? 0, peso)
}

/** Where each new pixel lies among the old ones, in 256ths. */
const origens = (antes: number, depois: number) =>
  Int32Array.from(
    { length: depois },
    (_, i) => 256 * Math.max(0, Math.min(antes - 1, ((i + 0.5) * antes) / depois - 0.5)),
  )

/** Bilinear. */
export function redimensionar(de: Pixels, { width, height }: Size): Pixels {
  if (width === de.width && height === de.height) return de
  const [fonte, colunas] = [palavrasDe(de), origens(de.width, width)]
  const largas = new Int32Array(width * (de.height + 1))
  for (let y = 0, i = 0; y < de.height; y++) {
    for (let x = 0; x < width; x++) {
      const origem = colunas[x] ?? 0
      const p = y * (de.passo ?? de.width) + (origem >> 8)
      largas[i++] = entre(fonte[p] ?? 0, fonte[p + 1] ?? 0, origem & 255)
    }
  }
  const nova = emBranco({ width, height })
  const destino = palavrasDe(nova)
  const linha = (palavras: Int32Array, y: number) => palavras.subarray(y * width, (y + 1) * width)
  origens(de.height, height).forEach((origem, y) => {
    misturar(linha(destino, y), linha(largas, origem >> 8), linha(largas, (origem >> 8) + 1), origem & 255)
  })
  return nova
}

/** By the PNG's colour type: where a pixel has its blue, green, red and alpha. */
const CANAIS: Record<number, number[]> = { 0: [0, 0, 0], 2: [2, 1, 0], 4: [0, 0, 0, 1], 6: [2, 1, 0, 3] }

/** What a PNG's filter expects a byte to be, from those at its left, above it, and above that left one. */
function prever(filtro: number, a: number, b: number, c: number): number {
  if (filtro < 4) return [0, a, b, (a + b) >> 1][filtro] ?? 0
  const [da, db, dc] = [Math.abs(b - c), Math.abs(a - c), Math.abs(a + b - 2 * c)]
  return da <= db && da <= dc ? a : db <= dc ? b : c
}

/** Of eight bits a channel, without a palette or interlacing. */
export function lerPng(png: Buffer): Pixels {
  const ordem = CANAIS[png.readUInt8(25)]
  if (!ordem || png[24] !== 8 || png[28]) throw new Error('A casca não lê este tipo de PNG.')
  const blocos: Buffer[] = []
  for (let i = 8; i < png.length; i += png.readUInt32BE(i) + 12) {
    if (png.toString('latin1', i + 4, i + 8) === 'IDAT') blocos.push(png.subarray(i + 8, i + 8 + png.readUInt32BE(i)))
  }
  const bytes = inflateSync(Buffer.concat(blocos))
  const lida = emBranco({ width: png.readUInt32BE(16), height: png.readUInt32BE(20) })
  const canais = Math.max(...ordem) + 1
  const passo = 1 + canais * lida.width
  const byte = (x: number, y: number) => (x < 0 || y < 0 ? 0 : (bytes[y * passo + 1 + x] ?? 0))
  for (let y = 0, i = 0; y < lida.height; y++) {
    const filtro = bytes.readUInt8(y * passo)
    for (let x = 0; x < passo - 1; x++) {
      bytes[y * passo + 1 + x] =
        byte(x, y) + prever(filtro, byte(x - canais, y), byte(x, y - 1), byte(x - canais, y - 1))
    }
    for (let x = 0; x < lida.width; x++) {
      for (let canal = 0; canal < 4; canal++) {
        const lugar = ordem[canal]
        lida.bgra[i++] = lugar === undefined ? 255 : byte(x * canais + lugar, y)
      }
    }
  }
  return lida
}
