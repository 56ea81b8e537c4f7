// The web of cracks. Every viewer works it out from the owner's seed: the order of the draws is part of its shape.
import { type Ponto, polar, TAU, varios } from '../../../kit/index.ts'
import { gerador } from '../../../semente.ts'
import { escalaMiuda } from '../escala.ts'

/** `d` is how far the crack has run by then. */
export interface PontoDaTrinca {
  x: number
  y: number
  d: number
}

/** A radial crack, a branch of one, a piece of a ring, or dust round the impact. */
export type TipoDeLinha = 'raio' | 'ramo' | 'anel' | 'po'

export interface Trinca {
  tipo: TipoDeLinha
  pts: PontoDaTrinca[]
}

export type Poligono = readonly Ponto[]

export interface Caco {
  poli: Poligono
  /** When it falls, on the intro's clock. */
  solta: number
}

export interface Faceta {
  poli: Poligono
  /** It shows once the cracks have run this far. */
  d: number
  cor: string
}

export interface Caixa {
  w: number
  h: number
}

export interface Teia {
  /** Where the glass was struck. */
  P: Ponto
  linhas: Trinca[]
  buraco: Poligono | null
  /** In the order in which they fall. */
  cacos: Caco[]
  facetas: Faceta[]
  maxD: number
  esc: number
  caixa: Caixa
}

type Sorte = () => number

/** Beyond the card, where a crack stops. */
const MARGEM_PX = 6
const ANEIS_PX = [11, 25, 44, 70, 104, 146, 196]
/** That the glass falls out between a ring and the next. */
const CHANCE_DE_CAIR = [0.55, 0.35, 0.16]
const ANEIS_COM_FACETAS = 5
const POEIRA = 34
const PROPOSITO = { anel: 0, caco: 1, faceta: 2 }

const fora = ({ x, y }: PontoDaTrinca, { w, h }: Caixa) =>
  x < -MARGEM_PX || y < -MARGEM_PX || x > w + MARGEM_PX || y > h + MARGEM_PX

export const rumoEntre = (a: PontoDaTrinca, b: PontoDaTrinca): number => Math.atan2(b.y - a.y, b.x - a.x)

export const entre = (a: PontoDaTrinca, b: PontoDaTrinca, k: number): Ponto => [
  a.x + (b.x - a.x) * k,
  a.y + (b.y - a.y) * k,
]

export const comprimentoDe = ({ pts }: Trinca): number => pts.at(-1)?.d ?? 0

/** A crack wanders off from a point, until it is long enough or has left the card. */
export function caminhar(
  sorte: Sorte,
  inicio: PontoDaTrinca,
  { rumo, comprimento, passo }: { rumo: number; comprimento: number; passo: number },
  caixa: Caixa,
): PontoDaTrinca[] {
  const pts = [inicio]
  for (let ponta = inicio; ponta.d - inicio.d < comprimento; ) {
    rumo += (sorte() - 0.5) * 0.34
    const trecho = passo * (0.6 + 0.8 * sorte())
    const [x, y] = polar(ponta.x, ponta.y, trecho, rumo)
    ponta = { x, y, d: ponta.d + trecho }
    pts.push(ponta)
    if (fora(ponta, caixa)) break
  }
  return pts
}

/** Where a crack first crosses a circle round `P` on its way out. */
function noRaio(pts: readonly PontoDaTrinca[], P: Ponto, R: number): Ponto | null {
  const distancia = ({ x, y }: PontoDaTrinca) => Math.hypot(x - P[0], y - P[1])
  for (const [i, a] of pts.entries()) {
    const b = pts[i + 1]
    if (!b || distancia(a) > R || distancia(b) < R) continue
    return entre(a, b, (R - distancia(a)) / Math.max(0.001, distancia(b) - distancia(a)))
  }
  return null
}

function ramosDe(sorte: Sorte, raio: readonly PontoDaTrinca[], { esc, caixa }: Golpe): Trinca[] {
  return raio.flatMap((ponto, j) => {
    const seguinte = raio[j + 1]
    if (j < 3 || j >= raio.length - 2 || !seguinte || sorte() >= 0.07) return []
    const lado = sorte() < 0.5 ? -1 : 1
    const rumo = rumoEntre(ponto, seguinte) + lado * (0.35 + 0.5 * sorte())
    return {
      tipo: 'ramo',
      pts: caminhar(sorte, ponto, { rumo, comprimento: (18 + 60 * sorte()) * esc, passo: 8 * esc }, caixa),
    }
  })
}

type Golpe = Pick<Teia, 'P' | 'esc' | 'caixa'> & { hash: number }

/** Every fourth runs nearly to the furthest corner. Each is followed by its branches. */
function raiosERamos(principal: Sorte, golpe: Golpe): Trinca[] {
  const { P, esc, caixa, hash } = golpe
  const [x, y] = P
  const longe = Math.hypot(Math.max(x, caixa.w - x), Math.max(y, caixa.h - y))
  const n = 11 + Math.floor(4 * principal())
  const base = TAU * principal()
  return varios(n, (i): Trinca[] => {
    const sorte = gerador(hash ^ Math.imul(i + 1, 2246822507))
    const rumo = base + (TAU * i) / n + 0.35 * (sorte() - 0.5)
    const comprimento = longe * (i % 4 === 0 ? 0.8 + 0.3 * sorte() : 0.22 + 0.42 * sorte())
    const pts = caminhar(sorte, { x, y, d: 0 }, { rumo, comprimento, passo: 11 * esc }, caixa)
    return [{ tipo: 'raio', pts }, ...ramosDe(sorte, pts, golpe)]
  }).flat()
}

