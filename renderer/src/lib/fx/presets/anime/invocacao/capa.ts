import {
  aditivo,
  brilho,
  caminhoElipse,
  clamp01,
  degradeLinear,
  desenharBrilho,
  em,
  emissor,
  escalaDe,
  falaDe,
  faseDe,
  misturar,
  naCapa,
  opacidade,
  pintarCeu,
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
const MAX_RUNAS = 40
const MAX_AROS = 6
const ARO_S = 1.6

/** The circle's centre and radius; its near edge lies just above the cover's end. */
function altarDe({ w, capa }: Geo) {
  const esc = escalaDe(w)
  const R = Math.min(0.33 * w, 128 * esc)
  return { x: 0.64 * w, y: capa - ACHATADO * R - 5 * esc, R }
}

function noChao(ctx: Ctx, geo: Geo, desenhar: () => void) {
  const { x, y } = altarDe(geo)
  em(ctx, x, y, 0, () => {
    ctx.scale(1, ACHATADO)
    desenhar()
  })
}

function desenharPilar(ctx: Ctx, f: QuadroFx<Invocacao>, { luz, miolo }: Fase) {
  const forca = clamp01(f.p.pilar) * (0.75 + 0.35 * falaDe(f) + 0.6 * surtoDe(f))
  if (forca <= 0) return
  const { x, y, R } = altarDe(f.geo)
  const altura = y * clamp01(1.2 * f.p.pilar)
  const [beira, flanco] = [rgb(luz, 0), rgb(luz, 0.22 * forca)]
  const feixe = degradeLinear(
    ctx,
    [x - 1.1 * R, 0],
    [x + 1.1 * R, 0],
    [0, beira],
    [0.3, flanco],
    [0.5, rgb(miolo, 0.5 * forca)],
    [0.7, flanco],
    [1, beira],
  )
  retangulo(ctx, feixe, x - 1.1 * R, y - altura, 2.2 * R, altura)
  noChao(ctx, f.geo, () => desenharBrilho(ctx, brilho(miolo, 0.35), 0, 0, 0.7 * R, 0.6 * forca))
}

/** The runes and the rings that the pillar carries up. */
function criarAscensao() {
  const runas: { x: number; y: number; v: number; runa: number; idade: number; tam: number }[] = []
  const aros: { u: number }[] = []
  const soltarRunas = emissor()
  const soltarAros = emissor()

  return (ctx: Ctx, f: QuadroFx<Invocacao>, { luz, miolo }: Fase) => {
    const { dt } = f
    const { x, y, R } = altarDe(f.geo)
    const esc = escalaDe(f.geo.w)
    const [fala, surto] = [falaDe(f), surtoDe(f)]
    const parte = dt * clamp01(f.p.pilar)
    const folha = folhaDeRunas(luz)
    const novaRuna = () => ({
      x: x + rnd(-0.605, 0.605) * R,
      y: y + rnd(-4, 4),
      v: rnd(26, 60) * esc,
      runa: Math.floor(rnd(0, RUNAS)),
      idade: 0,
      tam: rnd(5, 9) * esc,
    })
    soltarRunas((7 + 14 * fala + 30 * surto) * parte, () => runas.push(novaRuna()), MAX_RUNAS - runas.length)
    soltarAros((0.9 + 1.5 * fala + 4 * surto) * parte, () => aros.push({ u: 0 }), MAX_AROS - aros.length)

    viver(runas, (runa) => {
      runa.idade += dt
      runa.y -= runa.v * dt
      if (runa.y < -10) return false
      opacidade(ctx, 0.9 * Math.min(1, 3 * runa.idade) * clamp01(runa.y / (0.7 * y || 1)))
      return desenharRuna(ctx, folha, runa.runa, runa.x + 2 * Math.sin(3 * runa.idade + runa.runa), runa.y, runa.tam)
    })
    viver(aros, (aro) => {
      aro.u += dt / ARO_S
      if (aro.u >= 1) return false
      const raio = R * (0.55 + 0.35 * aro.u)
      opacidade(ctx, 0.7 * Math.sin(Math.PI * aro.u))
      caminhoElipse(ctx, x, y * (1 - 0.95 * aro.u), raio, ACHATADO * raio)
      return riscar(ctx, rgb(miolo), 1.1 * esc)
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
      noChao(ctx, geo, () => {
        opacidade(ctx, 0.35 * k)
        desenharCirculo(ctx, R, prog, giro, { cor: luz, grossura: 2.4 * esc, folha })
        opacidade(ctx, 0.95 * k)
        desenharCirculo(ctx, R, prog, giro, { cor: misturar(luz, miolo, 0.45), grossura: esc, folha })
      })
      opacidade(ctx, 1)
      desenharPilar(ctx, f, fase)
      if (!f.reduzido) ascender(ctx, f, fase)
    })
  }
}
