/*
 * Runs the card-wide part of the supernova: streaks that gather at the avatar, rings that spread
 * from it, and comets over both. The explosion parameter and the pulsar moment each push a wave
 * onto one shared list. Every frame moves the waves on, lets them light the blocks they reach,
 * draws them and drops those that are spent. The scene's closure holds the waves and the time of
 * the last flash, so overlapping waves share one limit on flashes.
 */
import {
  aditivo,
  brilho,
  caminhoElipse,
  caminhoPor,
  criarGatilho,
  degradeLinear,
  desenharBrilho,
  escalaDe,
  esmaecerNasBordas,
  faseDe,
  inicioDe,
  opacidade,
  pick,
  polar,
  retangulo,
  rgba,
  riscar,
  rnd,
  TAU,
  varios,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { criarCometas } from './cometas.ts'
import { FASES, type Fase, type Supernova } from './tema.ts'

interface Onda {
  x: number
  y: number
  /** From 0 to 1. */
  k: number
  dura: number
  maxR: number
}

/** Their reach is a part of the card's diagonal. */
const EXPLOSAO = { tremor: 3.6, dura: 0.85, alcance: 0.95 }
const PULSAR = { tremor: 1.4, dura: 0.75, alcance: 0.85 }
const ENTRE_CLAROES_S = 0.04
/** A block lights up this much before the ring gets to its centre. */
const DIANTEIRA_PX = 18
/** The part of a wave's life in which its lens streak shows. */
const COM_REFLEXO = 0.45

/**
 * An exponent under 1 makes the ring burst out and then slow down: a quarter of the way through
 * its life it has covered about 41% of its reach.
 */
const raioDe = ({ k, maxR }: Onda) => k ** 0.65 * maxR

function novosRiscos({ q, geo }: QuadroFx, { quente, fria }: Fase) {
  const esc = escalaDe(geo.w)
  return varios(Math.round(36 * q.particulas), () => ({
    rumo: rnd(0, TAU),
    distancia: rnd(90, 240) * esc,
    comprimento: rnd(18, 42) * esc,
    tinta: rgba(pick([quente, fria]), 1),
  }))
}

/** Streaks of light fall onto the avatar. */
function criarColapso() {
  let riscos: ReturnType<typeof novosRiscos> | undefined

  return (ctx: Ctx, f: QuadroFx<Supernova>, fase: Fase) => {
    const k = f.p.colapso
    if (k <= 0 || k >= 1) return
    const { x, y } = f.geo.av
    const esc = escalaDe(f.geo.w)
    // Made on the first frame that needs them and then kept, so the streaks hold their directions
    // and the colours of the phase they were made in.
    riscos ??= novosRiscos(f, fase)
    ctx.lineCap = 'round'
    opacidade(ctx, 0.85 * Math.sin(Math.PI * k))
    for (const { rumo, distancia, comprimento, tinta } of riscos) {
      // The square makes the fall gather speed: from 200 px away, a streak is still at 150 when k
      // is 0.5.
      const perto = distancia * (1 - k * k)
      caminhoPor(ctx, [polar(x, y, perto, rumo), polar(x, y, perto + comprimento * (1 - 0.5 * k), rumo)])
      riscar(ctx, tinta, 1.8 * esc)
    }
    desenharBrilho(ctx, brilho(fase.nucleo, 0.35), x, y, (12 + 36 * k) * esc, 0.95 * k)
  }
}

function desenharOnda(ctx: Ctx, onda: Onda, { p, geo }: QuadroFx, { quente, fria, nucleo }: Fase) {
  const { x, y, k } = onda
  const esc = escalaDe(geo.w)
  const alfa = (1 - k) ** 1.5 * p.intensidade
  // The fading is already in the colours of the strokes, so the opacity that earlier drawing left
  // behind has to be put back to 1.
  opacidade(ctx, 1)
  caminhoElipse(ctx, x, y, raioDe(onda))
  riscar(ctx, rgba(quente, 0.45 * alfa), (14 * (1 - k) + 2) * esc)
  riscar(ctx, rgba(nucleo, 0.95 * alfa), (2.6 * (1 - k) + 0.8) * esc)
  caminhoElipse(ctx, x, y, 0.78 * raioDe(onda))
  riscar(ctx, rgba(fria, 0.4 * alfa), (5 * (1 - k) + 1) * esc)
  if (k >= COM_REFLEXO) return

  // A lens streak that lengthens and thins.
  const resta = 1 - k / COM_REFLEXO
  // As k goes from 0 to 0.45 the arm grows from 90 to 189 px at the base scale, while resta takes
  // both thickness and brightness down to 0.
  const braco = (90 + 220 * k) * esc
  const ponta = rgba(quente, 0)
  const luz = degradeLinear(
    ctx,
    [x - braco, y],
    [x + braco, y],
    [0, ponta],
    [0.5, rgba(nucleo, 0.9 * resta)],
    [1, ponta],
  )
  retangulo(ctx, luz, x - braco, y - 3 * esc * resta, 2 * braco, 6 * esc * resta)
}

/** The collapse, the shock waves that light the blocks as they pass, and the comets. */
export const cenaCosmos: Cena<Supernova> = ({ tremer, fora }) => {
  const desenharColapso = criarColapso()
  const desenharCometas = criarCometas()
  const ondas: Onda[] = []
  const explodiu = criarGatilho(0)
  const pulsou = inicioDe('pulsar')
  let ultimoClarao = -1

  function soltarOnda({ geo: { av, w, h } }: QuadroFx, { tremor, dura, alcance }: typeof EXPLOSAO) {
    tremer(tremor)
    // The diagonal scales the reach to the card: on one of 300 by 400 it is 500, so the
    // explosion's ring heads for 475 and the pulsar's for 425.
    ondas.push({ x: av.x, y: av.y, k: 0, dura, maxR: alcance * Math.hypot(w, h) })
  }

  function acenderBlocos({ t, geo, reacoes }: QuadroFx, onda: Onda, aPartirDe: number) {
    // Checked once, before the loop, so all the blocks in reach light up together. A flash from
    // one wave also holds back the others for the next 0.04 s.
    if (t - ultimoClarao <= ENTRE_CLAROES_S) return
    for (const bloco of geo.blocos) {
      const distancia = Math.hypot(bloco.x + bloco.w / 2 - onda.x, bloco.y + bloco.h / 2 - onda.y)
      // The inner limit grows evenly with k while the ring runs ahead of it. Near k 0.25 with a
      // reach of 400 the band goes from about 100 to 180, and a block inside it can light up more
      // than once.
      if (distancia < aPartirDe || distancia > raioDe(onda) + DIANTEIRA_PX) continue
      reacoes.acender(bloco, 0.75, 440)
      reacoes.bater(bloco, 1.8, 0)
      ultimoClarao = t
    }
  }

  return (ctx, f) => {
    const { p } = f
    const fase = faseDe(FASES, f)
    aditivo(ctx)
    desenharColapso(ctx, f, fase)
    if (explodiu(p.explosao)) soltarOnda(f, EXPLOSAO)
    if (pulsou(f)) soltarOnda(f, PULSAR)

    viver(ondas, (onda) => {
      // Taken before k moves on, so the band starts from the wave's previous step.
      const passado = onda.k * onda.maxR
      onda.k += f.dt / onda.dura
      if (onda.k >= 1) return false
      acenderBlocos(f, onda, passado)
      return desenharOnda(ctx, onda, f, fase)
    })
    // The comets are drawn after the fade at the edges, which therefore acts only on what is
    // already there.
    if (fora && ondas.length) esmaecerNasBordas(ctx)
    desenharCometas(ctx, f, fase)
  }
}
