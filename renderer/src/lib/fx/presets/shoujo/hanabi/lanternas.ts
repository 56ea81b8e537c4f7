/*
 * Paints paper lanterns once as sprites and hangs six of them from a swaying string on each frame.
 * Each of the two kinds has a dim and a bright sprite, and the frame's light only decides how
 * strongly the bright one covers the dim one. The string and the lanterns share one curve,
 * `noVaral`, so they drop in together.
 */
import {
  aditivo,
  brilho,
  caminhoPor,
  degradeRadial,
  desenharBrilho,
  desenharSprite,
  elipse,
  escalaDe,
  escrever,
  FONTE_JP_SERIFA,
  falaDe,
  faseDe,
  figura,
  lembrar,
  letra,
  misturar,
  normal,
  opacidade,
  type Ponto,
  type Rgb,
  retangulo,
  rgb,
  riscar,
  varios,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import type { Hanabi } from './params.ts'

const LANTERNAS = 6
const TRECHOS_DO_VARAL = 24

// A lantern at scale 1: its half sizes, and how far its cord and tassel reach from its centre.
const W = 8.5
const H = 12
/**
 * The tassel ends at 12 + 1.5 + 3.5 = 17, so a longer one needs a greater reach here too.
 */
const ALCANCE = 18

/** The candle's light is always between these; the paper is painted for both, and one is faded over the other. */
const LUZ = { fraca: 0.6, forte: 1.55 }

const FULIGEM: Rgb = [20, 0, 0]

function lanterna(ctx: Ctx, corpo: Rgb, kanji: Rgb, luz: number) {
  caminhoPor(ctx, [
    [0, -H - 3],
    [0, -H + 1],
  ])
  riscar(ctx, 'rgba(20,10,10,0.9)', 0.8)

  const aceso = rgb(misturar(corpo, [255, 236, 190], 0.65 * luz))
  const sombra = rgb(misturar(corpo, FULIGEM, 0.45))
  elipse(ctx, degradeRadial(ctx, [0, -0.1 * H], 1.25 * W, [0, aceso], [0.7, rgb(corpo)], [1, sombra]), 0, 0, W, H)
  // The paper's ribs. Dividing by 3.6 keeps the height below 1, so the root stays real; at i = 3
  // the half width is about 4.7 of 8.5, which follows the oval.
  for (let i = -3; i <= 3; i++) {
    const altura = i / 3.6
    ctx.beginPath()
    ctx.ellipse(0, altura * H, W * Math.sqrt(1 - altura ** 2), 1.2, 0, 0, Math.PI)
    riscar(ctx, rgb(misturar(corpo, FULIGEM, 0.5), 0.45), 0.6)
  }
  letra(ctx, 700, 9, FONTE_JP_SERIFA)
  escrever(ctx, '祭', 0, 0.5, rgb(kanji, 0.88))

  for (const y of [-H, H]) retangulo(ctx, 'rgb(20,8,8)', -0.55 * W, y - 1.5, 1.1 * W, 3)
  for (let j = -2; j <= 2; j++) retangulo(ctx, rgb(corpo, 0.9), 1.6 * j - 0.35, H + 1.5, 0.7, 3.5)
}

function pintarLanterna(corpo: Rgb, kanji: Rgb, escala: number) {
  const com = (luz: number) => figura(ALCANCE, escala, (ctx) => lanterna(ctx, corpo, kanji, luz))
  return {
    escala,
    fraca: com(LUZ.fraca),
    forte: com(LUZ.forte),
    halo: brilho(misturar(corpo, [255, 200, 120], 0.4), 0.25),
  }
}

const pintarPar = ({ lanterna: [uma, outra], kanji }: Fase, esc: number) =>
  [pintarLanterna(uma, kanji, 1.05 * esc), pintarLanterna(outra, kanji, 1.17 * esc)] as const

/** The string of lanterns that drops in across the card's top. */
export function criarLanternas() {
  // The pair depends on the phase and the scale, not on time or light, so it can be reused between
  // frames.
  const parDe = lembrar(pintarPar)
  return (ctx: Ctx, f: QuadroFx<Hanabi>) => {
    const { t, p } = f
    if (p.lanternas <= 0) return
    const { w } = f.geo
    const esc = escalaDe(w)
    const fala = falaDe(f)
    // Goes below zero when the entrance curve overshoots, which lets the string dip a little too
    // low before it settles.
    const falta = 1 - p.lanternas
    // The ends lie 14 scaled pixels outside the card. At the middle, y is 26 - 10 = 16 once in
    // place, and 60 higher at the start.
    const noVaral = (u: number): Ponto => [
      u * (w + 28 * esc) - 14 * esc,
      (26 * Math.sin(Math.PI * u) - 10 - 60 * falta) * esc,
    ]
    // The fireworks leave additive blending on, which would make the dark string vanish.
    normal(ctx)
    opacidade(ctx, 1)
    caminhoPor(
      ctx,
      varios(TRECHOS_DO_VARAL + 1, (i) => noVaral(i / TRECHOS_DO_VARAL)),
    )
    riscar(ctx, 'rgba(16,8,8,0.9)', 1)

    const luz = 0.75 + 0.15 * Math.sin(7.3 * t) * Math.sin(3.1 * t) + Math.min(0.5, 0.3 * p.clarao) + 0.2 * fala
    const [uma, outra] = parDe(faseDe(FASES, f), esc)
    for (let i = 0; i < LANTERNAS; i++) {
      const { escala, fraca, forte, halo } = i % 2 ? outra : uma
      // The half step puts the lanterns at 1/12, 3/12 and so on up to 11/12, clear of the string's
      // ends.
      const [x, gancho] = noVaral((i + 0.5) / LANTERNAS)
      const y = gancho + 15 * escala
      const giro =
        0.08 * Math.sin(1.6 * t + 0.9 * i) + 0.3 * falta * Math.sin(9 * t + i) + 0.05 * fala * Math.sin(6 * t + i)
      aditivo(ctx)
      desenharBrilho(ctx, halo, x, y, 3.2 * W * escala, 0.35 * luz)
      normal(ctx)
      desenharSprite(ctx, fraca, x, y, ALCANCE * escala, giro)
      // With `luz` at 0.9 the bright sprite gets 0.3 / 0.95, about 0.32 opacity, over the dim one.
      desenharSprite(ctx, forte, x, y, ALCANCE * escala, giro, (luz - LUZ.fraca) / (LUZ.forte - LUZ.fraca))
    }
  }
}
