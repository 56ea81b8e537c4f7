// From a notice's picture to its amount.

/** The least luma of ink, in thousandths. */
const MENOR_TINTA = 170_000
/** With less green, no red and blue reach that. */
const MENOR_VERDE = 111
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

function marcarTinta(bgra: Uint8Array): Buffer {
  const tinta = Buffer.alloc(bgra.length / 4)
  for (let i = 0; i < bgra.length; i += 4) {
    const verde = bgra[i + 1] ?? 0
    if (verde < MENOR_VERDE) continue
    if (114 * (bgra[i] ?? 0) + 587 * verde + 299 * (bgra[i + 2] ?? 0) >= MENOR_TINTA) tinta[i >> 2] = 1
  }
  return tinta
}

/** The runs of ink in a row of marks. A buffer's own search leaps over the empty stretches, which are most of it. */
function trechosDe(linha: Buffer): Letra[] {
  const trechos: Letra[] = []
  for (let x = linha.indexOf(1); x >= 0; x = linha.indexOf(1, x)) {
    const inicio = x
    while (x < linha.length && linha[x]) x++
    trechos.push([inicio, x - 1])
  }
  return trechos
}

/** The runs of columns that hold ink, from the left. */
export function acharLetras(tinta: Buffer, w: number, h: number): Letra[] {
  const colunas = Buffer.alloc(w)
  for (let y = 0; y < h; y++) {
    for (const [x0, x1] of trechosDe(tinta.subarray(y * w, (y + 1) * w))) for (let x = x0; x <= x1; x++) colunas[x] = 1
  }
  return trechosDe(colunas)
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