function poeira(principal: Sorte, { P, esc, caixa }: Golpe): Trinca {
  const angulo = TAU * principal()
  const d = (2 + 20 * principal()) * esc
  const [x, y] = polar(...P, d, angulo)
  const rumo = angulo + 1.6 * (principal() - 0.5)
  return {
    tipo: 'po',
    pts: caminhar(principal, { x, y, d }, { rumo, comprimento: (3 + 9 * principal()) * esc, passo: 3 * esc }, caixa),
  }
}

/** A cell is the part `i` of ring `k`, between two radial cracks. It has its own luck for each purpose. */
const daCelula = (hash: number, k: number, i: number, proposito: keyof typeof PROPOSITO) =>
  gerador(hash ^ Math.imul(977 * k + 131 * i + 7919 * PROPOSITO[proposito] + 7, 668265261))

/** A ring's cells, each a crack that sags toward the impact. The further out, the more are missing. */
function celulasDoAnel(k: number, R: number, raios: readonly Trinca[], { P, esc, hash }: Golpe) {
  const cruzamentos = raios.map(({ pts }) => noRaio(pts, P, R))
  return cruzamentos.map((A, i): Poligono | null => {
    const B = cruzamentos[(i + 1) % raios.length]
    const sorte = daCelula(hash, k, i, 'anel')
    if (!A || !B || (k > 1 && sorte() < 0.16 * k)) return null
    const cedido = (parte: number): Ponto => {
      const [x, y] = [A[0] + (B[0] - A[0]) * parte, A[1] + (B[1] - A[1]) * parte]
      const puxao = 0.07 + 0.1 * sorte()
      const tremor = () => (sorte() - 0.5) * 2 * esc
      return [x + (P[0] - x) * puxao + tremor(), y + (P[1] - y) * puxao + tremor()]
    }
    return [A, cedido(0.33), cedido(0.67), B]
  })
}

/** Most catch next to no light; some glare, and some lie in shadow. */
function corDaFaceta(sorte: Sorte, k: number): string {
  const luz = sorte()
  if (luz > 0.72) return `rgba(255,255,255,${(0.07 + 0.09 * sorte()) * (1 - 0.12 * k)})`
  if (luz < 0.3) return `rgba(0,0,8,${0.1 + 0.1 * sorte()})`
  return `rgba(220,230,255,${0.015 + 0.03 * sorte()})`
}

export function gerarTeia(hash: number, w: number, h: number, capa: number): Teia {
  const principal = gerador(hash ^ 2654435769)
  const esc = escalaMiuda(w)
  const x = w * (0.6 + 0.2 * principal())
  const y = Math.max(12 * esc, Math.min(capa * (0.38 + 0.3 * principal()), capa - 8 * esc))
  const golpe: Golpe = { P: [x, y], esc, caixa: { w, h }, hash }

  const linhas = raiosERamos(principal, golpe)
  const raios = linhas.filter(({ tipo }) => tipo === 'raio')
  const aneis = ANEIS_PX.map((px, k) => ({ R: px * esc, celulas: celulasDoAnel(k, px * esc, raios, golpe) }))
  const cacos: Caco[] = []
  const facetas: Faceta[] = []
  // The innermost ring is only the rim of the hole.
  for (const [k, { R, celulas }] of aneis.slice(1).entries()) {
    for (const [i, deFora] of celulas.entries()) {
      if (!deFora) continue
      linhas.push({ tipo: 'anel', pts: deFora.map(([x, y], j) => ({ x, y, d: R + 6 * esc * j })) })
      const deDentro = aneis[k]?.celulas[i]
      if (!deDentro || k >= ANEIS_COM_FACETAS) continue
      const poli = [...deFora, ...deDentro.toReversed()]
      facetas.push({ poli, d: R, cor: corDaFaceta(daCelula(hash, k, i, 'faceta'), k) })
      const sorte = daCelula(hash, k, i, 'caco')
      if (sorte() <= (CHANCE_DE_CAIR[k] ?? -1))
        cacos.push({ poli, solta: 0.32 + 0.045 * cacos.length + 0.06 * sorte() })
    }
  }
  linhas.push(...varios(POEIRA, () => poeira(principal, golpe)))

  const borda = aneis[0]?.celulas.flatMap((celula) => celula?.slice(0, 1) ?? []) ?? []
  return {
    P: golpe.P,
    linhas,
    buraco: borda.length === raios.length ? borda : null,
    cacos: cacos.toSorted((a, b) => a.solta - b.solta),
    facetas,
    maxD: Math.max(...linhas.map(comprimentoDe)),
    esc,
    caixa: golpe.caixa,
  }
}
