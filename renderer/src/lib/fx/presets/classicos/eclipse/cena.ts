// The moon over the cover goes dark and takes the light with it, its corona bleeds, and bats pour out of it.
import {
  aditivo,
  brilho,
  caminhoElipse,
  comParadas,
  degradeLinear,
  degradeRadial,
  descobrirRosto,
  desenharBrilho,
  desenharSprite,
  elipse,
  emissor,
  envelhecer,
  longeDaPessoa,
  mover,
  naCapa,
  normal,
  opacidade,
  pick,
  polar,
  poligono,
  retangulo,
  rgb,
  riscar,
  rnd,
  saida,
  sprite,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import type { Particula } from '../legado.ts'
import { BREU, type Morcego, morcegoDaLua } from './morcegos.ts'

/** On a moon with a radius of 1. */
const CRATERAS = [
  [-0.32, 0.21, 0.21],
  [0.26, -0.26, 0.16],
  [0.21, 0.37, 0.13],
] as const
const RAIOS_DA_COROA = 72
/** The corona's picture reaches this many of the moon's radii from its centre. */
const ALCANCE_DA_COROA = 3
const REVOADA_S = 1.05
const GRAOS_POR_S = 6
/** How far beyond the card a bat is forgotten. */
const MARGEM = 30

/** How fast its wings beat and its path waves, in rad/s. */
type Voador = Morcego & { bate: number; ondula: number }

interface Lua {
  x: number
  y: number
  r: number
}

/** As large as the cover allows, and clear of the full card's close button. */
function luaDe({ w, capa }: Geo): Lua {
  const r = 0.285 * capa
  return { x: w - 2.4 * r, y: 0.5 * capa, r }
}

function soltarMorcego({ x, y }: Lua): Voador {
  const rumo = rnd(0.55, 1.05) * Math.PI
  const v = rnd(70, 150)
  const voo = { vx: v * Math.cos(rumo), vy: 0.6 * v * Math.sin(rumo), bate: rnd(10, 15), ondula: rnd(0.8, 2) }
  return { x: x + rnd(-6, 6), y: y + rnd(-6, 6), s: rnd(7, 13), fase: rnd(0, TAU), vida: 0, ...voo }
}

/** Streamers of uneven length, as those that only a total eclipse shows. */
const coroa = () =>
  sprite('coroa', 256, (ctx, tam) => {
    const R = tam / 2 / ALCANCE_DA_COROA
    ctx.translate(tam / 2, tam / 2)
    aditivo(ctx)
    const luz = [
      [0, 'rgba(255,225,236,0.9)'],
      [0.14, 'rgba(255,96,150,0.5)'],
      [0.5, 'rgba(255,45,111,0.16)'],
      [1, 'rgba(255,45,111,0)'],
    ] as const
    for (let i = 0; i < RAIOS_DA_COROA; i++) {
      const rumo = ((i + rnd(-0.5, 0.5)) * TAU) / RAIOS_DA_COROA
      const longe = R * (1.25 + 1.7 * Math.random() ** 2.2)
      const meia = rnd(0.03, 0.09)
      const tinta = comParadas(ctx.createRadialGradient(0, 0, 0.96 * R, 0, 0, longe), luz)
      opacidade(ctx, 0.5)
      poligono(ctx, tinta, [polar(0, 0, R, rumo - meia), polar(0, 0, longe, rumo), polar(0, 0, R, rumo + meia)])
    }
  })

/** The light goes out of the cover, but for a red dusk round the moon. */
function escurecer(ctx: Ctx, f: QuadroFx, { x, y, r }: Lua, coberta: number) {
  naCapa(ctx, f, () => {
    const { w, capa } = f.geo
    opacidade(ctx, coberta)
    const noite = degradeRadial(
      ctx,
      [x, y],
      Math.max(8 * r, 0.8 * w),
      [0, 'rgba(150,14,62,0.52)'],
      [0.35, 'rgba(58,4,40,0.58)'],
      [1, 'rgba(10,2,16,0.7)'],
    )
    retangulo(ctx, noite, 0, 0, w, capa)
  })
}

function desenharLua(ctx: Ctx, { x, y, r }: Lua, t: number, coberta: number, pulso: number) {
  const sangue = brilho([255, 45, 111], 0.25)
  aditivo(ctx)
  desenharBrilho(ctx, brilho([240, 225, 255], 0.35), x, y, 3.2 * r, 0.75 * (1 - coberta))
  desenharBrilho(ctx, brilho([140, 90, 255]), x, y, 4.2 * r * (0.9 + 0.3 * coberta), 0.3 + 0.2 * coberta * pulso)
  desenharBrilho(ctx, sangue, x, y, r * (2.2 + 1.2 * coberta), 0.5 * coberta * pulso)
  // Two of them that turn against each other: the streamers seem to stir.
  for (const giro of [0.03 * t, 2 - 0.05 * t]) {
    desenharSprite(ctx, coroa(), x, y, ALCANCE_DA_COROA * r, giro, coberta ** 3 * pulso)
  }
  if (t > 1.1) desenharBrilho(ctx, sangue, x, y, 6 * r, 0.7 * (1 - (t - 1.1) / 0.6))

  ctx.save()
  normal(ctx)
  caminhoElipse(ctx, x, y, r)
  ctx.clip()
  if (coberta < 1) {
    const face = ctx.createRadialGradient(x - 0.26 * r, y - 0.32 * r, 0.1 * r, x, y, r)
    elipse(
      ctx,
      comParadas(face, [
        [0, '#fbf5ff'],
        [1, '#b9a3e8'],
      ]),
      x,
      y,
      r,
    )
    for (const [dx, dy, cratera] of CRATERAS) {
      elipse(ctx, 'rgba(150,120,200,0.35)', x + dx * r, y + dy * r, cratera * r)
    }
  }
  elipse(ctx, BREU, x - (1 - coberta) * 2.1 * r, y - (1 - coberta) * 0.21 * r, 1.02 * r)
  ctx.restore()

  opacidade(ctx, coberta * pulso)
  caminhoElipse(ctx, x, y, r + 0.6)
  riscar(ctx, '#ffc2d8', 1.6)
}

export const cenaDoEclipse: Cena = () => {
  const rosa = brilho([255, 90, 140], 0.15)
  const morcegos: Voador[] = []
  const poeira: Particula[] = []
  let revoou = false
  let proximo = 5
  const soltarGraos = emissor()

  function quantosSaem(t: number): number {
    if (!revoou && t > REVOADA_S) {
      revoou = true
      return 15
    }
    if (t <= proximo) return 0
    proximo = t + rnd(3.5, 6)
    return pick([1, 2])
  }

  return (ctx, f) => {
    const { t, dt, geo } = f
    const { w, h } = geo
    const lua = luaDe(geo)
    const pulso = 0.82 + 0.18 * Math.sin(2.2 * t)
    const coberta = saida(t / 1.25)
    escurecer(ctx, f, lua, coberta)
    desenharLua(ctx, lua, t, coberta, pulso)

    soltarGraos(GRAOS_POR_S * dt, () => {
      poeira.push({ x: rnd(0, w), y: rnd(-10, 0.6 * h), vx: rnd(-6, 6), vy: rnd(6, 16), vida: 0, dura: rnd(3, 5) })
    })
    envelhecer(poeira, dt, (grao, k) => {
      mover(grao, dt)
      desenharBrilho(ctx, rosa, grao.x, grao.y, 3.5, 0.55 * Math.sin(Math.PI * k))
    })
    opacidade(ctx, pulso)
    retangulo(
      ctx,
      degradeLinear(ctx, [0, h], [0, h - 90], [0, rgb([160, 30, 80], 0.26)], [1, rgb([160, 30, 80], 0)]),
      0,
      h - 90,
      w,
      90,
    )

    normal(ctx)
    for (let faltam = quantosSaem(t); faltam > 0; faltam--) morcegos.push(soltarMorcego(lua))
    viver(morcegos, (morcego) => {
      morcego.vida += dt
      mover(morcego, dt, 60 * Math.sin(t * morcego.ondula + morcego.fase))
      const { x, y } = morcego
      morcegoDaLua(ctx, morcego, Math.sin(t * morcego.bate + morcego.fase), longeDaPessoa(f, x, y))
      return Math.min(x, w - x, y, h - y) >= -MARGEM
    })
    // They pass behind the head.
    descobrirRosto(ctx, f)
  }
}
