// The light on the pane: its sheen, the impact's flash and glow, and the glint that runs along the cracks.
import {
  aditivo,
  BRANCO,
  brilho,
  caminhoCartao,
  caminhoElipse,
  degradeLinear,
  desenharBrilho,
  esmaecerNoPe,
  limitar,
  normal,
  opacidade,
  type Rgb,
  rgba,
  riscar,
  rnd,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import type { Poligono, Teia } from './teia.ts'
import type { Fase, Vidro } from './tema.ts'
import { caminhoDosTrechos } from './trincas.ts'

const REFLEXO: Rgb = [235, 240, 255]
const TINTA_DO_VIDRO: Rgb = [205, 215, 255]
const ALFA_DO_VIDRO = 0.022
/** Half the width of the sheen's band, as a part of the pane. */
const FAIXA = 0.14
const CLARAO_S = 0.5
const LAMPEJO_S = 1.35

/** A band of light that follows the pointer, or drifts. The holes show no glass. */
export function reflexoDoVidro(ctx: Ctx, f: QuadroFx, { esc }: Teia, buracos: readonly Poligono[]): void {
  const { t, p, mouse, geo } = f
  const alvo = mouse.dentro ? mouse.x / (geo.w || 1) : 0.5 + 0.42 * Math.sin(0.22 * t + 6 * p.semente)
  const meio = limitar(alvo, FAIXA, 1 - FAIXA)
  const liso = rgba(TINTA_DO_VIDRO, ALFA_DO_VIDRO)
  ctx.fillStyle = degradeLinear(
    ctx,
    [0, 0],
    [geo.w, 0.7 * geo.h],
    [meio - FAIXA, liso],
    [meio, rgba(REFLEXO, ALFA_DO_VIDRO + 0.085 + 0.04 * p.hover)],
    [meio + 0.035, rgba(REFLEXO, ALFA_DO_VIDRO + 0.025)],
    [Math.min(1, meio + FAIXA), liso],
  )
  caminhoCartao(ctx, f)
  for (const buraco of buracos) for (const [i, ponto] of buraco.entries()) ctx[i ? 'lineTo' : 'moveTo'](...ponto)
  ctx.fill('evenodd')
  esmaecerNoPe(ctx, f)
  if (!mouse.dentro) return
  ctx.save()
  ctx.clip('evenodd')
  aditivo(ctx)
  desenharBrilho(ctx, brilho(REFLEXO, 0.15), mouse.x, mouse.y, 70 * esc, 0.06 * p.hover)
  ctx.restore()
}

/** Where the glass was crushed. */
export function brilhoDoImpacto(ctx: Ctx, { t, p }: QuadroFx<Vidro>, { P, esc }: Teia, { luz }: Fase): void {
  const k = Math.min(1, 2 * p.trinca)
  aditivo(ctx)
  desenharBrilho(ctx, brilho(luz), ...P, 38 * esc, (0.35 + 0.15 * Math.sin(2.8 * t) + 0.4 * p.fala) * k)
  normal(ctx)
  desenharBrilho(ctx, brilho(REFLEXO, 0.35), ...P, 22 * esc, 0.22 * k)
}

export function clarao(ctx: Ctx, desdeOImpacto: number, { P, esc }: Teia, { luz, linha }: Fase): void {
  const k = desdeOImpacto / CLARAO_S
  if (k >= 1) return
  aditivo(ctx)
  desenharBrilho(ctx, brilho(BRANCO, 0.12), ...P, (24 + 150 * k) * esc, 0.95 * (1 - k) ** 2)
  desenharBrilho(ctx, brilho(luz), ...P, (40 + 110 * k) * esc, 0.5 * (1 - k))
  opacidade(ctx, 0.55 * (1 - k))
  caminhoElipse(ctx, ...P, (8 + 96 * Math.sqrt(k)) * esc)
  riscar(ctx, rgba(linha, 1), 2 * (1 - k) + 0.5)
}

/** Every few seconds a light runs out from the impact along the cracks. */
export function criarLampejo() {
  /** Negative while it waits. */
  let relogio = -rnd(2.5, 4)

  return (ctx: Ctx, { dt }: QuadroFx, { linhas, maxD, esc }: Teia, { luz }: Fase) => {
    relogio += dt
    if (relogio >= LAMPEJO_S) relogio = -rnd(2.2, 4.2)
    if (relogio < 0) return
    const k = relogio / LAMPEJO_S
    aditivo(ctx)
    opacidade(ctx, 0.95 * Math.sin(Math.PI * k))
    ctx.lineCap = 'round'
    caminhoDosTrechos(ctx, linhas, ({ d }) => Math.abs(d - k * maxD) <= 32 * esc)
    riscar(ctx, rgba(luz, 0.65), 3.2)
    riscar(ctx, rgba(BRANCO, 0.95), 1.1)
  }
}
