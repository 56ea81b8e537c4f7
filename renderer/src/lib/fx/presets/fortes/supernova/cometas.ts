import {
  brilho,
  clamp01,
  desenharBrilho,
  escalaDe,
  opacidade,
  type Ponto,
  rgba,
  rnd,
  TAU,
  varios,
} from '../../../kit/index.ts'
import type { Ctx, QuadroFx } from '../../../tipos.ts'
import { type Fase, type Luz, quasarDe, type Supernova } from './tema.ts'

const PONTOS_NA_CAUDA = 10
/** How long ago a comet was where its tail ends. */
const CAUDA_S = 0.5
/** How far the pointer's pull reaches on the compact card, and the part of the way that it pulls at most. */
const POCO_PX = 150
const PUXAO = 0.42

function novosCometas({ q, geo }: QuadroFx) {
  const esc = escalaDe(geo.w)
  const n = Math.max(8, Math.round(16 * q.particulas))
  return varios(n, (i) => {
    const par = i % 2 === 0
    // The wider, the higher, and all tilted much as the quasar's disc is: they are one system.
    const longe = Math.random()
    const cor: Luz = i % 3 === 0 ? 'nucleo' : par ? 'quente' : 'fria'
    return {
      ang: (TAU * i) / n + rnd(-0.2, 0.2),
      vel: rnd(0.65, 1.45) * (par ? 1 : -1),
      rx: (58 + 117 * longe) * esc,
      ry: (28 + 67 * longe) * esc,
      inclinacao: rnd(-0.55, -0.1),
      r: rnd(1.5, 3.1) * esc,
      cor,
    }
  })
}

type Cometa = ReturnType<typeof novosCometas>[number]

/** Round the quasar. The pointer bends where a comet is seen, never its orbit. */
function lugarDe({ rx, ry, inclinacao }: Cometa, ang: number, { geo, mouse }: QuadroFx): Ponto {
  const [u, v] = [rx * Math.cos(ang), ry * Math.sin(ang)]
  const [cx, cy] = quasarDe(geo)
  const x = cx + u * Math.cos(inclinacao) - v * Math.sin(inclinacao)
  const y = cy + u * Math.sin(inclinacao) + v * Math.cos(inclinacao)
  if (!mouse.dentro) return [x, y]
  const puxao = PUXAO * Math.max(0, 1 - Math.hypot(mouse.x - x, mouse.y - y) / (POCO_PX * escalaDe(geo.w)))
  return [x + (mouse.x - x) * puxao, y + (mouse.y - y) * puxao]
}

/** Along the orbit that it has come, thicker and brighter toward the head. */
function cauda(ctx: Ctx, cometa: Cometa, f: QuadroFx, vel: number, alfa: number) {
  let de = lugarDe(cometa, cometa.ang - vel * CAUDA_S, f)
  for (let i = 1; i <= PONTOS_NA_CAUDA; i++) {
    const u = i / PONTOS_NA_CAUDA
    const ate = lugarDe(cometa, cometa.ang - vel * CAUDA_S * (1 - u), f)
    opacidade(ctx, 0.55 * u * alfa)
    ctx.lineWidth = 1.3 * cometa.r * u
    ctx.beginPath()
    ctx.moveTo(...de)
    ctx.lineTo(...ate)
    ctx.stroke()
    de = ate
  }
}

/** Comets orbit the quasar, every other one the other way round; those on the far side are fainter. */
export function criarCometas() {
  let cometas: Cometa[] | undefined

  return (ctx: Ctx, f: QuadroFx<Supernova>, fase: Fase) => {
    const { p, dt } = f
    const k = clamp01(p.nebulosa)
    if (k <= 0.05) return
    cometas ??= novosCometas(f)
    const alfa = k * p.intensidade
    ctx.lineCap = 'butt'
    for (const cometa of cometas) {
      const { cor, r } = cometa
      const vel = cometa.vel * (1 + 0.85 * p.fala)
      cometa.ang += vel * dt
      const perto = 0.8 + 0.2 * Math.sin(cometa.ang)
      ctx.strokeStyle = rgba(fase[cor], 1)
      cauda(ctx, cometa, f, vel, alfa * perto)
      const cabeca = brilho(fase[cor], cor === 'nucleo' ? 0.35 : 0.25)
      const lugar = lugarDe(cometa, cometa.ang, f)
      desenharBrilho(ctx, cabeca, ...lugar, 3.4 * r * perto, alfa * perto * (0.75 + 0.25 * p.fala))
    }
  }
}
