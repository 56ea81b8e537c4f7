import { aditivo, clamp01, faseDe, normal, opacidade, retangulo, rgba } from '../../../kit/index.ts'
import type { Cena, Ctx } from '../../../tipos.ts'
import { FASES, type Gatos } from './tema.ts'

const LINHA = '#e8def5'
/** For the top-left corner: a bracket, a curl and two tendrils. */
const MOTIVO = new Path2D(
  'M5 34C5 14 14 5 34 5M10 22C10 12 18 9 22 14C25 18 20 22 17 19M22 10C30 9 36 12 42 6M10 22C9 30 12 36 6 42',
)
/** Longer than any of its curves, so that one dash draws each on from its start. */
const TRACO_PX = 120

function bordar(ctx: Ctx, tinta: string, largura: number, alfa: number) {
  opacidade(ctx, alfa)
  ctx.strokeStyle = tinta
  ctx.lineWidth = largura
  ctx.stroke(MOTIVO)
}

/** Lace draws itself into the four corners. */
export const renda: Cena<Gatos> = () => (ctx, f) => {
  const { p, geo } = f
  const k = clamp01(p.renda)
  if (k <= 0) return
  const luz = rgba(faseDe(FASES, f).olho, 1)
  ctx.lineCap = 'round'
  if (k < 1) ctx.setLineDash([TRACO_PX, TRACO_PX])
  ctx.lineDashOffset = TRACO_PX * (1 - k)
  for (const sx of [1, -1]) {
    for (const sy of [1, -1]) {
      ctx.save()
      ctx.transform(sx, 0, 0, sy, sx > 0 ? 0 : geo.w, sy > 0 ? 0 : geo.h)
      aditivo(ctx)
      bordar(ctx, luz, 3, 0.18 * p.intensidade)
      normal(ctx)
      bordar(ctx, LINHA, 1, 0.75 * p.intensidade)
      opacidade(ctx, 0.8 * k)
      retangulo(ctx, LINHA, 44, 4, 1, 4)
      retangulo(ctx, LINHA, 42.5, 5.2, 4, 1)
      ctx.restore()
    }
  }
}
