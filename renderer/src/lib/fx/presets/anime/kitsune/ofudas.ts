// Paper charms on the card's edges: they fly in and stick, burn under the pointer, and come back.
import {
  aditivo,
  brilho,
  caminhoCurva,
  caminhoPor,
  chance,
  clamp01,
  criarVigia,
  degradeLinear,
  desenharBrilho,
  desenharSprite,
  elipse,
  em,
  envelhecer,
  escalaDe,
  escrever,
  FONTE_JP_SERIFA,
  faseDe,
  figura,
  lembrar,
  letra,
  misturar,
  type Ponto,
  polar,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  rnd,
  type Sprite,
  saida,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx, Tremer } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import type { Kitsune } from './params.ts'

/**
 * `volta` and `queimando` tell where a charm is in its cycle: with `volta` above 0 it is away,
 * otherwise it burns or hangs whole. `x` and `y` are the centre of its resting place and stay put;
 * the flights only add an offset when it is drawn.
 */
interface Ofuda {
  x: number
  y: number
  rot: number
  /** On the scale of the intro's `ofudas`. */
  chega: number
  colou: boolean
  queimando: boolean
  /** From 0 to 1. */
  queima: number
  /** Seconds until it is back. */
  volta: number
  /** Shapes its burning edge. */
  semente: number
}

// Before the card's scale.
const LARGURA = 15
const ALTURA = 46
/** Holds the paper and its shadow. */
const ALCANCE = 26

const QUEIMA_S = 1.3
/**
 * The tail end of `volta`, not extra time: a charm with 4 s to go is unseen for 3.5 s and flies
 * for the last 0.5.
 */
const VOO_DE_VOLTA_S = 0.5
const PASSO_DA_BRASA = 1.5

/**
 * The latest `chega` plus the 0.5 that a flight takes is 0.74, so all three have stuck before the
 * intro's scale reaches 1.
 */
function novosOfudas({ w, h, capa }: Geo): Ofuda[] {
  const esc = escalaDe(w)
  return [
    { x: w + 2 * esc, y: capa + 46 * esc, rot: 0.14, chega: 0 },
    { x: -2 * esc, y: 0.5 * h, rot: -0.12, chega: 0.12 },
    { x: w + esc, y: 0.78 * h, rot: -0.08, chega: 0.24 },
  ].map((lugar) => ({ ...lugar, colou: false, queimando: false, queima: 0, volta: 0, semente: rnd(0, 100) }))
}

/** "Fox fire" in ink over a red seal. */
const pintarPapel = ({ papel, tinta, selo }: Fase, esc: number) =>
  figura(ALCANCE, esc, (ctx) => {
    const [esquerda, topo, pe] = [-LARGURA / 2, -ALTURA / 2, ALTURA / 2]
    const gasto = rgb(misturar(papel, [150, 120, 80], 0.18))
    retangulo(ctx, 'rgba(0,0,0,0.35)', esquerda + 1.5, topo + 2, LARGURA, ALTURA)
    retangulo(ctx, degradeLinear(ctx, [0, topo], [0, pe], [0, rgb(papel)], [1, gasto]), esquerda, topo, LARGURA, ALTURA)
    ctx.rect(esquerda + 1.6, topo + 1.6, LARGURA - 3.2, ALTURA - 3.2)
    riscar(ctx, rgb(selo, 0.9), 0.9)
    letra(ctx, 700, 8.6, FONTE_JP_SERIFA)
    escrever(ctx, '狐', 0, topo + 9, tinta)
    escrever(ctx, '火', 0, topo + 19, tinta)
    elipse(ctx, rgb(selo, 0.92), 0, pe - 13, 4.6)
    letra(ctx, 700, 5.6, FONTE_JP_SERIFA)
    escrever(ctx, '封', 0, pe - 12.6, rgb(papel))
    caminhoCurva(ctx, [-3, pe - 5], [0, pe - 7], [3, pe - 4.4])
    riscar(ctx, tinta, 0.7)
  })

/** A stuck charm's step: it catches fire, burns, stays away and sticks again. */
function consumir(ofuda: Ofuda, { dt, mouse, reduzido }: QuadroFx, esc: number, tremer: Tremer) {
  // `colou` lets the first landing shake the card just once; later returns shake it more softly,
  // further down.
  if (!ofuda.colou) tremer(0.5)
  ofuda.colou = true
  if (ofuda.volta > 0) {
    ofuda.volta -= dt
    if (ofuda.volta > 0) return
    ofuda.queima = 0
    return tremer(0.4)
  }
  const sob = Math.abs(mouse.x - ofuda.x) < 0.8 * LARGURA * esc && Math.abs(mouse.y - ofuda.y) < 0.55 * ALTURA * esc
  // Once lit it burns to the end, even if the pointer leaves. Reduced motion keeps it from
  // catching fire.
  ofuda.queimando ||= mouse.dentro && sob && !reduzido
  if (!ofuda.queimando) return
  ofuda.queima += dt / QUEIMA_S
  if (ofuda.queima >= 1) Object.assign(ofuda, { queimando: false, queima: 1, volta: rnd(4, 7) })
}

