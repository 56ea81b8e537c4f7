import {
  caminhoCurva,
  caminhoElipse,
  caminhoPor,
  elipse,
  em,
  encher,
  escalaDe,
  faseDe,
  lembrar,
  type Ponto,
  poligono,
  retangulo,
  rgb,
  riscar,
} from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { criarInstinto, novoBando, type Pardal } from './bando.ts'
import { FASES, type Fase } from './fases.ts'
import type { Verao } from './params.ts'

// biome-ignore format: one shape
const CAUDA_ABERTA: readonly Ponto[] = [[-4, 0], [-9, -1.6], [-7, 0], [-9, 1.6], [-4, 0]]

// Both figures face right, with the feet at the origin.

function pousado(ctx: Ctx, { olha }: Pardal, cor: string) {
  elipse(ctx, cor, 0, -4.2, 4.6, 3.6, -0.15)
  elipse(ctx, cor, 3.4 + olha, -7.6, 2.6)
  poligono(ctx, cor, [
    [5.6 + olha, -7.9],
    [7.6 + olha, -7.2],
    [5.6 + olha, -6.8],
  ])
  poligono(ctx, cor, [
    [-3.8, -3.6],
    [-8.2, -1.2],
    [-7.4, 0.2],
    [-3, -2],
  ])
  for (const x of [-0.6, 1.2]) retangulo(ctx, cor, x, -1.2, 0.8, 1.4)
}

/** Its outline is traced in `luz` first: off the cover a dark bird flies before a dark window. */
function voando(ctx: Ctx, { asa }: Pardal, cor: string, luz: string) {
  const batida = Math.sin(asa)
  const partes = [
    () => caminhoElipse(ctx, 0, 0, 4.2, 1.9),
    () => caminhoElipse(ctx, 4, -0.6, 1.8),
    () => caminhoPor(ctx, CAUDA_ABERTA),
    ...[-1, 1].map((lado) => () => {
      caminhoCurva(ctx, [-1, 0], [-3, lado * (5 + 3 * batida)], [-7, lado * (2 + 7 * batida)])
      ctx.quadraticCurveTo(-2, 2 * lado, 2, 0)
    }),
  ]
  ctx.lineJoin = 'round'
  for (const pintar of [() => riscar(ctx, luz, 1.4), () => encher(ctx, cor)]) {
    for (const parte of partes) {
      parte()
      pintar()
    }
  }
}

function desenharPardal(ctx: Ctx, pardal: Pardal, escala: number, { passaro, nuvem }: Fase) {
  const noFio = pardal.estado === 'pousado'
  em(ctx, pardal.x, pardal.y - (noFio ? pardal.pulo : 0), 0, () => {
    ctx.scale(pardal.dir * escala, escala)
    if (noFio) pousado(ctx, pardal, passaro)
    else voando(ctx, pardal, passaro, rgb(nuvem.luz, 0.55))
  })
}

export const cenaPardais: Cena<Verao> = () => {
  const bandoDe = lembrar((w: number, capa: number, reduzido: boolean) =>
    novoBando({ w, capa }, reduzido ? 'pousado' : 'fora'),
  )
  const agir = criarInstinto()
  return (ctx, f) => {
    const { p, geo, reduzido } = f
    if (p.passaros <= 0) return
    const bando = bandoDe(geo.w, geo.capa, reduzido)
    if (!reduzido) agir(bando, f, p.pedirRevoada)
    p.pedirRevoada = false
    for (const pardal of bando) {
      if (pardal.estado !== 'fora') desenharPardal(ctx, pardal, 0.95 * escalaDe(geo.w), faseDe(FASES, f))
    }
  }
}
