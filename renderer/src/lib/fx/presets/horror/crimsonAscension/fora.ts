// What crosses the card's edge: lightning, the sparks of the avatar's rim, and the strike's flash.
import {
  aditivo,
  blocosDe,
  caminhoCartao,
  chance,
  criarGatilho,
  desenharBrilho,
  encher,
  envelhecer,
  opacidade,
  type Passageiro,
  pick,
  polar,
  rnd,
  type Sprite,
  TAU,
  tracarRaio,
  varios,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Desenho } from '../../../tipos.ts'
import { luzes } from './estilhacos.ts'
import type { P } from './params.ts'
import { type Raio, raioForte, raioFraco } from './raios.ts'

interface Faisca extends Passageiro {
  x: number
  y: number
  vx: number
  vy: number
  r: number
  spr: Sprite
}

/** How long a struck corner glows. */
const MARCA_S = 1.4

/** It strikes, falters, strikes again and dies away. */
function tremeluzir(k: number): number {
  // `k` is the share of the bolt's life gone by. The last stretch starts again at full light, 0.55
  // / 0.55 = 1, and reaches 0 just as the life ends.
  if (k < 0.15) return 1
  if (k < 0.3) return 0.35
  return k < 0.45 ? 0.9 : (1 - k) / 0.55
}

function desenharRaio(ctx: Ctx, { pts, galhos, vida, dura, forca }: Raio) {
  const luz = forca * tremeluzir(vida / dura)
  tracarRaio(ctx, pts, [200, 90, 255], luz)
  for (const galho of galhos) tracarRaio(ctx, galho, [230, 40, 90], 0.6 * luz, 0.6)
}

function criarTempestade(): Desenho<P> {
  const { carmim } = luzes()
  const raios: Raio[] = []
  const caiuOForte = criarGatilho(0)
  let proximo = rnd(7, 11)

  return (ctx, f) => {
    const { dt, p, reacoes } = f
    // `raio` stays at 1 once set, so the trigger is what turns it into a single bolt instead of
    // one per frame.
    if (caiuOForte(p.raio)) {
      raios.push(raioForte(f.geo))
      for (const bloco of blocosDe(f)) reacoes.bater(bloco, rnd(1.2, 1.8), rnd(-0.3, 0.3))
    }
    // The wait also runs down while the conditions below fail, so a bolt that is overdue falls on
    // the first frame that allows it. Full speech halves the next wait, from 7-12 to 3.5-6
    // seconds.
    proximo -= dt
    if (proximo <= 0 && p.sangue > 0.99 && p.mudo < 0.5) {
      proximo = rnd(7, 12) / (1 + p.fala)
      const fraco = raioFraco(f)
      raios.push(fraco)
      for (const bloco of fraco.atingidos) {
        reacoes.bater(bloco, 1.4, rnd(-0.5, 0.5))
        reacoes.acender(bloco, 0.5, 300)
      }
    }
    viver(raios, (raio) => {
      raio.vida += dt
      for (const [x, y] of raio.marcas) desenharBrilho(ctx, carmim, x, y, 10, 0.8 * (1 - raio.vida / MARCA_S))
      // A weak bolt lasts about a third of a second, but its marks keep it in the list for
      // `MARCA_S`. This test stops the drawing in time and keeps `tremeluzir` within 0 to 1.
      if (raio.vida <= raio.dura) desenharRaio(ctx, raio)
      return raio.vida <= (raio.marcas.length ? MARCA_S : raio.dura)
    })
  }
}

function criarFaiscas(): Desenho<P> {
  const { carmim, violeta, branco } = luzes()
  const explodiu = criarGatilho(0)
  let faiscas: Faisca[] = []

  return (ctx, { dt, p, q, geo: { av } }) => {
    if (explodiu(p.explosao)) {
      faiscas = varios(Math.round(45 * q.particulas), () => {
        const rumo = rnd(0, TAU)
        const [x, y] = polar(av.x, av.y, av.r, rumo)
        // As with the shards, the raised centre gives every spark a lift of 40 pixels a second on
        // top of its outward speed.
        const [vx, vy] = polar(0, -40, rnd(60, 340), rumo)
        const spr = chance(0.7) ? carmim : pick([violeta, branco])
        return { x, y, vx, vy, vida: 0, dura: rnd(0.6, 1.5), r: rnd(1, 2.8), spr }
      })
    }
    // Drag for this frame: at 60 frames a second a spark keeps about 0.963 of its speed.
    const freio = 1 - 2.2 * dt
    envelhecer(faiscas, dt, (faisca, k) => {
      faisca.vx *= freio
      faisca.vy = faisca.vy * freio + 60 * dt
      faisca.x += faisca.vx * dt
      faisca.y += faisca.vy * dt
      desenharBrilho(ctx, faisca.spr, faisca.x, faisca.y, 3 * faisca.r * (1 - 0.6 * k), 0.95 * (1 - k))
    })
  }
}

export const fora: Cena<P> = () => {
  const tempestade = criarTempestade()
  const faiscas = criarFaiscas()
  return (ctx, f) => {
    aditivo(ctx)
    tempestade(ctx, f)
    faiscas(ctx, f)
    // The flash comes last, so leaving here skips nothing else. Even at its peak it covers the
    // card at only 0.22.
    if (f.p.clarao <= 0.01) return
    opacidade(ctx, 0.22 * f.p.clarao)
    caminhoCartao(ctx, f)
    encher(ctx, '#c878ff')
  }
}
