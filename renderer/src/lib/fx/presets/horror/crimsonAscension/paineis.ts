import { blocosDe, caminhoBloco, clamp01, opacidade, riscar, sorteioDoBloco } from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import type { P } from './params.ts'

/** Clot, blood and wet shine. */
const TRACOS = [
  { largura: 3.2, cor: '#4a000b', alfa: 0.95 },
  { largura: 1.8, cor: '#b0102c', alfa: 0.95 },
  { largura: 0.7, cor: '#ff8095', alfa: 0.55 },
]

/** Each block's outline fills with blood from below; when, and how high, is the same for a person every time. */
export const sangueNosPaineis: Cena<P> = () => (ctx, f) => {
  const subida = clamp01((f.p.sangue - 0.25) / 0.75)
  ctx.lineJoin = 'round'
  for (const bloco of blocosDe(f)) {
    const atraso = 0.35 * sorteioDoBloco(f, bloco)
    const k = clamp01((subida - atraso) / (1 - atraso))
    if (k <= 0) continue
    const { x, y, w, h } = bloco
    const altura = h * (0.18 + 0.3 * sorteioDoBloco(f, bloco, 2)) * k
    const onda = 1.5 * Math.sin(2 * f.t + 0.05 * x)
    ctx.save()
    ctx.beginPath()
    ctx.rect(x - 4, y + h - altura + onda, w + 8, altura + 6)
    ctx.clip()
    caminhoBloco(ctx, bloco)
    for (const { largura, cor, alfa } of TRACOS) {
      opacidade(ctx, alfa * (1 - 0.5 * f.p.mudo))
      riscar(ctx, cor, largura)
    }
    ctx.restore()
  }
}
