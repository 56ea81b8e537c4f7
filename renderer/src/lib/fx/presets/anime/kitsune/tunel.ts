import {
  aditivo,
  brilho,
  caminhoCurva,
  clamp01,
  degradeLinear,
  desenharBrilho,
  elipse,
  em,
  encher,
  escalaDe,
  faseDe,
  hexRgb,
  lembrar,
  misturar,
  naCapa,
  normal,
  opacidade,
  type Ponto,
  pintarCeu,
  poligono,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import type { Kitsune } from './params.ts'

const PORTAIS = 10
const PORTAIS_POR_S = 0.22
/** The scale of a gate one spacing away, before the card's own. */
const ESCALA_DO_PORTAL = 3.1
const PRETO: Rgb = [0, 0, 0]

const gerarNoite = (w: number, capa: number) => ({
  estrelas: varios(40, () => ({ x: rnd(0, w), y: rnd(0, 0.6 * capa), r: rnd(0.3, 1), fase: rnd(0, TAU) })),
  flocos: varios(40, () => ({ x: rnd(0, w), y: rnd(0, capa), v: rnd(8, 20), r: rnd(0.5, 1.5), fase: rnd(0, TAU) })),
})

/** An edge of a beam: how far it reaches to either side, its height there, and that of its curve's control point. */
type Aresta = readonly [meia: number, pontas: number, controle: number]

function viga(ctx: Ctx, tinta: string, [meia, pontas, controle]: Aresta, deBaixo: Aresta) {
  caminhoCurva(ctx, [-meia, pontas], [0, controle], [meia, pontas])
  ctx.lineTo(deBaixo[0], deBaixo[1])
  ctx.quadraticCurveTo(0, deBaixo[2], -deBaixo[0], deBaixo[1])
  encher(ctx, tinta)
}

/** A gate 70 high to its lintel, whose pillars' tops lie at the origin's height; `fundo` is 0 near and 1 far. */
function desenharTorii(ctx: Ctx, s: number, fundo: number, fase: Fase) {
  // Near gates are dark against the moon; far ones sink into the mist.
  const corpo = rgb(misturar(misturar(fase.torii, PRETO, 0.42 * (1 - fundo)), fase.neblina, 0.8 * fundo))
  for (const x of [-44, 44])
    poligono(ctx, corpo, [
      [x - 3.6, 70],
      [x - 2.8, 0],
      [x + 2.8, 0],
      [x + 3.6, 70],
    ])
  retangulo(ctx, corpo, -54, 12, 108, 4.4)
  retangulo(ctx, corpo, -2.2, 0, 4.4, 13)
  viga(ctx, corpo, [64, -9, -3], [60, -1, 3])
  viga(ctx, rgb(misturar(fase.topo, fase.neblina, 0.7 * fundo)), [66, -11, -5.5], [64, -7.5, -2])
  if (fase.neve) viga(ctx, 'rgba(245,248,255,0.92)', [64, -11.5, -9.5], [64, -11.5, -6])
  if (fase.bordaTorii) {
    caminhoCurva(ctx, [60, -1], [0, 3], [-60, -1])
    riscar(ctx, rgb(fase.bordaTorii, 0.7 * (1 - fundo)), Math.max(0.5 / s, 0.8))
  }
  aditivo(ctx)
  const luar = rgb(misturar(fase.lua, fase.torii, 0.35), 0.38 * (1 - 0.7 * fundo))
  for (const x of [-44.2, 41]) retangulo(ctx, luar, x, 17, 1.2, 53)
}

/** From the far end, where they fade in, to the viewer, past whom they fade out. `avanco` runs from 0 to 1. */
function desenharPortais(ctx: Ctx, [x, y]: Ponto, esc: number, k: number, avanco: number, fase: Fase) {
  for (let i = PORTAIS - 1; i >= 0; i--) {
    const z = i + 1.35 - avanco
    const surgiu = clamp01((clamp01(1.4 * k) - 0.6 * (1 - i / PORTAIS)) / 0.4)
    const alfa = surgiu * clamp01((z - 0.45) / 0.6) * clamp01((10.35 - z) / 1.2) * k
    if (alfa <= 0.01) continue
    const s = (ESCALA_DO_PORTAL * esc) / z
    em(ctx, x, y - 48 * s, 0, () => {
      ctx.scale(s, s)
      opacidade(ctx, alfa)
      desenharTorii(ctx, s, clamp01((z - 1) / 10), fase)
    })
  }
}

// biome-ignore format: a shape on each line
const ORELHAS_E_FOCINHO: readonly (readonly Ponto[])[] = [
  [[-1.4, -8], [-0.6, -11.6], [0.6, -8.6]],
  [[1.4, -8.4], [2.6, -11.8], [3.2, -7.8]],
  [[2.6, -6.8], [5.4, -5.8], [2.8, -5]],
]

/** Seated, facing right. */
function desenharRaposa(ctx: Ctx, cor: string) {
  elipse(ctx, cor, 0, 0, 3.2, 4.6)
  elipse(ctx, cor, 0.6, -6.4, 2.6)
  for (const ponta of ORELHAS_E_FOCINHO) poligono(ctx, cor, ponta)
  caminhoCurva(ctx, [-2.4, 3.6], [-9, 2], [-7.6, -5])
  ctx.quadraticCurveTo(-5.6, -0.5, -1.6, 1)
  encher(ctx, cor)
}

function nevar(
  ctx: Ctx,
  { t, dt, reduzido, geo: { w, capa } }: QuadroFx,
  flocos: ReturnType<typeof gerarNoite>['flocos'],
) {
  const esc = escalaDe(w)
  for (const floco of flocos) {
    if (!reduzido) {
      floco.y += floco.v * esc * dt
      floco.x += 6 * Math.sin(t + floco.fase) * dt
      if (floco.y > capa) Object.assign(floco, { x: rnd(0, w), y: -2 })
    }
    elipse(ctx, '#f4f7ff', floco.x, floco.y, floco.r * esc)
  }
}

/** The gates come slowly toward the viewer; at their end shines the moon, and now and then the fox sits in it. */
export const cenaTunel: Cena<Kitsune> = () => {
  const noiteDe = lembrar(gerarNoite)
  let avanco = 0
  return (ctx, f) => {
    const k = clamp01(f.p.tunel)
    if (k <= 0) return
    const { w, capa } = f.geo
    const esc = escalaDe(w)
    const fase = faseDe(FASES, f)
    const { ceu, lua, neblina } = fase
    const { estrelas, flocos } = noiteDe(w, capa)
    const [x, y] = [0.66 * w, 0.5 * capa]
    if (!f.reduzido) avanco = (avanco + PORTAIS_POR_S * f.dt) % 1

    naCapa(ctx, f, () => {
      pintarCeu(ctx, f, ceu, 0.6, k)
      ctx.fillStyle = '#e8eeff'
      for (const estrela of estrelas) {
        opacidade(ctx, k * (0.3 + 0.5 * Math.abs(Math.sin(1.1 * f.t + estrela.fase))))
        ctx.fillRect(estrela.x, estrela.y, 1.3 * estrela.r, 1.3 * estrela.r)
      }
      aditivo(ctx)
      desenharBrilho(ctx, brilho(lua, 0.1), x, y - 6 * esc, 0.9 * capa, 0.42 * k)
      desenharBrilho(ctx, brilho(lua, 0.5), x, y - 6 * esc, 0.2 * capa, 0.9 * k)

      normal(ctx)
      opacidade(ctx, k)
      const s = ESCALA_DO_PORTAL * esc
      const trilha = degradeLinear(
        ctx,
        [0, y],
        [0, capa],
        [0, rgb(neblina, 0.5)],
        [1, rgb(misturar(neblina, PRETO, 0.75), 0.95)],
      )
      poligono(ctx, trilha, [
        [x - 2, y + 2],
        [x + 2, y + 2],
        [x + 40 * s, y + 30 * s],
        [x - 40 * s, y + 30 * s],
      ])
      desenharPortais(ctx, [x, y], esc, k, avanco, fase)

      const aparicao = f.p.momento['kitsune'] ?? 0
      if (aparicao > 0.01) {
        em(ctx, x + 3 * esc, y + 4 * esc, 0, () => {
          ctx.scale(1.3 * esc, 1.3 * esc)
          opacidade(ctx, aparicao * k)
          desenharRaposa(ctx, rgb(misturar(hexRgb(ceu[0]), PRETO, 0.4)))
        })
      }

      const nevoa = degradeLinear(ctx, [0, 0.6 * capa], [0, capa], [0, rgb(neblina, 0)], [1, rgb(neblina, 0.3)])
      retangulo(ctx, nevoa, 0, 0.6 * capa, w, 0.4 * capa)
      opacidade(ctx, 0.75 * k)
      if (fase.neve) nevar(ctx, f, flocos)
    })
  }
}
