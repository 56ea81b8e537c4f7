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
import type { Fase, Luz, Supernova } from './tema.ts'

const PONTOS_NA_CAUDA = 10
/** How far the pointer's pull reaches on the compact card, and the part of the way that it pulls at most. */
const POCO_PX = 150
const PUXAO = 0.42

function novosCometas({ q, geo }: QuadroFx) {
  const esc = escalaDe(geo.w)
  const n = Math.max(8, Math.round(16 * q.particulas))
  return varios(n, (i) => {
    const par = i % 2 === 0
    const cor: Luz = i % 3 === 0 ? 'nucleo' : par ? 'quente' : 'fria'
    const rastro: Ponto[] = []
    return {
      ang: (TAU * i) / n + rnd(-0.2, 0.2),
      vel: rnd(0.65, 1.45) * (par ? 1 : -1),
      rx: rnd(58, 175) * esc,
      ry: rnd(28, 95) * esc,
      inclinacao: rnd(-0.55, 0.55),
      r: rnd(1.5, 3.1) * esc,
      cor,
      rastro,
    }
  })
}

type Cometa = ReturnType<typeof novosCometas>[number]

/** The pointer bends where a comet is seen, never its orbit. */
function lugarDe({ ang, rx, ry, inclinacao }: Cometa, { geo, mouse }: QuadroFx): Ponto {
  const [u, v] = [rx * Math.cos(ang), ry * Math.sin(ang)]
  const x = 0.5 * geo.w + u * Math.cos(inclinacao) - v * Math.sin(inclinacao)
  const y = 0.36 * geo.h + u * Math.sin(inclinacao) + v * Math.cos(inclinacao)
  if (!mouse.dentro) return [x, y]
  const puxao = PUXAO * Math.max(0, 1 - Math.hypot(mouse.x - x, mouse.y - y) / (POCO_PX * escalaDe(geo.w)))
  return [x + (mouse.x - x) * puxao, y + (mouse.y - y) * puxao]
}

/** Thicker and brighter toward the head. */
function cauda(ctx: Ctx, { rastro, r }: Cometa, alfa: number) {
  for (const [i, ate] of rastro.entries()) {
    const de = rastro[i - 1]
    if (!de) continue
    const u = i / rastro.length
    opacidade(ctx, 0.55 * u * alfa)
    ctx.lineWidth = 1.3 * r * u
    ctx.beginPath()
    ctx.moveTo(...de)
    ctx.lineTo(...ate)
    ctx.stroke()
  }
}

/** Comets orbit the card, every other one the other way round. */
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
      const { rastro, cor, r } = cometa
      cometa.ang += cometa.vel * (1 + 0.85 * p.fala) * dt
      const lugar = lugarDe(cometa, f)
      if (dt > 0 && rastro.push(lugar) > PONTOS_NA_CAUDA) rastro.shift()
      ctx.strokeStyle = rgba(fase[cor], 1)
      cauda(ctx, cometa, alfa)
      const cabeca = brilho(fase[cor], cor === 'nucleo' ? 0.35 : 0.25)
      desenharBrilho(ctx, cabeca, ...lugar, 3.4 * r, alfa * (0.75 + 0.25 * p.fala))
    }
  }
}
