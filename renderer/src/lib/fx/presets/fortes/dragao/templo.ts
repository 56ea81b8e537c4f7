/*
 * Draws the backdrop of the dragon preset: a mountain temple on the cover and a glowing ring round
 * the avatar. Each scene clamps its own entrance value to k and paints nothing while that is 0, so
 * the timeline alone decides when it appears. The cover is layered from back to front, and one
 * height function gives both ridges and the pagoda's footing, which keeps them matched at any card
 * size.
 */
import {
  aditivo,
  brilho,
  caminhoCartao,
  clamp01,
  desenharBrilho,
  elipse,
  escalaDe,
  faseDe,
  lembrar,
  naZona,
  normal,
  opacidade,
  type Ponto,
  polar,
  poligono,
  rgba,
  riscar,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo } from '../../../tipos.ts'
import { arco, degradeConico, espelhado, forrar, MOLDURA_PX, vidaDoAnel } from '../comum.ts'
import { type Dragao, FASES, type Fase } from './tema.ts'

const PASSO_DA_SERRA_PX = 12

/** In hundredths of the cover's height, from the ground: a finial, three roofs and the crag under them. */
const PAGODE = espelhado(
  'M0-52H.7V-42Q4-36 13-36.5L10-33H5V-29Q9-25 17-25.5L13.5-21.5H7V-17Q12-13 21-13.5L17-9H9V0H14Q17 28 46 42H0Z',
)
const JANELAS = espelhado('M.7-33H3V-30H.7ZM.7-21H4V-17.5H.7ZM.7-8.5H5V-2H.7Z')

/**
 * The waves add up to at most 0.32 either way, so the ridge stays between 0 and 0.64 of the
 * cover's height.
 */
const alturaDaSerra = (x: number, capa: number) =>
  capa * (0.22 * Math.sin(0.028 * x + 1.2) + 0.1 * Math.cos(0.065 * x) + 0.32)

/** The ridge's outline; the one behind it is the same, seen further along. */
function tracarSerra(w: number, capa: number, adiante = 0): Ponto[] {
  // The extra point and the Math.min make the last one land on the right edge: at w = 344 there
  // are 30 points, and the last is at 344 instead of 348.
  const crista = varios(Math.ceil(w / PASSO_DA_SERRA_PX) + 1, (i): Ponto => {
    const x = Math.min(w, i * PASSO_DA_SERRA_PX)
    return [x, capa - alturaDaSerra(x + adiante, capa)]
  })
  return [[0, capa], ...crista, [w, capa]]
}

function pagode(ctx: Ctx, { w, capa }: Geo, { crina, escura }: Fase) {
  const x = 0.82 * w
  ctx.save()
  // The pagoda stands on the near ridge, but no higher than 0.4 of the cover: its tip is 0.52
  // above its ground, so it reaches 0.92 at most and is not cut off.
  ctx.translate(x, capa - Math.min(alturaDaSerra(x, capa), 0.4 * capa))
  ctx.scale(capa / 100, capa / 100)
  ctx.fillStyle = escura
  ctx.fill(PAGODE)
  ctx.fillStyle = rgba(crina, 0.9)
  ctx.fill(JANELAS)
  ctx.restore()
}

/** A temple on a mountain ridge, against a glowing sky. */
export const cenaTemplo: Cena<Dragao> = () => {
  const serrasDe = lembrar((w: number, capa: number) => ({
    longe: tracarSerra(w, capa, 95),
    perto: tracarSerra(w, capa),
  }))

  return (ctx, f) => {
    const { p, geo } = f
    const k = clamp01(p.templo)
    if (k <= 0) return
    const fase = faseDe(FASES, f)
    const { w, capa } = geo
    const serras = serrasDe(w, capa)
    naZona(ctx, f, MOLDURA_PX, () => {
      forrar(ctx, f, fase, { ate: [0, 1.3 * capa], claroEm: 0.6, alfa: 0.92 * k })
      aditivo(ctx)
      desenharBrilho(ctx, brilho(fase.corpo, 0.25), 0.72 * w, 0.42 * capa, 1.3 * capa, (0.38 + 0.28 * p.fala) * k)
      desenharBrilho(ctx, brilho(fase.crina, 0.25), 0.35 * w, 0.55 * capa, 0.95 * capa, 0.26 * k)
      opacidade(ctx, 0.42 * k)
      elipse(ctx, rgba(fase.olho, 1), 0.76 * w, 0.4 * capa, 0.27 * capa)

      // Silhouettes need normal blending, since dark colours added to the sky would hardly show.
      normal(ctx)
      opacidade(ctx, 0.6 * k)
      poligono(ctx, fase.meio, serras.longe)
      opacidade(ctx, k)
      pagode(ctx, geo, fase)
      opacidade(ctx, 0.78 * k)
      poligono(ctx, fase.escura, serras.perto)

      aditivo(ctx)
      caminhoCartao(ctx, f, 1.5)
      riscar(ctx, rgba(fase.corpo, (0.45 + 0.35 * p.fala) * k), 1.6 * escalaDe(w))
    })
  }
}

/** The dragon's pearl: a ring closes round the avatar, and two lights circle it. */
export const cenaPerola: Cena<Dragao> = () => (ctx, f) => {
  const { t, p } = f
  const k = clamp01(p.perola)
  if (k <= 0) return
  const { av } = f.geo
  const { corpo, crina } = faseDe(FASES, f)
  const vida = vidaDoAnel(p, k)
  const r = av.r + 5.5

  ctx.translate(av.x, av.y)
  aditivo(ctx)
  desenharBrilho(ctx, brilho(corpo, 0.25), 0, 0, 1.6 * r, (0.28 + 0.32 * p.fala) * vida)
  const [ouro, jade] = [rgba(crina, 0.95), rgba(corpo, 0.85)]
  // Both ends of the gradient are the same gold, so no seam shows where the turn closes; the angle
  // grows with t, which spins it.
  const luz = degradeConico(ctx, 1.1 * t, [0, ouro], [0.3, jade], [0.5, rgba(corpo, 0.2)], [0.8, jade], [1, ouro])
  opacidade(ctx, vida)
  arco(ctx, r, 0, TAU * k)
  riscar(ctx, luz, 2.6 + 1.4 * p.fala)
  for (const volta of [0, Math.PI]) {
    desenharBrilho(ctx, brilho(crina, 0.35), ...polar(0, 0, r + 3, 1.8 * t + volta), 7.5, 0.9 * vida)
  }
}
