// Whole canvas scenes that several effects share: each goes into a layer's `cena`.
import type { Bloco } from '../motor/blocos.ts'
import type { Cena, Ctx, Params, QuadroFx } from '../tipos.ts'
import { blocosDe, pontoNoBloco } from './cartao.ts'
import { clamp01, type Intervalo, type Ponto, pick, rnd, sortear, TAU, viver } from './numeros.ts'
import { aditivo, caminhoElipse, elipse, opacidade, riscar } from './pincel.ts'
import { emissor } from './ritmo.ts'
import { caminhoKira } from './shoujo.ts'

interface Anel<P> {
  largura?: number
  /** Between the avatar and the ring. */
  folga?: number
  /** How much of it shows, from 0 to 1. */
  nivel?: (p: Params<P>) => number
}

const inteiro = () => 1

/** The ring round the avatar that stands in for a GPU aura; `miolo` is a dark disc under it. */
export function anelSemGpu<P extends object = object>(anel: Anel<P> & { cor: string; miolo?: string | null }): Cena<P> {
  const { cor, largura = 6, folga = 4, miolo = null, nivel = inteiro } = anel
  const tracos = [
    [2.4 * largura, 0.12],
    [largura, 0.45],
    [1.4, 0.9],
  ] as const
  return () =>
    (ctx, { t, p, geo: { av } }) => {
      const k = clamp01(nivel(p))
      if (k <= 0) return
      opacidade(ctx, 0.9 * k)
      if (miolo) elipse(ctx, miolo, av.x, av.y, av.r + folga + largura / 2)
      aditivo(ctx)
      const vida = k * (0.8 + 0.2 * Math.sin(1.6 * t) + 0.4 * p.fala) * (1 - 0.6 * p.mudo)
      caminhoElipse(ctx, av.x, av.y, av.r + folga)
      for (const [traco, alfa] of tracos) {
        opacidade(ctx, alfa * vida)
        riscar(ctx, cor, traco)
      }
    }
}

interface AnelConico<P> extends Anel<P> {
  cores: readonly string[] | ((f: QuadroFx<P>) => readonly string[])
  /** Turns in a second. */
  giro?: number
  brilho?: number
}

/** A ring of colours that turns round the avatar. */
export function anelConico<P extends object = object>(anel: AnelConico<P>): Cena<P> {
  const { cores, largura = 2.4, folga = 5, giro = 0.25, brilho = 0.35, nivel = inteiro } = anel
  return () => (ctx, f) => {
    const { t, p } = f
    const { av } = f.geo
    const k = clamp01(nivel(p))
    if (k <= 0) return
    const degrade = ctx.createConicGradient(t * giro * TAU, av.x, av.y)
    const lista = typeof cores === 'function' ? cores(f) : cores
    for (const [i, cor] of [...lista, ...lista.slice(0, 1)].entries()) degrade.addColorStop(i / lista.length, cor)
    const vida = (0.85 + 0.15 * Math.sin(1.7 * t) + 0.35 * p.fala) * (1 - 0.6 * p.mudo) * k
    aditivo(ctx)
    caminhoElipse(ctx, av.x, av.y, av.r + folga)
    opacidade(ctx, brilho * 0.35 * vida)
    riscar(ctx, degrade, 4 * largura)
    opacidade(ctx, 0.9 * vida)
    riscar(ctx, degrade, largura)
  }
}

interface Varredura<P> {
  /** How far the sweep has come; it ends at 1.2. */
  progresso: (p: Params<P>) => number
  /** Where on that scale a block lies: by its height on the card, unless told. */
  posicao?: (bloco: Bloco, f: QuadroFx<P>) => number
  forca?: number
}

const alturaDoBloco = ({ y, h }: Bloco, f: QuadroFx) => (y + h / 2) / f.geo.h

/** Draws nothing; flashes each block as a sweep passes it. */
export function acenderAoPassar<P extends object = object>({
  progresso,
  posicao = alturaDoBloco,
  forca = 0.5,
}: Varredura<P>): Cena<P> {
  return () => {
    let antes = 0
    return (_ctx, f) => {
      const agora = progresso(f.p)
      if (agora > Math.max(0, antes) && agora < 1.2) {
        for (const bloco of blocosDe(f)) {
          const lugar = posicao(bloco, f)
          if (antes < lugar && lugar <= agora) f.reacoes.acender(bloco, forca)
        }
      }
      antes = agora < antes - 0.5 ? 0 : agora
    }
  }
}

interface Faiscas<P> {
  cor?: string | ((f: QuadroFx<P>) => string)
  /** In a second. */
  taxa?: number
  tam?: Intervalo
  vida?: Intervalo
  onde?: 'borda' | 'blocos' | 'ambos'
}

function lugarDaFaisca(f: QuadroFx, onde: Faiscas<object>['onde']): Ponto {
  const { w, h } = f.geo
  const bloco = onde !== 'borda' && (onde === 'blocos' || Math.random() < 0.6) && pick(blocosDe(f))
  if (bloco) return pontoNoBloco(bloco)
  return Math.random() < 0.5 ? [rnd(8, w - 8), pick([0, h])] : [pick([0, w]), rnd(8, h - 8)]
}

function estrela(ctx: Ctx, [x, y]: Ponto, r: number) {
  ctx.translate(x, y)
  caminhoKira(ctx, r, 0)
  ctx.fill()
  ctx.translate(-x, -y)
}

/** Four-pointed sparks that come and go on the card's border, on its blocks, or on both. */
export function faiscasNaBorda<P extends object = object>(opcoes: Faiscas<P> = {}): Cena<P> {
  const { cor = '#ffffff', taxa = 3, tam = [1, 2.2], vida = [0.5, 1.2], onde = 'borda' } = opcoes
  return ({ q }) => {
    const faiscas: { lugar: Ponto; idade: number; vida: number; tam: number }[] = []
    const emitir = emissor()
    return (ctx, f) => {
      emitir(taxa * q.particulas * f.dt * (1 + f.p.fala), () =>
        faiscas.push({ lugar: lugarDaFaisca(f, onde), idade: 0, vida: sortear(vida), tam: sortear(tam) }),
      )
      aditivo(ctx)
      ctx.fillStyle = typeof cor === 'function' ? cor(f) : cor
      viver(faiscas, (faisca) => {
        faisca.idade += f.dt
        if (faisca.idade > faisca.vida) return false
        const a = Math.sin((Math.PI * faisca.idade) / faisca.vida)
        opacidade(ctx, 0.9 * a)
        return estrela(ctx, faisca.lugar, 3 * faisca.tam * (0.6 + 0.6 * a))
      })
    }
  }
}
