import {
  comParadas,
  degradeLinear,
  elipse,
  type Ponto,
  pick,
  pintura,
  polar,
  type Rgb,
  retangulo,
  rgb,
  rnd,
  type Sprite,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'
import type { Fase } from './fases.ts'

type Bolha = readonly [x: number, y: number, r: number]

const ANDARES = 15
/** How far the picture reaches above the cover, in covers: the tower's top shows while it rises. */
export const ACIMA_DA_CAPA = 0.7

/** A tower that leans right and leaves the cover at its top, its foot, and low clouds to both sides; top first. */
function gerarBolhas(w: number, capa: number): Bolha[] {
  const meio = 0.62 * w
  const pe = 1.08 * capa
  const torre = varios(ANDARES, (i): Bolha[] => {
    const u = (i / (ANDARES - 1)) ** 0.9
    const eixo = meio + 0.06 * w * u * u
    const meia = w * (0.2 - 0.1 * u)
    const x = eixo + rnd(-1, 1) * meia
    const y = pe - 1.45 * capa * u + rnd(-6, 6)
    const r = capa * rnd(0.15, 0.27) * (1 - 0.3 * u)
    const broto = (): Bolha => [...polar(x, y, 0.78 * r, -TAU / 4 + rnd(-1.25, 1.25)), r * rnd(0.38, 0.55)]
    // One more, near the axis, leaves no hole whatever the luck.
    const miolo: Bolha = [eixo + 0.5 * meia * ((i % 3) - 1), y, 0.26 * capa * (1 - 0.3 * u)]
    return [miolo, [x, y, r], ...varios(pick([2, 3]), broto)]
  })
  const base = varios(
    5,
    (i): Bolha => [meio + (i - 2) * 0.09 * w + rnd(-6, 6), pe - capa * rnd(0.02, 0.1), capa * rnd(0.14, 0.2)],
  )
  const baixas = varios(6, (i): Bolha[] => {
    const x = i < 3 ? rnd(0.02 * w, 0.32 * w) : rnd(0.9 * w, w + 20)
    const y = capa * rnd(0.78, 0.9)
    const r = capa * rnd(0.05, 0.08)
    return [
      [x, y, r],
      [x + 1.1 * r, y + 0.3 * r, 0.8 * r],
      [x - r, y + 0.35 * r, 0.7 * r],
    ]
  })
  return [...torre.flat(), ...base, ...baixas.flat()].sort((a, b) => a[1] - b[1])
}

function pintarBolha(ctx: Ctx, [x, y, r]: Bolha, { nuvem: { luz, sombra }, luzDe }: Fase) {
  const aceso: Ponto = [x + 0.34 * r * luzDe[0], y + 0.34 * r * luzDe[1]]
  const claro = comParadas(ctx.createRadialGradient(...aceso, 0.5 * r, ...aceso, 0.95 * r), [
    [0.86, rgb(luz)],
    [1, rgb(luz, 0)],
  ])
  elipse(ctx, rgb(sombra), x, y, r)
  elipse(ctx, claro, x, y, r)
}

/** The cumulonimbus, darker toward its base and hazy at the horizon. */
export const pintarNuvem = (w: number, capa: number, fase: Fase): Sprite =>
  pintura(w, (1 + ACIMA_DA_CAPA) * capa, (ctx) => {
    ctx.translate(0, ACIMA_DA_CAPA * capa)
    for (const bolha of gerarBolhas(w, capa)) pintarBolha(ctx, bolha, fase)
    const velar = (cor: Rgb, desde: number, alfa: number) =>
      retangulo(
        ctx,
        degradeLinear(ctx, [0, desde * capa], [0, capa], [0, rgb(cor, 0)], [1, rgb(cor, alfa)]),
        0,
        0,
        w,
        capa + 1,
      )
    ctx.globalCompositeOperation = 'source-atop'
    velar(fase.nuvem.base, 0.45, 0.55)
    velar(fase.horizonte, 0.7, 0.5)
  })
