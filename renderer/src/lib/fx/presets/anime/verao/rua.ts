// The silhouettes before the sky: rooftops, the pole and its wires, and the drops that hang from those after rain.
import {
  caminhoPor,
  chance,
  elipse,
  encher,
  escalaDe,
  LADOS,
  type Ponto,
  pick,
  poligono,
  retangulo,
  riscar,
  rnd,
  varios,
  viver,
} from '../../../kit/index.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'

interface Fio {
  ax: number
  ay: number
  bx: number
  by: number
  /** How far its middle sags. */
  flecha: number
}

/** One of the three wires that run to the left. */
export type Linha = 0 | 1 | 2

const TRECHOS_DO_FIO = 24
const MAX_GOTAS = 14

export const noFio = ({ ax, ay, bx, by, flecha }: Fio, u: number): Ponto => [
  ax + (bx - ax) * u,
  ay + (by - ay) * u + flecha * 4 * u * (1 - u),
]

/** The pole's x, its crossarm's height, and the wires that leave it to the left and to the right. */
export function postes({ w, capa }: Pick<Geo, 'w' | 'capa'>) {
  const esc = escalaDe(w)
  const px = 0.885 * w
  const braco = 0.22 * capa
  const fio = (i: Linha, dx: number, dy: number): Fio => ({
    ax: px + dx * esc,
    ay: braco + dy * esc,
    bx: -30,
    by: capa * (0.06 + 0.1 * i),
    flecha: (12 + 4 * i) * esc,
  })
  const fios = [fio(0, -15, 0), fio(1, 15, 0), fio(2, -9, 13)] as const
  const saida = fios
    .slice(0, 2)
    .map(({ ax, ay }, i): Fio => ({ ax, ay, bx: w + 40, by: ay + (6 + 5 * i) * esc, flecha: 4 * esc }))
  return { px, braco, fios, saida }
}

/** Gables and tree crowns along the cover's foot, the same on every card. */
export function desenharTelhados(ctx: Ctx, { w, capa }: Geo, cor: string): void {
  const esc = escalaDe(w)
  ctx.beginPath()
  ctx.moveTo(0, capa)
  for (let x = 0, sorteio = 7; x < w; ) {
    sorteio = (9301 * sorteio + 49297) % 233280
    const r = sorteio / 233280
    const largura = (14 + 22 * r) * esc
    const altura = (5 + 9 * r) * esc
    if (r < 0.35) {
      ctx.lineTo(x, capa - 0.6 * altura)
      ctx.quadraticCurveTo(x + largura / 2, capa - 1.9 * altura, x + largura, capa - 0.6 * altura)
    } else {
      ctx.lineTo(x, capa - altura)
      ctx.lineTo(x + largura / 2, capa - altura - 5 * esc)
      ctx.lineTo(x + largura, capa - altura)
    }
    x += largura
  }
  ctx.lineTo(w, capa)
  encher(ctx, cor)
}

/** The wires run out from the pole as `k` rises. */
export function desenharPoste(ctx: Ctx, geo: Geo, k: number, cor: string): void {
  const { capa } = geo
  const esc = escalaDe(geo.w)
  const { px, braco, fios, saida } = postes(geo)
  const peca = (dx: number, y: number, largura: number, altura: number) =>
    retangulo(ctx, cor, px + (dx - largura / 2) * esc, y, largura * esc, altura * esc)
  poligono(ctx, cor, [
    [px - 3.2 * esc, capa],
    [px - 2.2 * esc, -4],
    [px + 2.2 * esc, -4],
    [px + 3.2 * esc, capa],
  ])
  // Two crossarms, the transformer and the insulators.
  peca(0, braco - 1.6 * esc, 38, 3.2)
  peca(0, braco + 12 * esc, 24, 2.6)
  peca(0, 0.5 * capa, 10, 13)
  for (const lado of LADOS) {
    peca(15 * lado, braco - 4 * esc, 2.6, 4)
    peca(9 * lado, braco + 9 * esc, 2.6, 4)
  }
  for (const fio of [...fios, ...saida]) {
    caminhoPor(
      ctx,
      varios(Math.floor(TRECHOS_DO_FIO * k) + 1, (i) => noFio(fio, i / TRECHOS_DO_FIO)),
    )
    riscar(ctx, cor, Math.max(0.8, esc))
  }
}

export interface Gota {
  linha: Linha
  u: number
  /** It lets go at 1. */
  cresceu: number
  caiu: number
  v: number
}

export function pingar(ctx: Ctx, { dt, geo }: QuadroFx, gotas: Gota[]): void {
  const esc = escalaDe(geo.w)
  const { fios } = postes(geo)
  if (gotas.length < MAX_GOTAS && chance(3 * dt)) {
    gotas.push({ linha: pick<Linha>([0, 1, 2]), u: rnd(0.12, 0.85), cresceu: 0, caiu: 0, v: 0 })
  }
  viver(gotas, (gota) => {
    if (gota.cresceu < 1) gota.cresceu += dt / rnd(2.5, 5)
    else gota.v += 260 * esc * dt
    gota.caiu += gota.v * dt
    const [x, y] = noFio(fios[gota.linha], gota.u)
    if (y + gota.caiu > geo.capa) return false
    const r = (0.8 + 1.1 * gota.cresceu) * esc
    const topo = y + 1.2 * esc + gota.caiu
    elipse(ctx, 'rgba(220,240,255,0.85)', x, topo + r, r)
    return retangulo(ctx, '#fff', x - 0.3 * r, topo + 0.5 * r, 0.5 * r, 0.5 * r)
  })
}
