/*
 * Encodes a picture as PNG bytes in memory. A callback gives the colour of each pixel, row after
 * row; the packed rows are deflated and framed, between header and end mark, as blocks with their
 * length and checksum.
 */
import { crc32, deflateSync } from 'node:zlib'

type Pixel =
  | readonly [cinza: number, alfa: number]
  | readonly [r: number, g: number, b: number]
  | readonly [r: number, g: number, b: number, alfa: number]

/** By the number of channels. */
const TIPO_DE_COR = { 2: 4, 3: 2, 4: 6 }

function bloco(tipo: string, dados: Buffer): Buffer {
  // The length counts the data alone, but the checksum covers type and data: hence the slice from
  // 4 to -4.
  const feito = Buffer.concat([Buffer.alloc(4), Buffer.from(tipo), dados, Buffer.alloc(4)])
  feito.writeUInt32BE(dados.length)
  feito.writeUInt32BE(crc32(feito.subarray(4, -4)), feito.length - 4)
  return feito
}

/** A picture of eight bits a channel. */
export function png(largura: number, altura: number, corEm: (x: number, y: number) => Pixel): Buffer<ArrayBuffer> {
  // Pixel (0, 0) sets the channel count for the whole buffer, so the callback must return equally
  // many everywhere.
  const canais = corEm(0, 0).length
  const linhas = Buffer.alloc(altura * (1 + largura * canais))
  let i = 0
  for (let y = 0; y < altura; y++) {
    linhas[i++] = 0
    for (let x = 0; x < largura; x++) for (const canal of corEm(x, y)) linhas[i++] = Math.round(canal)
  }
  const cabeca = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, TIPO_DE_COR[canais], 0, 0, 0])
  cabeca.writeUInt32BE(largura)
  cabeca.writeUInt32BE(altura, 4)
  const blocos = [bloco('IHDR', cabeca), bloco('IDAT', deflateSync(linhas)), bloco('IEND', Buffer.alloc(0))]
  return Buffer.concat([Buffer.from('89504e470d0a1a0a', 'hex'), ...blocos])
}
