// Stones that tremble, float up beside the card and yield to the pointer, and the pebbles that rise among them.
import {
  aditivo,
  caminhoPor,
  chance,
  clamp01,
  criarVigia,
  em,
  emissor,
  envelhecer,
  escalaDe,
  falaDe,
  faseDe,
  opacidade,
  type Passageiro,
  type Ponto,
  pick,
  polar,
  poligono,
  rgb,
  riscar,
  rnd,
  saida,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo, QuadroFx } from '../../../tipos.ts'
import { FASES, type Fase } from './fases.ts'
import type { Despertar } from './params.ts'

/**
 * Shared by the large stones and the pebbles. The corners in `pts` are relative to the centre and
 * already sized to `r`, so turning a stone means changing `rot` alone, by `vr` radians a second.
 */
interface Rocha {
  x: number
  y: number
  r: number
  pts: Ponto[]
  rot: number
  vr: number
}

/**
 * `x` and `y` are its resting place and stay as made. Whatever the pointer does goes into `dx` and
 * `dy`, so the spring has a fixed point to return to. `fase` shifts the sine waves, so that the
 * stones do not bob in step.
 */
interface Pedra extends Rocha {
  fase: number
  /** On the scale of the intro's `pedras`. */
  atraso: number
  /** How far the pointer has pushed it from its place. */
  dx: number
  dy: number
  vx: number
  vy: number
}

interface Cascalho extends Rocha, Passageiro {
  vy: number
}

/**
 * The emitter's callback tests this before it makes a pebble, so releases beyond it are simply
 * skipped.
 */
const MAX_CASCALHO = 30

/** An uneven outline of six to eight corners. */
function gerarPedra(r: number): Ponto[] {
  const n = pick([6, 7, 8])
  // Corners sit at even steps round the circle, each moved by up to 0.25 radians. With eight
  // corners the step is about 0.785, and two neighbours can close it by 0.5 at most, so the jitter
  // alone never swaps their order.
  return varios(n, (i) => {
    const [x, y] = polar(0, 0, r, (TAU * i) / n + rnd(-0.25, 0.25))
    return [x * rnd(0.7, 1.05), y * rnd(0.7, 1.05)]
  })
}

const novaRocha = (x: number, y: number, r: number, giro: number): Rocha => ({
  x,
  y,
  r,
  pts: gerarPedra(r),
  rot: rnd(0, TAU),
  vr: rnd(-giro, giro),
})

/** Three to the left of the card, three to its right and three over the cover. */
function novasPedras({ w, capa }: Geo): Pedra[] {
  const lugares = [
    [-30, 0.35 * capa, 11],
    [-24, capa + 70, 8],
    [-36, capa + 150, 6],
    [w + 30, 0.28 * capa, 12],
    [w + 26, capa + 60, 7],
    [w + 38, capa + 140, 9],
    [0.46 * w, 0.22 * capa, 7],
    [0.7 * w, 0.12 * capa, 5],
    [0.92 * w, 0.62 * capa, 6],
  ] as const
  // Only the radius follows the card's scale; the offsets outside its sides are plain pixels. The
  // delay grows by 0.06 a stone, from 0 for the first to 0.48 for the ninth.
  return lugares.map(([x, y, r], i) => ({
    ...novaRocha(x, y, r * escalaDe(w), 0.6),
    fase: rnd(0, TAU),
    atraso: 0.06 * i,
    dx: 0,
    dy: 0,
    vx: 0,
    vy: 0,
  }))
}

/** Beside the card, or from under the cover's edge. */
function novoCascalho({ w, h, capa }: Geo): Cascalho {
  const esc = escalaDe(w)
  const afastado = rnd(8, 50) * esc
  const [x, y]: Ponto = chance(0.7)
    ? [pick([-afastado, w + afastado]), rnd(capa, 0.9 * h)]
    : [rnd(0.35 * w, w - 6), capa + 4]
  // Up is negative on a canvas, hence the minus sign on the speed.
  return { ...novaRocha(x, y, rnd(1.5, 3.5) * esc, 4), vy: -rnd(22, 55) * esc, vida: 0, dura: rnd(1.8, 3.6) }
}

