/*
 * Draws the stars and their lines, the network below the cover and a passing shooting star on one
 * canvas. The outer function runs once and keeps the star map, the network's drawer and the
 * current shooting star, while the function it returns runs for each frame. A frame first settles
 * the map, then takes its colours and strength from luzDe and hands the same Luz to the drawing
 * steps. The darker pass above the card has to come before additive blending is switched on,
 * because adding light cannot darken anything.
 */
import {
  aditivo,
  blocosDe,
  brilho,
  caminhoPor,
  clamp01,
  degradeLinear,
  desenharBrilho,
  hexRgb,
  opacidade,
  type Ponto,
  rgba,
  riscar,
  rnd,
} from '../../../kit/index.ts'
import { SANGRIA } from '../../../motor/geometria.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { recortar } from '../kit.ts'
import { type Luz, luzDe, type P } from './fases.ts'
import { conquistasDe, type Estrela, type Mapa, mapear, pertoDe, quantasEstrelas } from './mapa.ts'
import { caminhoAte, criarRede } from './rede.ts'

/** Where a shooting star starts, and how far it goes. */
type Trajeto = Record<'x' | 'y' | 'dx' | 'dy', number>

const CAUDA = 80

function desenharEstrela(ctx: Ctx, { t, p }: QuadroFx, luz: Luz, estrela: Estrela, k: number, aumento: number) {
  const { x, y, i, grande, fase } = estrela
  // The twinkle moves between half and full strength, at 1.6, 2.3 or 3 radians a second depending
  // on i, so neighbours don't pulse together.
  const alfa = k * (0.75 + 0.25 * Math.sin(t * (1.6 + 0.7 * (i % 3)) + fase)) * luz.vida
  const raio = (grande ? 3.4 : 1.8) * aumento * (0.7 + 0.3 * k) * (1 + 0.25 * p.fala)
  // A star flares as it lights: its halo starts 2.5 times as wide and shrinks to its normal size
  // as k reaches 1.
  const estouro = 1 + 1.5 * (1 - k)
  desenharBrilho(ctx, luz.halo, x, y, 5 * raio * estouro, 0.5 * alfa)
  desenharBrilho(ctx, luz.nucleo, x, y, 1.6 * raio, 0.95 * alfa)
  if (!grande) return
  const braco = 3.2 * raio
  opacidade(ctx, 0.7 * alfa)
  ctx.beginPath()
  ctx.moveTo(x - braco, y)
  ctx.lineTo(x + braco, y)
  ctx.moveTo(x, y - braco)
  ctx.lineTo(x, y + braco)
  riscar(ctx, luz.estrela, 0.7)
}

function desenharMapa(ctx: Ctx, f: QuadroFx<P>, luz: Luz, { estrelas, arestas }: Mapa) {
  const { p } = f
  const acesas = p.estrelas * estrelas.length
  const apontada = p.hover > 0.2 ? pertoDe({ x: p.mx, y: p.my }, estrelas, 60)[0] : undefined
  for (const [de, ate] of arestas) {
    // A line waits for the later of its two stars and starts once that one is a fifth lit. With
    // 3.6 stars lit and a later star of i = 3, it gets (0.6 - 0.2) / 0.8, half its length, before
    // linhas scales it.
    const k = clamp01((acesas - Math.max(de.i, ate.i) - 0.2) / 0.8) * p.linhas
    if (k <= 0) continue
    const ligada = Number(de === apontada || ate === apontada)
    opacidade(ctx, (0.28 + 0.45 * ligada + 0.15 * p.fala) * luz.vida)
    caminhoAte(ctx, de, ate, k)
    riscar(ctx, luz.linha, 0.8 + 0.6 * ligada)
  }
  for (const estrela of estrelas) {
    const k = clamp01(acesas - estrela.i)
    if (k) desenharEstrela(ctx, f, luz, estrela, k, estrela === apontada ? 1.6 : 1)
  }
}

const novoTrajeto = ({ w, h }: Geo, topo: number): Trajeto => ({
  x: w * rnd(0.05, 0.4),
  y: topo + rnd(0, 20),
  dx: w * rnd(0.5, 0.8),
  dy: 0.9 * h,
})

function desenharCadente(ctx: Ctx, f: QuadroFx, luz: Luz, { dx, dy, ...inicio }: Trajeto, k: number) {
  const x = inicio.x + k * dx
  const y = inicio.y + k * dy
  for (const b of blocosDe(f)) {
    if (x >= b.x && x <= b.x + b.w && y >= b.y && y <= b.y + b.h) f.reacoes.acender(b, 0.4, 500)
  }
  const forca = Math.sin(Math.PI * k)
  // Scales the path back to a tail of CAUDA pixels whatever its slope: for dx 240 and dy 320 the
  // length is 400, so the tail reaches back 48 and 64. The fallback to 1 avoids dividing by zero.
  const atras = CAUDA / (Math.hypot(dx, dy) || 1)
  const cauda: [Ponto, Ponto] = [
    [x - dx * atras, y - dy * atras],
    [x, y],
  ]
  opacidade(ctx, luz.vida)
  caminhoPor(ctx, cauda)
  riscar(ctx, degradeLinear(ctx, ...cauda, [0, '#fff0'], [1, rgba(hexRgb(luz.estrela), 0.9 * forca)]), 1.4)
  desenharBrilho(ctx, luz.nucleo, x, y, 4, forca * luz.vida)
}

/** Light alone would vanish on a light page: above the card the sky is drawn in a deeper colour first. */
function sombrearAcima(ctx: Ctx, f: QuadroFx<P>, luz: Luz, mapa: Mapa) {
  const halo = brilho(hexRgb(luz.sombra), 0.18)
  ctx.save()
  // The clip is the strip just above the card, so the darker stars never show on the card itself.
  recortar(ctx, -SANGRIA, -SANGRIA, f.geo.w + 2 * SANGRIA, SANGRIA)
  desenharMapa(ctx, f, { ...luz, linha: luz.sombra, estrela: luz.sombra, halo, nucleo: halo, vida: 2 * luz.vida }, mapa)
  ctx.restore()
}

/** Round the popup, the stars reach above the card. */
export const constelacao: Cena<P> = ({ fora }) => {
  const desenharRede = criarRede()
  let ceu: { chave: string; mapa: Mapa } | undefined
  let cadente: Trajeto | undefined

  return (ctx, f) => {
    const { geo } = f
    const conquistas = conquistasDe(f.perfil)
    const chave = `${geo.w} ${geo.capa} ${quantasEstrelas(conquistas)}`
    // Kept between frames because mapear uses up random numbers: running it each frame would
    // scatter the stars anew.
    if (ceu?.chave !== chave) ceu = { chave, mapa: mapear(geo, fora ? -64 : 10, conquistas, f.semente.aleatorio) }

    const luz = luzDe(f)
    ctx.lineCap = 'round'
    if (fora) sombrearAcima(ctx, f, luz, ceu.mapa)
    aditivo(ctx)
    desenharMapa(ctx, f, luz, ceu.mapa)
    desenharRede(ctx, f, luz)

    const queda = f.p.momentoK['cadente'] ?? 0
    // The path is drawn by lot once as a fall begins and kept until queda is back at 0, so the
    // next fall gets a new one.
    cadente = queda > 0 ? (cadente ?? novoTrajeto(geo, fora ? -50 : 8)) : undefined
    if (cadente) desenharCadente(ctx, f, luz, cadente, queda)
  }
}
