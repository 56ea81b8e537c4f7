// The moon in the corner goes dark, its corona bleeds, and bats pour out of it.
import {
  aditivo,
  brilho,
  caminhoElipse,
  comParadas,
  degradeLinear,
  desenharBrilho,
  elipse,
  emissor,
  envelhecer,
  mover,
  normal,
  opacidade,
  type Ponto,
  pick,
  retangulo,
  rgb,
  riscar,
  rnd,
  saida,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Ctx } from '../../../tipos.ts'
import type { CenaLegada, Particula } from '../legado.ts'
import { BREU, type Morcego, morcegoDaLua } from './morcegos.ts'

/** The moon's radius. */
const R = 19
const CRATERAS = [
  [-6, 4, 4],
  [5, -5, 3],
  [4, 7, 2.5],
] as const
const REVOADA_S = 1.05
const GRAOS_POR_S = 6
/** How far beyond the card a bat is forgotten. */
const MARGEM = 30

/** How fast its wings beat and its path waves, in rad/s. */
type Voador = Morcego & { bate: number; ondula: number }

function soltarMorcego([x, y]: Ponto): Voador {
  const rumo = rnd(0.55, 1.05) * Math.PI
  const v = rnd(70, 150)
  const voo = { vx: v * Math.cos(rumo), vy: 0.6 * v * Math.sin(rumo), bate: rnd(10, 15), ondula: rnd(0.8, 2) }
  return { x: x + rnd(-6, 6), y: y + rnd(-6, 6), s: rnd(7, 13), fase: rnd(0, TAU), vida: 0, ...voo }
}

function desenharLua(ctx: Ctx, [x, y]: Ponto, t: number, pulso: number) {
  const coberta = saida(t / 1.25)
  const sangue = brilho([255, 45, 111], 0.25)
  aditivo(ctx)
  desenharBrilho(ctx, brilho([240, 225, 255], 0.35), x, y, 3.2 * R, 0.75 * (1 - coberta))
  desenharBrilho(ctx, brilho([140, 90, 255]), x, y, 4.2 * R * (0.9 + 0.3 * coberta), 0.3 + 0.45 * coberta * pulso)
  desenharBrilho(ctx, sangue, x, y, R * (2.2 + 1.2 * coberta), 0.85 * coberta * pulso)
  if (t > 1.1) desenharBrilho(ctx, sangue, x, y, 6 * R, 0.7 * (1 - (t - 1.1) / 0.6))

  ctx.save()
  normal(ctx)
  caminhoElipse(ctx, x, y, R)
  ctx.clip()
  if (coberta < 1) {
    elipse(
      ctx,
      comParadas(ctx.createRadialGradient(x - 5, y - 6, 2, x, y, R), [
        [0, '#fbf5ff'],
        [1, '#b9a3e8'],
      ]),
      x,
      y,
      R,
    )
    for (const [dx, dy, r] of CRATERAS) elipse(ctx, 'rgba(150,120,200,0.35)', x + dx, y + dy, r)
  }
  elipse(ctx, BREU, x - (1 - coberta) * 2.1 * R, y - (1 - coberta) * 4, 1.02 * R)
  ctx.restore()

  opacidade(ctx, coberta * pulso)
  caminhoElipse(ctx, x, y, R + 0.6)
  riscar(ctx, '#ff78aa', 1.4)
}

export const cenaDoEclipse: CenaLegada = () => {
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

  return (ctx, dt, t, w, h) => {
    const lua: Ponto = [w - 46, 32]
    const pulso = 0.82 + 0.18 * Math.sin(2.2 * t)
    desenharLua(ctx, lua, t, pulso)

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
      morcegoDaLua(ctx, morcego, Math.sin(t * morcego.bate + morcego.fase))
      const { x, y } = morcego
      return Math.min(x, w - x, y, h - y) >= -MARGEM
    })
  }
}
