import { aditivo, blocosDe, caminhoBloco, caminhoCartao, clamp01, opacidade, riscar } from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import type { P } from './params.ts'

type Tracos = readonly (readonly [largura: number, alfa: number])[]

const VIOLETA = '#a855f7'
const DO_CARTAO: Tracos = [
  [10, 0.08],
  [4, 0.25],
  [1.4, 0.8],
]
const DO_BLOCO: Tracos = [
  [5, 0.1],
  [1.2, 0.55],
]

function acender(ctx: Ctx, tracos: Tracos, forca: number) {
  for (const [largura, alfa] of tracos) {
    opacidade(ctx, alfa * forca)
    riscar(ctx, VIOLETA, largura)
  }
}

/** Without a GPU, what would burn pulses as a line of light. */
export const contornoSemGpu: Cena<P> = () => (ctx, f) => {
  // The embers, which come next, read it too.
  f.p.chama = clamp01(f.p.chama)
  const forca = f.p.chama * (0.75 + 0.25 * Math.sin(3 * f.t))
  aditivo(ctx)
  caminhoCartao(ctx, f, 0.5)
  acender(ctx, DO_CARTAO, forca)
  for (const bloco of blocosDe(f)) {
    caminhoBloco(ctx, bloco, -0.5)
    acender(ctx, DO_BLOCO, forca)
  }
}
