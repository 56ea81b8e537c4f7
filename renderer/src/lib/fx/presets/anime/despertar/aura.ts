/*
 * Draws the aura round the avatar: shock waves first, then a glow, flames, the rim and short
 * bolts. Voice, pointer and the `kiai` value are folded into one strength, `forca`, which sizes
 * the glow and feeds the flames and bolts. Waves, flames and bolts live in closures that last from
 * frame to frame, so each scene has its own. The avatar's disc is cut out last, after all else is
 * drawn.
 */
import {
  aditivo,
  brilho,
  caminhoElipse,
  clamp01,
  criarGatilho,
  desenharBrilho,
  elipse,
  envelhecer,
  escalaDe,
  esmaecerNasBordas,
  falaDe,
  faseDe,
  opacidade,
  type Passageiro,
  type Ponto,
  polar,
  type Rgb,
  raio,
  rgb,
  riscar,
  rnd,
  tracarRaio,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { criarChamas } from './chamas.ts'
import { FASES, type Fase } from './fases.ts'
import { type Despertar, kiaiDe } from './params.ts'

interface Onda extends Passageiro {
  forca: number
}

const ONDA_S = 0.6
/** How far outside the avatar the pointer still feeds the aura. */
const ALCANCE_DA_MAO = 50

/**
 * `u` is the part of the wave's life that has gone. With a radius of 40, scale 1, full force and
 * `u` 0.5, the ring lies at 40 + 6 + 75 = 121 and has half its opacity left.
 */
function desenharOnda(ctx: Ctx, { w, av }: Geo, { forca }: Onda, u: number, { fora, dentro }: Fase) {
  const esc = escalaDe(w)
  const r = av.r + 6 + 150 * esc * forca * u
  const traco = esc * (1 - 0.5 * u)
  caminhoElipse(ctx, av.x, av.y, r, 0.92 * r)
  riscar(ctx, rgb(fora, 0.12 * (1 - u) * forca), 10 * traco)
  riscar(ctx, rgb(dentro, 0.6 * (1 - u) * forca), 2.4 * traco)
}

/** Short bolts that crackle out of the aura. */
function criarRaios() {
  const raios: { pontos: Ponto[]; vida: number; dura: number }[] = []
  let espera = 0
  return (ctx: Ctx, f: QuadroFx<Despertar>, k: number, forca: number, cor: Rgb) => {
    const { w, av } = f.geo
    const esc = escalaDe(w)
    espera -= f.dt
    if (espera <= 0) {
      // Speech shortens the pause: 0.2 to 0.75 seconds in silence, about 0.08 to 0.28 when
      // `falaDe` gives 1.
      espera = rnd(0.12, 0.45) / (0.6 + falaDe(f) + kiaiDe(f))
      // Canvas angles grow clockwise, so this is the upper half and a little below the horizontal
      // on both sides.
      const rumo = rnd(-1.1 * Math.PI, 0.1)
      const de = polar(av.x, av.y, av.r + rnd(4, 14) * esc, rumo)
      const ate = polar(av.x, av.y, av.r + rnd(26, 50) * esc * (0.8 + 0.4 * forca), rumo + rnd(-0.5, 0.5))
      raios.push({ pontos: raio(...de, ...ate, 12 * esc, 4), vida: 0, dura: rnd(0.08, 0.16) })
    }
    envelhecer(raios, f.dt, ({ pontos }, gasto) => tracarRaio(ctx, pontos, cor, (1 - gasto) * k, 0.55 * esc))
  }
}

/** Shock waves, flames, a rim and lightning, all round the avatar and never over it. */
export const cenaAura: Cena<Despertar> = ({ tremer, fora }) => {
  const ondas: Onda[] = []
  const desenharChamas = criarChamas()
  const desenharRaios = criarRaios()
  const gritou = criarGatilho(0.5)
  const comecouAFalar = criarGatilho(0.5)

  return (ctx, f) => {
    const { p, geo, mouse } = f
    const { av } = geo
    const esc = escalaDe(geo.w)
    const fase = faseDe(FASES, f)
    const k = clamp01(p.aura)
    const fala = falaDe(f)
    const kiai = kiaiDe(f)
    aditivo(ctx)

    if (gritou(kiai)) {
      ondas.push({ vida: 0, dura: ONDA_S, forca: 1 })
      // The intro's cry has a shake of its own.
      if (p.impacto <= 0) tremer(1.6)
    }
    // The trigger is asked before `k`, so it follows the voice on every frame, even while the aura
    // is too weak for a wave.
    if (comecouAFalar(fala) && k > 0.5) ondas.push({ vida: 0, dura: ONDA_S, forca: 0.5 })
    envelhecer(ondas, f.dt, (onda, u) => desenharOnda(ctx, geo, onda, u, fase))
    if (fora && ondas.length) esmaecerNasBordas(ctx)
    // Stands after the waves so that those already running can end when the aura is gone.
    if (k <= 0) return

    // 1 at the rim or over the avatar, falling to 0 at 50 pixels outside it; 25 pixels away gives
    // 0.5.
    const mao = mouse.dentro ? clamp01(1 - (Math.hypot(mouse.x - av.x, mouse.y - av.y) - av.r) / ALCANCE_DA_MAO) : 0
    const forca = k * (0.75 + 0.6 * fala + 0.35 * mao + 0.6 * kiai)
    const halo = (av.r + 46 * esc) * (0.9 + 0.35 * forca)
    desenharBrilho(ctx, brilho(fase.fora, 0.2), av.x, av.y - 0.35 * av.r, halo, 0.5 * k)
    desenharChamas(ctx, f, k, forca, fase)

    const aro = k * (0.8 + 0.3 * forca)
    caminhoElipse(ctx, av.x, av.y, av.r + 1.5)
    opacidade(ctx, 0.2 * aro)
    riscar(ctx, rgb(fase.fora), 7 * esc)
    opacidade(ctx, 0.8 * aro)
    riscar(ctx, rgb(fase.dentro), 2 * esc)
    if (!f.reduzido) desenharRaios(ctx, f, k, forca, fase.raio)

    opacidade(ctx, 1)
    // Erases by the shape's opacity, whatever its colour, so the opacity must be back at 1 or some
    // aura would stay over the avatar.
    ctx.globalCompositeOperation = 'destination-out'
    elipse(ctx, '#000', av.x, av.y, av.r)
  }
}
