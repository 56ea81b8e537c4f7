import {
  aditivo,
  aproximar,
  brilho,
  degradeRadial,
  desenharBrilho,
  elipse,
  encher,
  type Intervalo,
  lembrar,
  normal,
  type Ponto,
  rnd,
  sortear,
  varios,
} from '../../../kit/index.ts'
import type { Ctx, Desenho, QuadroFx } from '../../../tipos.ts'
import type { P } from './params.ts'

interface Bando {
  quantos: number
  onde: (f: QuadroFx) => Ponto
  /** Half an eye's width. */
  tamanho: Intervalo
  /** Spreads the first openings, in seconds. */
  atrasoMax: number
  /** They shut when the pointer comes near. */
  timido?: boolean
}

interface Par {
  /** Chosen when it appears. */
  lugar: { x: number; y: number; s: number } | null
  abre: number
  /** Negative while it waits to appear. */
  vida: number
  dura: number
  piscaEm: number
  piscando: number
}

const IRIS_CENTRO = '#ffd27a'
const IRIS_BORDA = '#ff2a14'
const PISCADA_S = 0.14
/** After its time, for it to shut. */
const FECHO_S = 0.4
const SUSTO_PX = 46
/** Nearer than this, two pairs would lie over each other. */
const ENTRE_PARES_PX = 40
const TENTATIVAS = 6

const aEspera = (segundos: number) => ({ lugar: null, abre: 0, vida: -segundos, dura: rnd(3, 7) })

/** An eye with a slit pupil, 1 from its centre to its corners, that looks toward the angle `rumo`. */
function olho(ctx: Ctx, iris: CanvasGradient, abre: number, rumo: number) {
  const palpebra = 1.6 * 0.62 * abre
  const [px, py] = [0.32 * Math.cos(rumo), 0.12 * Math.sin(rumo)]
  ctx.beginPath()
  ctx.moveTo(-1, 0)
  ctx.quadraticCurveTo(0, -palpebra, 1, 0)
  ctx.quadraticCurveTo(0, palpebra, -1, 0)
  // The lids stay where they were traced; the iris follows the pupil half of the way.
  ctx.translate(px / 2, py / 2)
  encher(ctx, iris)
  ctx.clip()
  elipse(ctx, '#070000', px / 2, py / 2, 0.13, 0.75)
}

/** Pairs of eyes that open, follow the pointer, blink, shut, and open again somewhere else. */
export function bando({ quantos, onde, tamanho, atrasoMax, timido = false }: Bando): Desenho<P> {
  const luz = brilho([255, 40, 20], 0.25)
  const iris = lembrar((ctx: Ctx) =>
    degradeRadial(ctx, [0, 0], 1, [0, IRIS_CENTRO], [0.55, IRIS_BORDA], [1, '#3a0503']),
  )
  const pares = varios<Par>(quantos, (i) => ({
    ...aEspera(rnd(0, atrasoMax) + (i / quantos) * atrasoMax),
    piscaEm: rnd(0.8, 2.5),
    piscando: 0,
  }))

  function lugarVago(f: QuadroFx): Ponto {
    const ocupado = ([x, y]: Ponto) =>
      pares.some(({ lugar }) => lugar && Math.hypot(lugar.x - x, lugar.y - y) < ENTRE_PARES_PX)
    let lugar = onde(f)
    for (let i = 1; i < TENTATIVAS && ocupado(lugar); i++) lugar = onde(f)
    return lugar
  }

  function vigiar(par: Par, f: QuadroFx<P>) {
    const { dt, p } = f
    par.vida += dt
    if (par.vida < 0) return
    if (!par.lugar) {
      const [x, y] = lugarVago(f)
      par.lugar = { x, y, s: sortear(tamanho) }
    }
    par.piscaEm -= dt
    if (par.piscaEm <= 0) Object.assign(par, { piscando: PISCADA_S, piscaEm: rnd(1.5, 4) })
    const assustado = timido && p.hover > 0.3 && Math.hypot(p.mx - par.lugar.x, p.my - par.lugar.y) < SUSTO_PX
    const fecha = par.vida >= par.dura || par.piscando > 0 || p.piscada > 0.5 || assustado
    par.piscando -= dt
    par.abre = fecha ? aproximar(par.abre, 0, dt, 22) : aproximar(par.abre, 1 - p.mudo, dt, 9)
    if (par.vida > par.dura + FECHO_S) Object.assign(par, aEspera(rnd(0.4, 2.2)))
  }

  function desenhar(ctx: Ctx, { lugar, abre }: Par, { p }: QuadroFx) {
    if (!lugar || abre <= 0.02) return
    const { y } = lugar
    const s = lugar.s * (1 + 0.18 * p.fala)
    const xs = [lugar.x - 1.35 * s, lugar.x + 1.35 * s]
    aditivo(ctx)
    for (const x of xs) desenharBrilho(ctx, luz, x, y, 2.6 * s, abre * (0.35 + 0.35 * p.fala))
    normal(ctx)
    for (const x of xs) {
      ctx.save()
      ctx.transform(s, 0, 0, s, x, y)
      olho(ctx, iris(ctx), abre, Math.atan2(p.my - y, p.mx - x))
      ctx.restore()
    }
  }

  return (ctx, f) => {
    for (const par of pares) {
      vigiar(par, f)
      desenhar(ctx, par, f)
    }
  }
}
