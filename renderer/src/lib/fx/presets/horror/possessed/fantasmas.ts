// Outlines that have come apart into red and cyan.
import { aditivo, blocosDe, caminhoElipse, criarGatilho, darTrancos, opacidade, riscar } from '../../../kit/index.ts'
import type { Cena, QuadroFx } from '../../../tipos.ts'
import { CIANO, VERMELHO } from './cores.ts'
import type { Falhas } from './falhas.ts'
import type { P } from './params.ts'

const METADES = [
  { cor: VERMELHO, lado: 1 },
  { cor: CIANO, lado: -1 },
]

const nitidez = ({ p }: QuadroFx<P>) => (1 - p.chiado) * (1 - 0.5 * p.mudo)

export const aura: Cena<P> = () => (ctx, f) => {
  const { t, p } = f
  const { av } = f.geo
  const tremor = 1.2 + 2 * p.fala + (Math.sin(37 * t) > 0.93 ? 4 : 0)
  const [dx, dy] = [tremor * Math.sin(13.7 * t), 0.4 * tremor * Math.cos(9.1 * t)]
  aditivo(ctx)
  opacidade(ctx, 0.65 * nitidez(f))
  for (const { cor, lado } of METADES) {
    caminhoElipse(ctx, av.x + lado * dx, av.y + lado * dy, av.r + 4)
    riscar(ctx, cor, 2)
  }
}

/** A glitch jolts a few blocks, and an outline flares where a bar crosses it. */
export const paineis =
  (falhas: Falhas): Cena<P> =>
  () => {
    const falhou = criarGatilho(0)
    return (ctx, f) => {
      const { t, p } = f
      if (falhou(Number(falhas.ativa()))) darTrancos(f, [4, 10], 140)
      aditivo(ctx)
      // The card's actions lie under this picture, and would show the outlines of what they cover.
      ctx.beginPath()
      ctx.rect(0, 0, f.geo.w, f.geo.fimDoCorpo)
      ctx.clip()
      for (const [i, { x, y, w, h, r }] of blocosDe(f).entries()) {
        const pego = falhas.lista.some((barra) => barra.y < y + h && barra.y + barra.h > y)
        const tremor = 0.8 + 1.2 * p.fala + (pego ? 3 : 0) + (Math.sin(29 * t + 1.7 * i) > 0.95 ? 2 : 0)
        const dx = tremor * Math.sin(11.3 * t + i)
        opacidade(ctx, (pego ? 0.9 : 0.16 + 0.12 * p.fala) * nitidez(f))
        for (const { cor, lado } of METADES) {
          ctx.beginPath()
          ctx.roundRect(x + lado * dx, y, w, h, r)
          riscar(ctx, cor, 1)
        }
      }
    }
  }
