/**
 * A picture takes four bytes a pixel once it is drawn, however small its file is: one colour on 20,000 × 20,000 fits in
 * 49 KB, and then fills 1.6 GB.
 */
export const MAIOR_IMAGEM_PX = 40_000_000
/** How much of a file it takes to know: a photo's notes and preview may stand before its size. */
export const INICIO_DA_IMAGEM = 4 * 1024 * 1024

/** Every process has it, though this folder is typed for none of them. */
declare const atob: (base64: string) => string

type Medidas = [w: number, h: number]

const EXTENSAO_DO_GIF = 0x21
/** The name of the box that holds an AVIF's size. */
const ISPE = 0x69737065

/** The sizes stand in the first segment that begins a frame (SOF). */
function medirJpeg(bytes: DataView): Medidas | undefined {
  for (let i = 2; bytes.getUint8(i) === 0xff; i += 2 + bytes.getUint16(i + 2)) {
    const marca = bytes.getUint8(i + 1)
    const comecaQuadro = marca >= 0xc0 && marca <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marca)
    if (comecaQuadro) return [bytes.getUint16(i + 7), bytes.getUint16(i + 5)]
  }
  return undefined
}

/** The first frame may be larger than the screen that the file tells of, and then counts. */
function medirGif(bytes: DataView): Medidas | undefined {
  const bandeiras = bytes.getUint8(10)
  let i = 13 + (bandeiras & 0x80 ? 3 * 2 ** ((bandeiras & 7) + 1) : 0)
  while (bytes.getUint8(i) === EXTENSAO_DO_GIF) {
    i += 2
    while (bytes.getUint8(i)) i += 1 + bytes.getUint8(i)
    i++
  }
  const lado = (tela: number, quadro: number) =>
    Math.max(bytes.getUint16(tela, true), bytes.getUint16(i + quadro, true) + bytes.getUint16(i + quadro + 4, true))
  return [lado(6, 1), lado(8, 3)]
}

/** A large one is made of tiles, which tell their sizes too. */
function medirAvif(bytes: DataView): Medidas | undefined {
  let maior: Medidas = [0, 0]
  for (let i = 0; i <= bytes.byteLength - 16; i++) {
    if (bytes.getUint32(i) !== ISPE) continue
    const [w, h] = [bytes.getUint32(i + 8), bytes.getUint32(i + 12)]
    if (w * h > maior[0] * maior[1]) maior = [w, h]
  }
  return maior[0] ? maior : undefined
}

const AVIF = /^.{4}ftypavi[fs]/s

const FORMATOS: [inicio: RegExp, medir: (bytes: DataView) => Medidas | undefined][] = [
  [/^\x89PNG/, (b) => [b.getUint32(16), b.getUint32(20)]],
  [/^\xff\xd8/, medirJpeg],
  [/^GIF8/, medirGif],
  [/^RIFF.{4}WEBPVP8 /s, (b) => [b.getUint16(26, true) & 0x3fff, b.getUint16(28, true) & 0x3fff]],
  [/^RIFF.{4}WEBPVP8L/s, (b) => [1 + (b.getUint32(21, true) & 0x3fff), 1 + ((b.getUint32(21, true) >> 14) & 0x3fff)]],
  [/^RIFF.{4}WEBPVP8X/s, (b) => [1 + (b.getUint32(23, true) >>> 8), 1 + (b.getUint32(26, true) >>> 8)]],
  [/^BM/, (b) => [b.getInt32(18, true), Math.abs(b.getInt32(22, true))]],
  [AVIF, medirAvif],
]

/** A picture's width and height, read from the beginning of its file; nothing when that is no picture's. */
export function medirImagem(inicio: Uint8Array): Medidas | undefined {
  const assinatura = String.fromCharCode(...inicio.subarray(0, 16))
  const medir = FORMATOS.find(([comeco]) => comeco.test(assinatura))?.[1]
  try {
    return medir?.(new DataView(inicio.buffer, inicio.byteOffset, inicio.byteLength))
  } catch {
    // It ends before it tells.
    return undefined
  }
}

/** Whether this is a picture that won't fill the memory once it is drawn, which its file's size doesn't tell. */
export function cabeNaMemoria(inicio: Uint8Array): boolean {
  const [w, h] = medirImagem(inicio) ?? [Infinity, 1]
  return w * h <= MAIOR_IMAGEM_PX
}

/** How much of an address is decoded first: it tells nearly every portrait's size. */
const CABECALHO = 1024

function emBytes(texto: string): Uint8Array {
  const bytes = new Uint8Array(texto.length)
  // `from` takes ten times as long.
  for (let i = 0; i < texto.length; i++) bytes[i] = texto.charCodeAt(i)
  return bytes
}

/** The same of a picture that is its own address, as portraits are. Any other address says nothing of its size. */
export function enderecoCabe(endereco: string): boolean {
  if (!/^\s*data:/i.test(endereco)) return true
  const base64 = endereco.slice(endereco.indexOf(',') + 1)
  const cabeca = base64.slice(0, CABECALHO).replace(/\s/g, '')
  try {
    // A thousand people come at a time, whenever one of them changes. An AVIF's largest part may stand anywhere.
    const comeco = atob(cabeca.slice(0, cabeca.length - (cabeca.length % 4)))
    const basta = !AVIF.test(comeco) && medirImagem(emBytes(comeco))
    return cabeNaMemoria(emBytes(basta ? comeco : atob(base64)))
  } catch {
    // Not in base64.
    return false
  }
}
