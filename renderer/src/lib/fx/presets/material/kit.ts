// What the materials share outside their shaders. Their palettes run from 0 to 1, as shaders want them.
import { blocosDe, caminhoBloco, hexRgb, lembrar, type Rgb, rgba, riscar, TAU, type Tinta } from '../../kit/index.ts'
import type { Paleta } from '../../paleta.ts'
import type { CamadaCanvas, CamadaShader, Cena, Ctx, Params, QuadroFx, Uniformes } from '../../tipos.ts'
import { vizinhosPorFaixa } from './vizinhos.ts'

interface Material<P> extends Pick<CamadaShader<P>, 'frag' | 'escala'> {
  uniformes: (p: Params<P>, f: QuadroFx<P>) => Uniformes
  /** How far from a block it paints; `blocoVizinho` may miss one that is further off. */
  alcance?: number
}

/** The shader that paints a material, over the card's content. */
export function material<P>({ uniformes, alcance = 8, ...shader }: Material<P>): CamadaShader<P> {
  const vizinhos = lembrar(vizinhosPorFaixa)
  return {
    tipo: 'shader',
    gpu: true,
    ...shader,
    uniformes: (p, f) => ({ ...uniformes(p, f), uVizinhos: vizinhos(f.geo.blocos, f.geo.h, alcance) }),
  }
}

/** What is drawn in that shader's place where there is no GPU to spare. */
export const gemea = <P>(cena: Cena<P>): CamadaCanvas<P> => ({ tipo: 'canvas', so: ['baixo'], cena })

export function vec(hex: string): Rgb {
  const [r, g, b] = hexRgb(hex)
  return [r / 255, g / 255, b / 255]
}

export const em255 = ([r, g, b]: Rgb): Rgb => [Math.round(255 * r), Math.round(255 * g), Math.round(255 * b)]

export const css = (cor: Rgb, alfa = 1): string => rgba(em255(cor), alfa)

/** The frame's palette, if the owner asked for the avatar's colours and they have been read. */
export const doAvatar = ({ paleta }: QuadroFx): Paleta | null => (paleta?.origem === 'efeito' ? null : paleta)

/** Outlines every panel, button and chip. */
export function contornarBlocos(ctx: Ctx, f: QuadroFx, tinta: Tinta, largura: number, inset = 0.5): void {
  for (const bloco of blocosDe(f)) {
    caminhoBloco(ctx, bloco, inset)
    riscar(ctx, tinta, largura)
  }
}

export function recortar(ctx: Ctx, x: number, y: number, w: number, h: number): void {
  ctx.beginPath()
  ctx.rect(x, y, w, h)
  ctx.clip()
}

/** A gradient's colours, evenly spaced. */
export const porIgual = (cores: readonly string[]) => cores.map((cor, i) => [i / (cores.length - 1), cor] as const)

const PASSO_DO_VEIO = 8

/** Begins a path with a ribbon that winds slowly across the cover, swelling and thinning; `k` is its height there. */
export function caminhoVeio(ctx: Ctx, { t, p, geo: { w, capa } }: QuadroFx, k: number, largura: number): void {
  const fase = TAU * p.semente + 3 * k
  function margem(x: number, lado: number) {
    const onda = 0.2 * Math.sin(0.016 * x + fase + 0.2 * t) + 0.08 * Math.sin(0.041 * x - 2 * fase - 0.3 * t)
    const cheia = Math.sin(0.013 * x + 7 * fase + 0.15 * t) ** 2
    ctx.lineTo(x, capa * (k + onda) + (lado * largura * cheia) / 2)
  }
  const fim = PASSO_DO_VEIO * Math.ceil(w / PASSO_DO_VEIO)
  ctx.beginPath()
  for (let x = 0; x <= fim; x += PASSO_DO_VEIO) margem(x, -1)
  for (let x = fim; x >= 0; x -= PASSO_DO_VEIO) margem(x, 1)
}
