// From a notice's picture to its amount.

/** The least luma of ink, in thousandths. */
const MENOR_TINTA = 170_000
const MARGEM = 40
/** "+" and "$". */
const SINAIS = 2
const MAIOR_VALOR = 50_000_000

/** A glyph's first and last column. */
type Letra = [number, number]

export interface Digitos {
  /** Black on white. */
  bgra: Buffer
  width: number
  height: number
  letras: number
}

function marcarTinta(bgra: Uint8Array): Uint8Array {
  const tinta = new Uint8Array(bgra.length / 4)
  for (let p = 0, i = 0; p < tinta.length; p++, i += 4) {
    if (114 * (bgra[i] ?? 0) + 587 * (bgra[i + 1] ?? 0) + 299 * (bgra[i + 2] ?? 0) >= MENOR_TINTA) tinta[p] = 1
  }
  return tinta
}

/** The runs of columns that hold ink, from the left. */
export function acharLetras(tinta: Uint8Array, w: number, h: number): Letra[] {
  const letras: Letra[] = []
  for (let x = 0; x < w; x++) {
    let y = 0
    while (y < h && !tinta[y * w + x]) y++
    if (y === h) continue
    const ultima = letras.at(-1)
    if (ultima?.[1] === x - 1) ultima[1] = x
    else letras.push([x, x])
  }
  return letras
}

/** The widest gap lies between the bar and the text. */
function letrasDoValor(letras: Letra[]): Letra[] {
  const vaos = letras.slice(1).map(([inicio], i) => inicio - (letras[i]?.[1] ?? 0))
  return letras.slice(vaos.indexOf(Math.max(...vaos)) + 1 + SINAIS)
}

/** The amount alone, as text recognition likes it: the signs before it would be read as digits. */
export function prepararDigitos(bgra: Uint8Array, w: number, h: number): Digitos | null {
  const tinta = marcarTinta(bgra)
  const letras = letrasDoValor(acharLetras(tinta, w, h))
  const [x0, x1] = [letras[0]?.[0], letras.at(-1)?.[1]]
  if (x0 === undefined || x1 === undefined) return null

  const linhas = Array.from({ length: h }, (_, y) => tinta.subarray(y * w + x0, y * w + x1 + 1))
  const temTinta = (linha: Uint8Array) => linha.includes(1)
  const caixa = linhas.slice(linhas.findIndex(temTinta), linhas.findLastIndex(temTinta) + 1)
  const [width, height] = [x1 - x0 + 1 + 2 * MARGEM, caixa.length + 2 * MARGEM]
  const folha = Buffer.alloc(4 * width * height, 255)
  caixa.forEach((linha, y) => {
    for (let x = 0, i = 4 * ((y + MARGEM) * width + MARGEM); x < linha.length; x++, i += 4) {
      if (linha[x]) folha[i] = folha[i + 1] = folha[i + 2] = 0
    }
  })
  return { bgra: folha, width, height, letras: letras.length }
}

/** The first number of a recognised text. Separators in the wrong places mean that it was misread. */
export function lerValor(texto: string): number | null {
  const numero = texto.match(/\d(?:[\d., ]*\d)?/)?.[0].replaceAll(' ', '')
  if (!numero || !/^(\d+|\d{1,3}([.,]\d{3})+)$/.test(numero)) return null
  const valor = Number(numero.replace(/\D/g, ''))
  return valor > 0 && valor <= MAIOR_VALOR ? valor : null
}
