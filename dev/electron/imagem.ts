import { readFileSync } from 'node:fs'
import type * as Electron from 'electron'

const ASSINATURA = Buffer.from('89504e470d0a1a0a', 'hex')

const ehPng = (bytes: Buffer) =>
  bytes.subarray(0, 8).equals(ASSINATURA) &&
  bytes.toString('latin1', 12, 16) === 'IHDR' &&
  bytes.toString('latin1', bytes.length - 8, bytes.length - 4) === 'IEND'

/** A PNG picture. Nothing here draws it, so another size is only noted. */
export class NativeImage {
  readonly #png: Buffer
  readonly #tamanho: Electron.Size

  constructor(png: Buffer, tamanho?: Electron.Size) {
    this.#png = png
    this.#tamanho = tamanho ?? {
      width: png.length ? png.readUInt32BE(16) : 0,
      height: png.length ? png.readUInt32BE(20) : 0,
    }
  }
  isEmpty() {
    return !this.#png.length
  }
  getSize() {
    return this.#tamanho
  }
  resize({ width, height }: Electron.ResizeOptions) {
    const antes = this.#tamanho
    return new NativeImage(this.#png, {
      width: width ?? Math.round((antes.width * (height ?? 0)) / antes.height),
      height: height ?? Math.round((antes.height * (width ?? 0)) / antes.width),
    })
  }
  toPNG() {
    return this.#png
  }
  toDataURL() {
    return `data:image/png;base64,${this.#png.toString('base64')}`
  }
}

const vazia = () => new NativeImage(Buffer.alloc(0))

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
