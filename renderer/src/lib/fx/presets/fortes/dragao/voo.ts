import {
  aditivo,
  blocosDe,
  brilho,
  caminhoBloco,
  chance,
  clamp01,
  criarGatilho,
  descobrirRosto,
  desenharBrilho,
  emissor,
  envelhecer,
  escalaDe,
  faseDe,
  inicioDe,
  mover,
  rgba,
  riscar,
  rnd,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { criarCorpo } from './corpo.ts'
import { deitarEspinha, ELOS, type Elo, type Espinha, nadar } from './espinha.ts'
import { type Dragao, FASES, type Fase } from './tema.ts'

const MAX_BRASAS = 70
const MAIOR_PASSO_S = 0.04
const CHEGADA_S = 0.38
const RUGIDO_S = 1.2
/** From the head to a block's centre, on the compact card. */
const PERTO_PX = 110

/** Breathed forward while the owner speaks, or shed backward by all but the tail. */
function novaBrasa(espinha: Espinha, { p, geo }: QuadroFx) {
  const esc = escalaDe(geo.w)
  const sopro = p.fala > 0.25 && chance(0.45)
  const { x, y, ang } = (!sopro && espinha[Math.floor(rnd(0, 0.8 * ELOS))]) || espinha[0]
  const rumo = sopro ? ang + rnd(-0.4, 0.4) : ang + Math.PI + rnd(-0.8, 0.8)
  const v = (sopro ? rnd(90, 180) : rnd(18, 55)) * esc
  const [vx, vy] = [v * Math.cos(rumo), v * Math.sin(rumo)]
  return { x, y, vx, vy, r: rnd(1.2, 2.8) * esc, daCrina: sopro || chance(0.4), vida: 0, dura: rnd(0.55, 1.25) }
}

type Brasa = ReturnType<typeof novaBrasa>

function desenharBrasas(ctx: Ctx, brasas: Brasa[], dt: number, fase: Fase, alfa: number) {
  const [corpo, crina] = [brilho(fase.corpo, 0.25), brilho(fase.crina, 0.28)]
  envelhecer(brasas, dt, (brasa, k) => {
    mover(brasa, dt)
    const { x, y, r, daCrina } = brasa
    desenharBrilho(ctx, daCrina ? crina : corpo, x, y, 3.4 * r, 0.85 * alfa * Math.sin(Math.PI * k))
  })
}

/** Those near the head take the mane's colour. */
function contornarPaineis(ctx: Ctx, f: QuadroFx, cabeca: Elo, { corpo, crina }: Fase) {
  const { p, geo } = f
  const aceso = rgba(crina, 0.65 * p.intensidade)
  const apagado = rgba(corpo, (0.24 + 0.35 * p.fala) * p.intensidade)
  for (const bloco of blocosDe(f)) {
    const distancia = Math.hypot(bloco.x + bloco.w / 2 - cabeca.x, bloco.y + bloco.h / 2 - cabeca.y)
    caminhoBloco(ctx, bloco)
    if (distancia < PERTO_PX * escalaDe(geo.w)) riscar(ctx, aceso, 1.6)
    else riscar(ctx, apagado, 1.1)
  }
}

/** The dragon swims over the card, shedding embers and lighting the panels that it passes. */
export const cenaDragao: Cena<Dragao> = ({ q, tremer }) => {
  const desenharCorpo = criarCorpo()
  const brasas: Brasa[] = []
  const emitir = emissor()
  let deitada: Espinha | undefined
  const chegou = criarGatilho(CHEGADA_S)
  const rugiu = inicioDe('rugido')
  /** Seconds left of a roar's burst of speed. */
  let turbo = 0

  function abalar({ geo, reacoes }: QuadroFx, tremor: number, clarao: number, duraMs: number) {
    tremer(tremor)
    for (const bloco of geo.blocos) reacoes.acender(bloco, clarao, duraMs)
  }

  return (ctx, f) => {
    const { t, p } = f
    if (p.dragao <= 0) return
    // A spine that has just been laid takes one step even while time stands, to face where it goes.
    const dt = Math.min(MAIOR_PASSO_S, f.dt || (deitada ? 0 : 1 / 60))
    deitada ??= deitarEspinha(f.geo)
    const espinha = deitada
    if (chegou(t)) abalar(f, 2.2, 0.55, 420)
    if (rugiu(f)) {
      turbo = RUGIDO_S
      abalar(f, 1.6, 0.65, 460)
    }
    turbo = Math.max(0, turbo - f.dt)
    if (dt > 0) nadar(espinha, f, dt, turbo)
    const taxa = (28 + 30 * p.fala + 30 * turbo) * q.particulas * p.intensidade
    emitir(taxa * dt, () => brasas.push(novaBrasa(espinha, f)), MAX_BRASAS - brasas.length)

    const fase = faseDe(FASES, f)
    const alfa = clamp01(p.dragao) * p.intensidade * (1 - 0.45 * p.mudo)
    aditivo(ctx)
    contornarPaineis(ctx, f, espinha[0], fase)
    desenharBrasas(ctx, brasas, dt, fase, alfa)
    desenharCorpo(ctx, f, espinha, fase, alfa)
    // It swims behind the head.
    descobrirRosto(ctx, f)
  }
}
