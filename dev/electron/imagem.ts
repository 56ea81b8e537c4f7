import { readFileSync } from 'node:fs'
import type * as Electron from 'electron'
import { png } from '../arte/png.ts'
import { copiar, lerPng, type Pixels, recortar, redimensionar } from './pixels.ts'

const ASSINATURA = Buffer.from('89504e470d0a1a0a', 'hex')

const ehPng = (bytes: Buffer) =>
  bytes.subarray(0, 8).equals(ASSINATURA) &&
  bytes.toString('latin1', 12, 16) === 'IHDR' &&
  bytes.toString('latin1', bytes.length - 8, bytes.length - 4) === 'IEND'

const NADA = Buffer.alloc(0)

/** A picture's file, as it came. */
interface Arquivo extends Electron.Size {
  tipo: 'png' | 'jpeg'
  bytes: Buffer
}

/** A picture at another size, whose pixels are worked out for whoever asks for them. */
interface Redimensionada extends Electron.Size {
  de: Pixels
}

type Fonte = Arquivo | Pixels | Redimensionada

/** A picture. Nothing here reads or writes JPEG: one that came so has no pixels, and no other becomes one. */
export class NativeImage {
  readonly #fonte: Fonte

  constructor(fonte: Fonte) {
    this.#fonte = fonte
  }
  #pixels(): Pixels {
    if ('bgra' in this.#fonte) return this.#fonte
    if ('de' in this.#fonte) return redimensionar(this.#fonte.de, this.#fonte)
    if (this.#fonte.tipo === 'png') return lerPng(this.#fonte.bytes)
    throw new Error('A casca não lê os pixels de um JPEG.')
  }
  #arquivo(): Pick<Arquivo, 'tipo' | 'bytes'> {
    if ('bytes' in this.#fonte) return this.#fonte
    const [{ width, height }, bgra] = [this.getSize(), this.toBitmap()]
    const corEm = (x: number, y: number) => {
      const i = 4 * (y * width + x)
      return [bgra[i + 2] ?? 0, bgra[i + 1] ?? 0, bgra[i] ?? 0, bgra[i + 3] ?? 0] as const
    }
    return { tipo: 'png', bytes: this.isEmpty() ? NADA : png(width, height, corEm) }
  }
  isEmpty() {
    return !this.#fonte.width || !this.#fonte.height
  }
  getSize() {
    return { width: this.#fonte.width, height: this.#fonte.height }
  }
  crop(parte: Electron.Rectangle) {
    return new NativeImage(recortar(this.#pixels(), parte))
  }
  resize({ width, height }: Electron.ResizeOptions) {
    if (this.isEmpty()) return this
    const antes = this.#fonte
    const depois = {
      width: width ?? Math.round((antes.width * (height ?? 0)) / antes.height),
      height: height ?? Math.round((antes.height * (width ?? 0)) / antes.width),
    }
    if (depois.width === antes.width && depois.height === antes.height) return new NativeImage(this.#pixels())
    return new NativeImage({ de: this.#pixels(), ...depois })
  }
  toBitmap() {
    return ('bgra' in this.#fonte ? copiar(this.#fonte) : this.#pixels()).bgra
  }
  toPNG() {
    const { tipo, bytes } = this.#arquivo()
    return tipo === 'png' ? bytes : NADA
  }
  toJPEG(_qualidade: number) {
    return 'bytes' in this.#fonte && this.#fonte.tipo === 'jpeg' ? this.#fonte.bytes : NADA
  }
  toDataURL() {
    const { tipo, bytes } = this.#arquivo()
    return `data:image/${tipo};base64,${bytes.toString('base64')}`
  }
}

const vazia = () => new NativeImage({ width: 0, height: 0, bgra: NADA })

export const nativeImage = {
  createEmpty: vazia,
  createFromBuffer: (bytes: Buffer) =>
    ehPng(bytes)
      ? new NativeImage({ tipo: 'png', bytes, width: bytes.readUInt32BE(16), height: bytes.readUInt32BE(20) })
      : vazia(),
  createFromBitmap(bgra: Buffer, { width, height }: Electron.Size) {
    if (bgra.length !== 4 * width * height) throw new Error('invalid buffer size')
    return new NativeImage({ width, height, bgra: Buffer.from(bgra) })
  },
  createFromPath(arquivo: string) {
    try {
      return nativeImage.createFromBuffer(readFileSync(arquivo))
    } catch {
      return vazia()
    }
  },
}
