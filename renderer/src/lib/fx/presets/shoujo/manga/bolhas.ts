/*
 * Keeps two lists alive from frame to frame, rising circles and short bursts, and advances both by
 * the frame's dt. New circles come in at a rate that follows the intro's amount and falaDe, and
 * leave when their time is up, when they pass the top, or when the pointer touches them; the last
 * case adds a burst at the same place. The sound words are drawn after both, so they lie on top.
 */
import {
  BRANCO,
  desenharBrilho,
  emissor,
  envelhecer,
  escalaDe,
  falaDe,
  faseDe,
  type Passageiro,
  type Ponto,
  polar,
  reduzirSemSerrilhar,
  rgb,
  riscar,
  rnd,
  spriteBolha,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, Geo } from '../../../tipos.ts'
import { FASES } from './fases.ts'
import type { Manga } from './params.ts'
import { criarSons } from './sons.ts'

interface Estouro extends Passageiro {
  x: number
  y: number
  r: number
}

const MAX_BOLHAS = 26
const ESTOURO_S = 0.35

/** Along either side, or from under the cover. */
function berco({ w, h, capa }: Geo): Ponto {
  // One draw decides the edge: 35 % left, 35 % right, and the remaining 30 % near the cover's
  // lower edge, at y = capa.
  const sorte = Math.random()
  if (sorte < 0.35) return [rnd(-50, 12), rnd(0.25 * h, h + 30)]
  if (sorte < 0.7) return [rnd(w - 12, w + 50), rnd(0.25 * h, h + 30)]
  return [rnd(0.3 * w, w), capa + rnd(-10, 20)]
}

function novaBolha(geo: Geo, esc: number) {
  const [x, y] = berco(geo)
  return { x, y, r: rnd(4, 13) * esc, vy: -rnd(16, 34) * esc, fase: rnd(0, TAU), vida: 0, dura: rnd(4, 7) }
}

/** Eight ticks that fly out from where a bubble was. */
function desenharEstouro(ctx: Ctx, { x, y, r }: Estouro, k: number, esc: number) {
  const dentro = r * (0.8 + 0.8 * k)
  ctx.beginPath()
  for (let j = 0; j < 8; j++) {
    ctx.moveTo(...polar(x, y, dentro, (j / 8) * TAU))
    ctx.lineTo(...polar(x, y, dentro + 4 * esc, (j / 8) * TAU))
  }
  riscar(ctx, rgb(BRANCO, 1 - k), 1.2)
}

/** Soap bubbles that rise round the card and pop under the pointer, and the sound words over them. */
export const cenaBolhas: Cena<Manga> = ({ q }) => {
  const bolhas: ReturnType<typeof novaBolha>[] = []
  const estouros: Estouro[] = []
  const soprar = emissor()
  const desenharSons = criarSons()

  return (ctx, f) => {
    const { dt, p, geo, mouse } = f
    const esc = escalaDe(geo.w)
    const fase = faseDe(FASES, f)
    const spr = spriteBolha(fase.bolha)
    const porSegundo = p.bolhas * (2.6 + 3 * falaDe(f)) * q.particulas * p.intensidade
    // The last argument is the room left under MAX_BOLHAS, so with 20 alive it is 6.
    soprar(porSegundo * dt, () => bolhas.push(novaBolha(geo, esc)), MAX_BOLHAS - bolhas.length)

    reduzirSemSerrilhar(ctx)
    viver(bolhas, (bolha) => {
      bolha.vida += dt
      bolha.fase += 1.4 * dt
      bolha.y += bolha.vy * dt
      const { y, r, vida, dura } = bolha
      // The sway is added for this frame and not stored, so bolha.x stays the middle line. The
      // pointer test and the burst need the swayed x.
      const x = bolha.x + 8 * esc * Math.sin(bolha.fase)
      if (vida >= dura || y < -90) return false
      if (mouse.dentro && Math.hypot(mouse.x - x, mouse.y - y) < r + 6) {
        estouros.push({ x, y, r, vida: 0, dura: ESTOURO_S })
        return false
      }
      // Stays 0 for the first 85 % of the life, then climbs to 1: at 0.925 of it the bubble is
      // half faded.
      const some = Math.max(0, vida / dura - 0.85) / 0.15
      return desenharBrilho(ctx, spr, x, y, r, 0.9 * Math.min(1, 2 * vida) * (1 - some))
    })
    envelhecer(estouros, dt, (estouro, k) => desenharEstouro(ctx, estouro, k, esc))
    desenharSons(ctx, f, fase)
  }
}
