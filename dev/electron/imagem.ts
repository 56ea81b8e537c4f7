import { readFileSync } from 'node:fs'
import type * as Electron from 'electron'

const ASSINATURA = Buffer.from('89504e470d0a1a0a', 'hex')

const ehPng = (bytes: Buffer) =>
  bytes.subarray(0, 8).equals(ASSINATURA) &&
  bytes.toString('latin1', 12, 16) === 'IHDR' &&
  bytes.toString('latin1', bytes.length - 8, bytes.length - 4) === 'IEND'

const tamanhoDoPng = (png: Buffer): Electron.Size =>
  png.length ? { width: png.readUInt32BE(16), height: png.readUInt32BE(20) } : { width: 0, height: 0 }

const NADA = Buffer.alloc(0)

/** A picture as it came. Nothing here draws it: another size is only noted, and the other format is empty. */
export class NativeImage {
  readonly #bytes: Buffer
  readonly #tamanho: Electron.Size
  readonly #tipo: 'png' | 'jpeg'

  constructor(bytes: Buffer, tamanho = tamanhoDoPng(bytes), tipo: 'png' | 'jpeg' = 'png') {
    this.#bytes = bytes
    this.#tamanho = tamanho
    this.#tipo = tipo
  }
  isEmpty() {
    return !this.#bytes.length
  }
  getSize() {
    return this.#tamanho
  }
  resize({ width, height }: Electron.ResizeOptions) {
    const antes = this.#tamanho
    const depois = {
      width: width ?? Math.round((antes.width * (height ?? 0)) / antes.height),
      height: height ?? Math.round((antes.height * (width ?? 0)) / antes.width),
    }
    return new NativeImage(this.#bytes, depois, this.#tipo)
  }
  toPNG() {
    return this.#tipo === 'png' ? this.#bytes : NADA
  }
  toJPEG(_qualidade: number) {
    return this.#tipo === 'jpeg' ? this.#bytes : NADA
  }
  toDataURL() {
    return `data:image/${this.#tipo};base64,${this.#bytes.toString('base64')}`
  }
}

const vazia = () => new NativeImage(NADA)

export const nativeImage = {
  createEmpty: vazia,
  createFromBuffer: (bytes: Buffer) => (ehPng(bytes) ? new NativeImage(bytes) : vazia()),
  createFromPath(arquivo: string) {
    try {
      return nativeImage.createFromBuffer(readFileSync(arquivo))
    } catch {
      return vazia()
    }
  },
}
