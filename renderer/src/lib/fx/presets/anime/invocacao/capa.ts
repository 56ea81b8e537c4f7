/*
 * Paints the cover's scene: a night sky, the magic circle lying flat on the ground, a pillar of
 * light on it, and runes and rings that rise within the pillar. `altarDe` gives the centre and
 * radius from the card's size, and the circle, the pillar and the rising parts share it, so they
 * stay aligned. The scene owns the circle's spin, while the ascent keeps its own lists and
 * emitters in a closure. Voice and the level moment speed up and brighten it all.
 */
import {
  aditivo,
  brilho,
  caminhoElipse,
  clamp01,
  degradeLinear,
  degradeRadial,
  desenharBrilho,
  em,
  emissor,
  envelhecer,
  escalaDe,
  falaDe,
  faseDe,
  misturar,
  naCapa,
  opacidade,
  type Passageiro,
  pintarCeu,
  reduzirSemSerrilhar,
  retangulo,
  rgb,
  riscar,
  rnd,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { desenharCirculo } from './circulo.ts'
import { FASES, type Fase } from './fases.ts'
import { type Invocacao, surtoDe } from './params.ts'
import { desenharRuna, folhaDeRunas, RUNAS } from './runas.ts'

/** The circle lies on the ground: it is this much lower than wide. */
const ACHATADO = 0.3
/**
 * Both caps reach the emitters as the room still left in each list.
 */
const MAX_RUNAS = 40
const MAX_AROS = 6
const ARO_S = 1.6

/** The circle's centre and radius; its near edge lies just above the cover's end. */
function altarDe({ w, capa }: Geo) {
  const esc = escalaDe(w)
  // The radius is a third of the width on narrow cards and stops at 128 scaled pixels on wide
  // ones.
  const R = Math.min(0.33 * w, 128 * esc)
  return { x: 0.64 * w, y: capa - ACHATADO * R - 5 * esc, R }
}

function desenharPilar(ctx: Ctx, f: QuadroFx<Invocacao>, { luz, miolo }: Fase) {
  // Silence leaves three quarters of the strength; the voice and the level moment add to it.
  const forca = clamp01(f.p.pilar) * (0.75 + 0.35 * falaDe(f) + 0.6 * surtoDe(f))
  if (forca <= 0) return
  const { x, y, R } = altarDe(f.geo)
  // The beam reaches the top of the card when `pilar` is about 0.83, before its light is at full
  // strength.
  const altura = y * clamp01(1.2 * f.p.pilar)
  const [beira, flanco] = [rgb(luz, 0), rgb(luz, 0.22 * forca)]
  const [centro, meia] = [rgb(miolo, 0.5 * forca), 1.1 * R]
  // The stops mirror each other about 0.5. The flank at 0.3 lies 0.4 of the way from the centre to
  // the edge, the same place as in the foot's radial gradient below, so the two join without a
  // seam.
  const feixe = degradeLinear(
    ctx,
    [x - meia, 0],
    [x + meia, 0],
    [0, beira],
    [0.3, flanco],
    [0.5, centro],
    [0.7, flanco],
    [1, beira],
  )
  retangulo(ctx, feixe, x - meia, Math.round(y) - altura, 2 * meia, altura)
  // Its foot is the same light on the near half of the ground, so that it ends in no straight edge.
  em(ctx, x, Math.round(y), 0, () => {
    ctx.scale(1, ACHATADO)
    // The rectangle begins at 0 and goes down, so only the near half of the foot is painted; the
    // beam already covers the far half.
    retangulo(ctx, degradeRadial(ctx, [0, 0], meia, [0, centro], [0.4, flanco], [1, beira]), -meia, 0, 2 * meia, meia)
    desenharBrilho(ctx, brilho(miolo, 0.35), 0, 0, 0.7 * R, 0.6 * forca)
  })
}

/** The runes and the rings that the pillar carries up. */
function criarAscensao() {
  const runas: { x: number; y: number; v: number; runa: number; idade: number; tam: number }[] = []
  const aros: Passageiro[] = []
  const soltarRunas = emissor()
  const soltarAros = emissor()

  return (ctx: Ctx, f: QuadroFx<Invocacao>, { luz, miolo }: Fase) => {
    const { dt } = f
    const { x, y, R } = altarDe(f.geo)
    const esc = escalaDe(f.geo.w)
    const [fala, surto] = [falaDe(f), surtoDe(f)]
    // Scaling the time by the pillar's strength means that nothing is released while it is unlit.
    const parte = dt * clamp01(f.p.pilar)
    const folha = folhaDeRunas(luz)
    // The spread of 0.605 R is 0.55 of the beam's half width of 1.1 R, which keeps the runes in
    // its brighter part.
    const novaRuna = () => ({
      x: x + rnd(-0.605, 0.605) * R,
      y: y + rnd(-4, 4),
      v: rnd(26, 60) * esc,
      runa: Math.floor(rnd(0, RUNAS)),
      idade: 0,
      tam: rnd(5, 9) * esc,
    })
    soltarRunas((7 + 14 * fala + 30 * surto) * parte, () => runas.push(novaRuna()), MAX_RUNAS - runas.length)
    soltarAros(
      (0.9 + 1.5 * fala + 4 * surto) * parte,
      () => aros.push({ vida: 0, dura: ARO_S }),
      MAX_AROS - aros.length,
    )

    viver(runas, (runa) => {
      runa.idade += dt
      runa.y -= runa.v * dt
      // Returning false drops a rune that has left through the top.
      if (runa.y < -10) return false
      // A rune appears within a third of a second, and dims once it is above 0.7 of the altar's
      // height. The fallback to 1 avoids dividing by zero.
      opacidade(ctx, 0.9 * Math.min(1, 3 * runa.idade) * clamp01(runa.y / (0.7 * y || 1)))
      return desenharRuna(ctx, folha, runa.runa, runa.x + 2 * Math.sin(3 * runa.idade + runa.runa), runa.y, runa.tam)
    })
    // A ring widens and climbs as it ages. At half its life it is 0.725 R wide in radius, stands
    // at 0.525 of the altar's `y`, and is at its brightest.
    envelhecer(aros, dt, (_, u) => {
      const raio = R * (0.55 + 0.35 * u)
      opacidade(ctx, 0.7 * Math.sin(Math.PI * u))
      caminhoElipse(ctx, x, y * (1 - 0.95 * u), raio, ACHATADO * raio)
      riscar(ctx, rgb(miolo), 1.1 * esc)
    })
  }
}

/** Night falls on the cover, the circle draws itself on the ground, and light rises from it. */
export const cenaCapa: Cena<Invocacao> = () => {
  const ascender = criarAscensao()
  let giro = 0
  return (ctx, f) => {
    const { p, geo } = f
    const k = clamp01(p.escuro)
    if (k <= 0) return
    const esc = escalaDe(geo.w)
    const fala = falaDe(f)
    const fase = faseDe(FASES, f)
    const { luz, miolo } = fase
    const { x, y, R } = altarDe(geo)
    const prog = clamp01(p.circulo)
    const folha = folhaDeRunas(luz)
    if (!f.reduzido) giro += f.dt * (0.28 + 0.9 * fala + 1.2 * surtoDe(f))

    naCapa(ctx, f, () => {
      pintarCeu(ctx, f, fase.ceu, 0.6, 0.95 * k)
      aditivo(ctx)
      desenharBrilho(ctx, brilho(luz, 0.2), x, y, 1.5 * R, 0.35 * prog * (0.8 + 0.3 * fala))
      em(ctx, x, y, 0, () => {
        ctx.scale(1, ACHATADO)
        opacidade(ctx, 0.35 * k)
        // Two passes with the same spin and progress: a thick faint one for the glow, then a thin
        // bright one on top.
        desenharCirculo(ctx, R, prog, giro, { cor: luz, grossura: 2.4 * esc, folha })
        opacidade(ctx, 0.95 * k)
        desenharCirculo(ctx, R, prog, giro, { cor: misturar(luz, miolo, 0.45), grossura: esc, folha })
      })
      // The pillar carries its strength in its colours, so it has to start from full opacity.
      opacidade(ctx, 1)
      desenharPilar(ctx, f, fase)
      reduzirSemSerrilhar(ctx)
      // With reduced motion the ascent is not run at all, so no runes or rings pile up unseen.
      if (!f.reduzido) ascender(ctx, f, fase)
    })
  }
}
