// How cracks are drawn: live while they run, and as two pictures once they stand.
import {
  caminhoBloco,
  caminhoCartao,
  caminhoPor,
  elipse,
  encher,
  opacidade,
  pintura,
  poligono,
  rgba,
  riscar,
} from '../../../kit/index.ts'
import type { Bloco } from '../../../motor/blocos.ts'
import type { Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { entre, type Poligono, type PontoDaTrinca, type Teia, type TipoDeLinha, type Trinca } from './teia.ts'
import type { Fase } from './tema.ts'

/** Of a stroke's width, by the kind of crack. */
const LARG: Record<TipoDeLinha, number> = { raio: 1, ramo: 0.75, anel: 0.85, po: 0.6 }

const INTEIRA = Number.POSITIVE_INFINITY

/** A radial crack or a branch thins in these steps, toward a hairline at its tip. */
const AFINANDO = [1, 0.72, 0.5, 0.3]

/** Adds one of so many stretches of a crack to the current path, as far as it has run. */
function tracarTrecho(ctx: Ctx, pts: readonly PontoDaTrinca[], trecho: number, trechos: number, frente: number) {
  const limite = (i: number) => Math.round((i * (pts.length - 1)) / trechos)
  let antes: PontoDaTrinca | undefined
  for (const ponto of pts.slice(limite(trecho), limite(trecho + 1) + 1)) {
    if (!antes) ctx.moveTo(ponto.x, ponto.y)
    else if (ponto.d <= frente) ctx.lineTo(ponto.x, ponto.y)
    else if (antes.d < frente) ctx.lineTo(...entre(antes, ponto, (frente - antes.d) / (ponto.d - antes.d)))
    antes = ponto
  }
}

function riscarLinhas(ctx: Ctx, linhas: readonly Trinca[], frente: number, tinta: string, largura: number) {
  ctx.lineJoin = 'round'
  for (const [tipo, fator] of Object.entries(LARG)) {
    const doTipo = linhas.filter((linha) => linha.tipo === tipo)
    const grossuras = tipo === 'raio' || tipo === 'ramo' ? AFINANDO : [1]
    for (const [trecho, grossura] of grossuras.entries()) {
      ctx.beginPath()
      for (const { pts } of doTipo) tracarTrecho(ctx, pts, trecho, grossuras.length, frente)
      riscar(ctx, tinta, largura * fator * grossura)
    }
  }
}

/** Begins a path with some segments of all but the dust; `j` counts a crack's segments from 1. */
export function caminhoDosTrechos(
  ctx: Ctx,
  linhas: readonly Trinca[],
  entra: (fim: PontoDaTrinca, j: number, linha: Trinca) => boolean,
): void {
  ctx.beginPath()
  for (const linha of linhas) {
    if (linha.tipo === 'po') continue
    for (const [j, fim] of linha.pts.entries()) {
      const inicio = linha.pts[j - 1]
      if (!inicio || !entra(fim, j, linha)) continue
      ctx.moveTo(inicio.x, inicio.y)
      ctx.lineTo(fim.x, fim.y)
    }
  }
}

function deslocado(ctx: Ctx, dx: number, dy: number, desenhar: () => void) {
  ctx.translate(dx, dy)
  desenhar()
  ctx.translate(-dx, -dy)
}

/** A shadow, the crack, light on its edge, and a sparkle on two segments in five. */
export function desenharTrincas(ctx: Ctx, linhas: readonly Trinca[], { linha }: Fase, frente: number): void {
  deslocado(ctx, 0.6, 0.8, () => riscarLinhas(ctx, linhas, frente, 'rgba(0,0,0,0.6)', 1.8))
  riscarLinhas(ctx, linhas, frente, rgba(linha, 0.5), 1.2)
  deslocado(ctx, -0.2, -0.2, () => riscarLinhas(ctx, linhas, frente, 'rgba(255,255,255,0.75)', 0.5))
  deslocado(ctx, -0.3, -0.3, () => {
    caminhoDosTrechos(ctx, linhas, ({ d }, j, { pts }) => d <= frente && (7 * j + 3 * pts.length) % 5 <= 1)
    riscar(ctx, 'rgba(255,255,255,0.9)', 0.45)
  })
}

/** Darker within, where no glass catches the light. */
function bordaDoBuraco(ctx: Ctx, poli: Poligono, { linha }: Fase) {
  caminhoPor(ctx, poli)
  ctx.closePath()
  ctx.save()
  encher(ctx, 'rgba(0,0,8,0.4)')
  ctx.clip()
  riscar(ctx, 'rgba(0,0,0,0.5)', 5)
  ctx.restore()
  riscar(ctx, rgba(linha, 0.95), 1.2)
}

function desenharFacetas(ctx: Ctx, { facetas }: Teia, buracos: readonly Poligono[], frente: number) {
  for (const { poli, d, cor } of facetas) if (d <= frente && !buracos.includes(poli)) poligono(ctx, cor, poli)
}

export function desenharTeia(ctx: Ctx, teia: Teia, buracos: readonly Poligono[], fase: Fase, frente: number): void {
  desenharFacetas(ctx, teia, buracos, frente)
  desenharTrincas(ctx, teia.linhas, fase, frente)
  for (const buraco of buracos) bordaDoBuraco(ctx, buraco, fase)
}

/** Thins what was drawn over the blocks and the face, so that they stay readable. */
function aliviarConteudo(ctx: Ctx, { av }: Geo, blocos: readonly Bloco[]) {
  ctx.globalCompositeOperation = 'destination-out'
  opacidade(ctx, 0.5)
  for (const bloco of blocos) {
    caminhoBloco(ctx, bloco)
    encher(ctx, '#000')
  }
  opacidade(ctx, 0.3)
  elipse(ctx, '#000', av.x, av.y, av.r)
}

/** The finished web, and the light in its cracks. The blocks are the frame's own: they tell that it was measured anew. */
export function guardar(f: QuadroFx, blocos: readonly Bloco[], teia: Teia, buracos: readonly Poligono[], fase: Fase) {
  const pintarNoCartao = (pintar: (ctx: Ctx) => void) =>
    pintura(
      f.geo.w,
      f.geo.h,
      (ctx) => {
        caminhoCartao(ctx, f)
        ctx.clip()
        pintar(ctx)
        aliviarConteudo(ctx, f.geo, blocos)
      },
      f.q.dpr(),
    )
  return {
    guardada: pintarNoCartao((ctx) => desenharTeia(ctx, teia, buracos, fase, INTEIRA)),
    acesa: pintarNoCartao((ctx) => {
      riscarLinhas(ctx, teia.linhas, INTEIRA, rgba(fase.luz, 0.28), 3.4)
      riscarLinhas(ctx, teia.linhas, INTEIRA, rgba(fase.luz, 0.85), 1.3)
    }),
  }
}
