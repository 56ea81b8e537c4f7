import type { CamadaCanvas } from '../tipos.ts'
import { ajustarTela, type CamadaAtiva, novaTela, type Pedido } from './camada.ts'

export function camadaCanvas({ def, slot, q, area, tremer, fora }: Pedido<CamadaCanvas>): CamadaAtiva {
  const desenhar = def.cena({ q, tremer, fora })
  const tela = novaTela(slot, def.classe)
  const ctx = tela.getContext('2d')
  if (!ctx) throw new Error('Sem contexto 2D.')
  const dpr = q.dpr()

  const limpar = () => {
    const a = area()
    // Also drops what a scene that threw left saved or clipped.
    if (!ajustarTela(tela, a, dpr)) ctx.reset()
    ctx.setTransform(dpr, 0, 0, dpr, a.ox * dpr, a.oy * dpr)
  }

  return {
    fisica: desenhar.precisaFisica ?? false,
    quadro(f) {
      limpar()
      desenhar(ctx, f)
    },
    ensaiar(f) {
      limpar()
      // Under an empty clip the canvas drops whatever is drawn before recording it.
      ctx.clip()
      desenhar(ctx, f)
    },
    parar: () => tela.remove(),
  }
}
