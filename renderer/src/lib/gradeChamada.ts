// The arithmetic of the call's stage: how large its tiles can be, and where they go. All in pixels.

export interface Tamanho {
  largura: number
  altura: number
}

export interface Grade extends Tamanho {
  colunas: number
  linhas: number
}

export interface Caixa extends Tamanho {
  x: number
  y: number
}

const GAP = 10
const GAP_DA_FITA = 8
/** A stage narrower or taller than this has its strip below, not beside. */
const ESTREITO = 640
const ALTO = 0.62
/** Areas this close count as equal. */
const EMPATE = 0.5

/** The columns and rows in which `n` tiles come out largest; of two equal grids, the one with fewer empty cells. */
export function melhorGrade(n: number, largura: number, altura: number, { gap = GAP, aspecto = 16 / 9 } = {}): Grade {
  if (!n || largura <= 0 || altura <= 0) return { colunas: 1, linhas: 1, largura: 0, altura: 0 }
  let melhor = { colunas: 1, linhas: n, largura: 0, altura: 0 }
  for (let colunas = 1; colunas <= n; colunas++) {
    const linhas = Math.ceil(n / colunas)
    let w = (largura - gap * (colunas - 1)) / colunas
    let h = w / aspecto
    if (linhas * h + gap * (linhas - 1) > altura) {
      h = (altura - gap * (linhas - 1)) / linhas
      w = h * aspecto
    }
    if (w <= 0 || h <= 0) continue
    const ganho = w * h - melhor.largura * melhor.altura
    const maisCheia = colunas * linhas < melhor.colunas * melhor.linhas
    if (ganho > EMPATE || (Math.abs(ganho) <= EMPATE && maisCheia)) {
      melhor = { colunas, linhas, largura: Math.floor(w), altura: Math.floor(h) }
    }
  }
  return melhor
}

/** Equal tiles in rows: the box that they fill, their grid, and the gap between them. */
export interface Bloco {
  caixa: Caixa
  grade: Grade
  gap: number
}

function centrar(n: number, onde: Caixa, gap: number): Bloco {
  const grade = melhorGrade(n, onde.largura, onde.altura, { gap })
  const largura = grade.colunas * (grade.largura + gap) - gap
  const altura = grade.linhas * (grade.altura + gap) - gap
  const x = Math.floor(onde.x + (onde.largura - largura) / 2)
  const y = Math.floor(onde.y + (onde.altura - altura) / 2)
  return { caixa: { x, y, largura, altura }, grade, gap }
}

const entre = (menor: number, valor: number, maior: number) => Math.max(menor, Math.min(maior, valor))

/** The main area and the strip of the focus layout. */
export function repartir({ largura, altura }: Tamanho): { principal: Caixa; fita: Caixa } {
  const tudo = { x: 0, y: 0, largura, altura }
  const abaixo = entre(84, 0.26 * altura, 170)
  const sobra = altura - abaixo - GAP
  // In a very low stage a strip below would leave the focused tile the smallest of all.
  if ((largura < ESTREITO || altura > ALTO * largura) && sobra >= abaixo) {
    return { principal: { ...tudo, altura: sobra }, fita: { ...tudo, y: altura - abaixo, altura: abaixo } }
  }
  const fita = entre(160, 0.24 * largura, 320)
  return { principal: { ...tudo, largura: largura - fita - GAP }, fita: { ...tudo, x: largura - fita, largura: fita } }
}

export interface Disposicao {
  /** The whole grid, or the strip beside the focused tile. */
  bloco: Bloco
  foco?: Caixa
}

export const emGrade = (n: number, area: Tamanho): Disposicao => ({ bloco: centrar(n, { ...area, x: 0, y: 0 }, GAP) })

export function emFoco(n: number, area: Tamanho): Disposicao {
  const { principal, fita } = repartir(area)
  return { bloco: centrar(n - 1, fita, GAP_DA_FITA), foco: centrar(1, principal, GAP).caixa }
}