/** The burning edge, in the charm's own frame: it climbs from the foot to past the top. */
const naBrasa = ({ queima, semente }: Ofuda, x: number, esc: number): Ponto => [
  x,
  (ALTURA / 2 - queima * (ALTURA + 8) + 2.2 * Math.sin(0.9 * x + semente) + 1.2 * Math.sin(2.3 * x + 2 * semente)) *
    esc,
]

/**
 * Draws only the paper above the edge, then the fire over it. Before the scale, the edge waves
 * round the foot at 23 when `queima` is 0 and round -31 when it is 1. The waves add at most 3.4,
 * so by then it has passed the top at -23 and no scrap is left to vanish at once.
 */
function desenharQueimando(ctx: Ctx, ofuda: Ofuda, papel: Sprite, t: number, esc: number, fogo: Rgb) {
  const [ow, oh] = [LARGURA * esc, ALTURA * esc]
  const brasa = (meia: number) =>
    varios(Math.floor((2 * meia) / PASSO_DA_BRASA) + 1, (i) => naBrasa(ofuda, i * PASSO_DA_BRASA - meia, esc))
  ctx.save()
  caminhoPor(ctx, [[-ow, -oh], ...brasa(ow / 2 + 1), [ow, -oh]])
  ctx.clip()
  desenharBrilho(ctx, papel, 0, 0, ALCANCE * esc, 1)
  ctx.restore()

  // The restore has to come first, or the clip would cut away the lower half of the glowing line.
  aditivo(ctx)
  caminhoPor(ctx, brasa(ow / 2))
  riscar(ctx, rgb(fogo, 0.95), 1.6)
  for (let j = 0; j < 4; j++) {
    const [x, y] = naBrasa(ofuda, ((j + 0.5) / 4 - 0.5) * ow, esc)
    desenharBrilho(ctx, brilho(fogo), x, y - (3 + 4 * Math.abs(Math.sin(9 * t + j))) * esc, 6 * esc, 0.6)
  }
}

/**
 * An ash lives in the card's frame, since it can outlast its charm's fire: the point on the edge
 * is turned by the charm's tilt and moved to its place.
 */
function novaCinza(ofuda: Ofuda, esc: number) {
  const [dx, dy] = naBrasa(ofuda, rnd(-0.5, 0.5) * LARGURA * esc, esc)
  const [x, y] = polar(ofuda.x, ofuda.y, Math.hypot(dx, dy), Math.atan2(dy, dx) + ofuda.rot)
  return { x, y, vx: rnd(-10, 10), vy: rnd(-40, -20), vida: 0, dura: rnd(0.6, 1.2) }
}

export const cenaOfudas: Cena<Kitsune> = ({ tremer }) => {
  const cinzas: ReturnType<typeof novaCinza>[] = []
  const papelDe = lembrar(pintarPapel)
  const mudouDeTamanho = criarVigia()
  let ofudas: Ofuda[] = []

  return (ctx, f) => {
    const k = clamp01(f.p.ofudas)
    if (k <= 0) return
    const { dt, geo } = f
    const esc = escalaDe(geo.w)
    const fase = faseDe(FASES, f)
    const papel = papelDe(fase, esc)
    // Nothing else fills the list. New charms forget any fire or absence, and stick again as soon
    // as `k` allows.
    if (mudouDeTamanho(geo.w, geo.h)) ofudas = novosOfudas(geo)

    for (const ofuda of ofudas) {
      const voou = clamp01((k - ofuda.chega) / 0.5)
      if (voou <= 0) continue
      if (voou >= 1) consumir(ofuda, f, esc, tremer)
      const { x, y, rot, volta } = ofuda
      const lado = x > geo.w / 2 ? 1 : -1
      if (ofuda.queimando) {
        em(ctx, x, y, rot, () => desenharQueimando(ctx, ofuda, papel, f.t, esc, fase.fogo))
        if (chance(40 * dt)) cinzas.push(novaCinza(ofuda, esc))
      } else if (volta <= 0) {
        // The first time it spins in from above, shrinking to its size.
        const falta = 1 - saida(voou)
        // With `falta` at 0.5 it is 45 outward and 20 up before the scale, at 1.3 times its size
        // and turned by 2.5 radians.
        const raio = ALCANCE * esc * (1 + 0.6 * falta)
        desenharSprite(ctx, papel, x + lado * falta * 90 * esc, y - falta * 40 * esc, raio, rot + 5 * lado * falta)
      } else if (volta <= VOO_DE_VOLTA_S) {
        // Squared, so that it slows down as it lands: at `volta` 0.25 the offset is down to a
        // quarter, 17.5 outward and 7.5 up before the scale.
        const falta = (volta / VOO_DE_VOLTA_S) ** 2
        desenharSprite(ctx, papel, x + lado * falta * 70 * esc, y - falta * 30 * esc, ALCANCE * esc, rot)
      }
    }

    aditivo(ctx)
    // Outside the loop over the charms, so that ashes drift on after the fire that shed them is
    // out.
    envelhecer(cinzas, dt, (cinza, gasto) => {
      cinza.x += (cinza.vx + 12 * Math.sin(6 * cinza.vida)) * dt
      cinza.y += cinza.vy * dt
      desenharBrilho(ctx, brilho(fase.fogo, 0.4), cinza.x, cinza.y, 2.4 * esc, 0.9 * (1 - gasto))
    })
  }
}
