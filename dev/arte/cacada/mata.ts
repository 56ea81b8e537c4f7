// A forest under the moon. Whatever moves goes round once in the loop.
import {
  brilho,
  caminhoPor,
  degradeLinear,
  desenharBrilho,
  elipse,
  encher,
  misturar,
  opacidade,
  type Ponto,
  retangulo,
  rgb,
  riscar,
  TAU,
} from '../../../renderer/src/lib/fx/kit/index.ts'
import { gerador } from '../../../renderer/src/lib/fx/semente.ts'
import type { Ctx } from '../../../renderer/src/lib/fx/tipos.ts'

export const LARGURA = 480
export const ALTURA = 848

const LUA: Ponto = [176, 62]
const PLANOS = 4

function folha(ctx: Ctx, [x, y]: Ponto, rumo: number, tamanho: number, larga: number, cor: string) {
  ctx.save()
  ctx.translate(x, y)
  ctx.rotate(rumo)
  ctx.beginPath()
  ctx.moveTo(0, 0)
  ctx.quadraticCurveTo(0.35 * tamanho, -larga * tamanho, tamanho, 0)
  ctx.quadraticCurveTo(0.35 * tamanho, larga * tamanho, 0, 0)
  encher(ctx, cor)
  riscar(ctx, 'rgba(110,190,255,0.4)', 0.7)
  ctx.restore()
}

interface Fronde {
  de: Ponto
  rumo: number
  tamanho: number
  /** How far it has turned at its tip, in radians. */
  curva: number
  cor: string
}

export function samambaia(ctx: Ctx, { de, rumo, tamanho, curva, cor }: Fronde, t: number): void {
  const nos = Math.round(5 + tamanho / 14)
  const haste = [de]
  let [x, y] = de
  for (let i = 1; i <= nos; i++) {
    const k = i / nos
    const aqui = rumo + k * (curva + 0.12 * Math.sin(TAU * t - 2 * k))
    x += (Math.cos(aqui) * tamanho) / nos
    y += (Math.sin(aqui) * tamanho) / nos
    haste.push([x, y])
    const pina = 0.24 * tamanho * (1.12 - k) * Math.min(1, 0.5 + 3 * k)
    for (const lado of [-1, 1]) folha(ctx, [x, y], aqui + lado * (1.2 - 0.6 * k), pina, 0.24, cor)
  }
  caminhoPor(ctx, haste)
  riscar(ctx, cor, 2)
}

/** Two strands that twist down the whole picture, with their leaves. */
export function cipo(ctx: Ctx, x: number, cor: string, t: number): void {
  const sorte = gerador(x)
  for (const fio of [0, Math.PI]) {
    const pontos = Array.from({ length: ALTURA / 8 + 1 }, (_, i): Ponto => [x + 6 * Math.sin(i / 3.4 + fio), 8 * i])
    caminhoPor(ctx, pontos)
    riscar(ctx, cor, 2.6)
    for (const ponto of pontos.filter(() => sorte() < 0.4)) {
      const rumo = TAU / 4 + 2.4 * (sorte() - 0.5) + 0.2 * Math.sin(TAU * t + ponto[1] / 60)
      folha(ctx, ponto, rumo, 16 + 12 * sorte(), 0.42, cor)
    }
  }
}

/** A trunk or a bough, which thins and forks as it goes. */
function galho(ctx: Ctx, [x, y]: Ponto, rumo: number, grossura: number, cor: string, sorte: () => number) {
  ctx.lineCap = 'round'
  for (let [g, r] = [grossura, rumo]; g > 0.8 && y > -20; g *= grossura > 9 ? 0.988 : 0.86) {
    r += (sorte() - 0.5) * (grossura > 9 ? 0.06 : 0.55)
    const de: Ponto = [x, y]
    x += 20 * Math.cos(r)
    y += 20 * Math.sin(r)
    caminhoPor(ctx, [de, [x, y]])
    riscar(ctx, cor, g)
    if (y < 520 && sorte() < 0.16)
      galho(ctx, [x, y], r + (sorte() < 0.5 ? -0.9 : 0.9), Math.min(8, 0.5 * g), cor, sorte)
  }
}

/** Planes of trees, paler with distance, and mist drifting between them. */
export function floresta(ctx: Ctx, t: number): void {
  const sorte = gerador(11)
  retangulo(
    ctx,
    degradeLinear(ctx, [0, 0], [0, ALTURA], [0, '#124a8c'], [0.6, '#2a78c0'], [1, '#0b2c55']),
    0,
    0,
    LARGURA,
    ALTURA,
  )
  desenharBrilho(ctx, brilho([150, 210, 255]), ...LUA, 170, 0.85)
  elipse(ctx, '#e6f4ff', ...LUA, 30)
  for (let plano = 1; plano <= PLANOS; plano++) {
    const cor = rgb(misturar([30, 92, 156], [2, 8, 20], plano / PLANOS))
    const arvores = 9 - 1.5 * plano
    for (let i = 0; i < arvores; i++) {
      const x = (LARGURA * (i + 0.7 * sorte() - 0.2)) / (arvores - 1)
      galho(ctx, [x, ALTURA + 10], -TAU / 4, 6 + 7 * plano, cor, sorte)
    }
    for (let i = 0; i < 7; i++) {
      const x = LARGURA * sorte() + 34 * Math.sin(TAU * (t + sorte()))
      desenharBrilho(ctx, brilho([90, 165, 235]), x, 190 + 660 * sorte(), 170, 0.34 / plano)
    }
  }
  opacidade(ctx, 1)
}
