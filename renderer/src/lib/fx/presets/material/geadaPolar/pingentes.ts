import {
  aditivo,
  blocosDe,
  brilho,
  clamp01,
  degradeLinear,
  desenharBrilho,
  encher,
  opacidade,
  sorteioDoBloco,
} from '../../../kit/index.ts'
import type { Cena, QuadroFx } from '../../../tipos.ts'
import { css } from '../kit.ts'
import { corDe, type P } from './fases.ts'

interface Pingente {
  x: number
  /** The edge that it hangs from. */
  y: number
  len: number
  /** Half of its root's width. */
  larg: number
}

/** The icicles as they hang now. Nothing is kept, so they follow a block that moves. */
export function listaPingentes(f: QuadroFx<P>): Pingente[] {
  const lista: Pingente[] = []
  for (const bloco of blocosDe(f)) {
    const { x, y, w, h, r } = bloco
    if (w < 40) continue
    const quantos = 1 + Math.floor(sorteioDoBloco(f, bloco) * (w > 120 ? 3 : 2))
    for (let i = 0; i < quantos; i++) {
      const lugar = sorteioDoBloco(f, bloco, i + 1)
      const atraso = 0.4 * sorteioDoBloco(f, bloco, i + 13)
      const crescido = clamp01((f.p.pingentes - atraso) / (1 - atraso))
      const len = (5 + 10 * sorteioDoBloco(f, bloco, i + 7)) * crescido * (1 - 0.25 * f.p.fala)
      if (len > 0.5) lista.push({ x: x + r + 4 + lugar * (w - 2 * r - 8), y: y + h, len, larg: 1.8 + 1.6 * lugar })
    }
  }
  return lista
}

export const pingentes: Cena<P> = () => (ctx, f) => {
  const lista = listaPingentes(f)
  const cor = corDe(f, 'gelo')
  // One spike a unit long, stretched to each of them.
  const gelo = degradeLinear(ctx, [0, 0], [0, 1], [0, css(cor, 0.9)], [1, css(cor, 0.2)])
  opacidade(ctx, 0.9 * f.p.intensidade)
  for (const { x, y, len, larg } of lista) {
    ctx.save()
    ctx.transform(larg, 0, 0, len + 0.5, x, y - 0.5)
    ctx.beginPath()
    ctx.moveTo(-1, 0)
    ctx.quadraticCurveTo(-0.3, 0.5, 0, 1)
    ctx.quadraticCurveTo(0.3, 0.5, 1, 0)
    encher(ctx, gelo)
    ctx.restore()
  }
  const ponta = brilho([235, 248, 255], 0.2)
  aditivo(ctx)
  for (const { x, y, len } of lista) desenharBrilho(ctx, ponta, x, y + len - 1, 3, 0.5 * f.p.pingentes)
}
