// What the materials share outside their shaders. Their palettes run from 0 to 1, as shaders want them.
import { blocosDe, caminhoBloco, hexRgb, type Rgb, rgba, riscar, type Tinta } from '../../kit/index.ts'
import type { Paleta } from '../../paleta.ts'
import type { CamadaCanvas, CamadaShader, Cena, Ctx, QuadroFx } from '../../tipos.ts'

/** The shader that paints a material, over the card's content. */
export const material = <P>(shader: Pick<CamadaShader<P>, 'frag' | 'uniformes' | 'escala'>): CamadaShader<P> => ({
  tipo: 'shader',
  gpu: true,
  ...shader,
})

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