/** Lit from the upper left however it turns, with the aura's light along one side. */
function desenharPedra(ctx: Ctx, { r, pts, rot }: Rocha, [x, y]: Ponto, fase: Fase, alfa: number, aro: number) {
  // The highlight's offset is turned back by `rot` before the canvas is turned forward by it, so
  // on screen it points to the upper left at any angle.
  const [luzX, luzY] = polar(0, 0, Math.hypot(0.25, 0.35) * r, Math.atan2(-0.35, -0.25) - rot)
  em(ctx, x, y, rot, () => {
    opacidade(ctx, alfa)
    poligono(ctx, rgb(fase.pedra), pts)
    // The clip keeps the shifted, smaller highlight inside the stone's own outline. It has to be
    // undone before the strokes, or their outer half would be cut off.
    ctx.save()
    ctx.clip()
    poligono(
      ctx,
      rgb(fase.pedraLuz),
      pts.map(([x, y]) => [0.82 * x + luzX, 0.82 * y + luzY]),
    )
    ctx.restore()
    caminhoPor(ctx, pts)
    ctx.closePath()
    riscar(ctx, 'rgba(0,0,0,0.65)', 0.9)
    aditivo(ctx)
    // The rim light covers the second half of the corners and closes on the first: with six
    // corners it runs through 3, 4, 5 and 0.
    caminhoPor(ctx, [...pts.slice(Math.floor(pts.length / 2)), ...pts.slice(0, 1)])
    riscar(ctx, rgb(fase.fora, aro), 1.4)
  })
}

/** The pointer pushes it off, and a spring brings it back. */
function empurrar(pedra: Pedra, y: number, { dt, mouse, geo }: QuadroFx) {
  const [dx, dy] = [pedra.x + pedra.dx - mouse.x, y + pedra.dy - mouse.y]
  // The fallback to 1 avoids a division by zero when the pointer is exactly on the centre.
  const distancia = Math.hypot(dx, dy) || 1
  // The push falls in a straight line from 900 at the pointer to 0 at 70 scaled pixels. Dividing
  // by the distance here makes `forca * dx` a direction times a strength: at 35 pixels and scale 1
  // the strength is 450.
  const forca = mouse.dentro ? (900 * Math.max(0, 1 - distancia / (70 * escalaDe(geo.w)))) / distancia : 0
  // A spring of 6 pulls back and a drag of 3 slows it down. The velocity is updated before the
  // offset that uses it, which keeps the spring steadier than the reverse order.
  pedra.vx += (forca * dx - 6 * pedra.dx - 3 * pedra.vx) * dt
  pedra.vy += (forca * dy - 6 * pedra.dy - 3 * pedra.vy) * dt
  pedra.dx += pedra.vx * dt
  pedra.dy += pedra.vy * dt
}

export const cenaPedras: Cena<Despertar> = () => {
  const soltar = emissor()
  const mudouDeTamanho = criarVigia()
  let pedras: Pedra[] = []
  let cascalho: Cascalho[] = []

  return (ctx, f) => {
    const { t, dt, p, geo, reduzido } = f
    const k = clamp01(p.pedras)
    // The stones shake while the scene is dark and they have not risen yet; the shaking fades out
    // as `k` grows.
    const tremor = clamp01(p.escuro) * (1 - k)
    if (k <= 0 && tremor <= 0) return
    const { w, h, capa } = geo
    const esc = escalaDe(w)
    const fala = falaDe(f)
    const fase = faseDe(FASES, f)
    // Resting places are computed from the card's size, so a change of size makes the stones anew
    // and drops the pebbles.
    if (mudouDeTamanho(w, h)) [pedras, cascalho] = [novasPedras(geo), []]

    for (const pedra of pedras) {
      // A stone waits until `k` passes its delay, so the last one starts only at 0.48. Before that
      // it lies lower by 0.4 of the cover's height plus 30 pixels.
      const subiu = saida((k - pedra.atraso) / (1 - 0.8 * pedra.atraso))
      const y = pedra.y + (1 - subiu) * (0.4 * capa + 30)
      if (!reduzido) {
        empurrar(pedra, y, f)
        pedra.rot += pedra.vr * (1 + fala) * dt
      }
      const treme = tremor > 0 ? 1.2 * Math.sin(60 * t + pedra.fase) : 0
      const boia = (3 * Math.sin(1.4 * t + pedra.fase) - 4 * fala) * esc
      desenharPedra(
        ctx,
        pedra,
        [pedra.x + pedra.dx + treme, y + pedra.dy + boia],
        fase,
        2 * tremor + 1.5 * k,
        (0.5 + 0.4 * fala) * k,
      )
    }

    // Pebbles come once the rise is half done, at 5 a second in silence and faster with the voice.
    if (k > 0.5 && !reduzido)
      soltar(dt * (5 + 10 * fala), () => cascalho.length < MAX_CASCALHO && cascalho.push(novoCascalho(geo)))
    envelhecer(cascalho, dt, (seixo, u) => {
      seixo.y += seixo.vy * (1 + 0.8 * fala) * dt
      seixo.rot += seixo.vr * dt
      const { x, y } = seixo
      // A pebble under the text still moves and ages but is not drawn. One that starts at the
      // cover's edge, at `capa + 4`, therefore appears once it has climbed to `capa + 2`.
      const sobreOTexto = x > 0 && x < w && y > capa + 2
      // It fades in over the first fifth of its life and then out until the end.
      if (!sobreOTexto) desenharPedra(ctx, seixo, [x, y], fase, 1.3 * Math.min(1, 5 * u) * (1 - u), 0.6)
    })
  }
}
