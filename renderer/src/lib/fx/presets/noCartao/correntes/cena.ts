/*
 * Animates two chains that slam across a card, get locked and then break. `solta` divides the
 * scene: up to 0 the chains are straight lines computed from the progress of `entra`, above it
 * they are pieces moved by the rope simulation. Each frame first fires the one-time blows, then
 * shakes and simulates the pieces, and only then draws, with glints and sparks on top. The pieces
 * are changed in place, so they must be the same objects from frame to frame.
 */
import {
  aditivo,
  brilho,
  chance,
  clamp01,
  criarGatilho,
  descobrirRosto,
  desenharBrilho,
  faseDe,
  inicioDe,
  lembrar,
  mover,
  opacidade,
  polar,
  riscar,
  rnd,
  TAU,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { chacoalhar, GRAVIDADE, type Montagem, montar, type Pedaco, sacudir, simular, soltar } from './corda.ts'
import { desenharArgola, desenharCadeado, desenharCorrentes, forjar } from './ferragens.ts'
import { type Correntes, FASES, type Fase } from './tema.ts'

const ABRINDO_S = 0.1
const PASSOS_ATE_PENDER = 300
/** Below the card, where the padlock is given up. */
const QUEDA_PX = 300
/** The part of its cycle that a glint takes from the anchor to the free end. */
const DESCIDA = 0.72

function criarFaiscas(particulas: number) {
  const faiscas: { x: number; y: number; vx: number; vy: number; vida: number; tinta: string }[] = []
  return {
    /** Upward, at a speed of `forca`. */
    faiscar({ x, y }: { x: number; y: number }, quantas: number, forca: number) {
      for (let faltam = Math.round(quantas * particulas); faltam > 0; faltam--) {
        // Angles from -π to 0 point upward, because y grows downward on a canvas.
        const [vx, vy] = polar(0, 0, rnd(80, 320) * forca, rnd(-Math.PI, 0))
        faiscas.push({ x, y, vx, vy, vida: rnd(0.25, 0.6), tinta: chance(0.6) ? '#ffbe6e' : '#fff5dc' })
      }
    },
    desenhar(ctx: Ctx, dt: number) {
      ctx.lineCap = 'round'
      viver(faiscas, (faisca) => {
        faisca.vida -= dt
        if (faisca.vida <= 0) return false
        mover(faisca, dt, 900)
        const { x, y, vx, vy } = faisca
        // A still picture shows the streak of a usual frame.
        const rastro = dt || 1 / 60
        // A spark fades over its last third of a second; one born with 0.25 s to live starts at
        // 0.75.
        opacidade(ctx, 3 * faisca.vida)
        ctx.beginPath()
        ctx.moveTo(x - vx * rastro, y - vy * rastro)
        ctx.lineTo(x, y)
        return riscar(ctx, faisca.tinta, 1.2)
      })
    },
  }
}

/** A light runs down a hanging piece. */
function lampejo(ctx: Ctx, { pts }: Pedaco, { t, p }: QuadroFx, fase: Fase, esc: number) {
  // A cycle lasts about 2.9 s. The light reaches the last point at k = 0.714, just before
  // `DESCIDA`, and the rest of the cycle is a pause.
  const k = (0.35 * t) % 1
  const no = pts[Math.min(pts.length - 1, Math.floor(1.4 * k * pts.length))]
  if (!no || k >= DESCIDA) return
  // Half a sine wave over the descent, so the light neither pops up at the anchor nor cuts out at
  // the end.
  const alfa = (0.45 + 0.35 * p.fala) * Math.sin((Math.PI * k) / DESCIDA)
  desenharBrilho(ctx, brilho(fase.brilho, 0.25), no.x, no.y, 9 * esc, alfa)
}

/** Two chains slam across the card and are locked; the lock opens, and what is left of them hangs from its sides. */
export const cena: Cena<Correntes> = ({ q, tremer }) => {
  const { faiscar, desenhar: desenharFaiscas } = criarFaiscas(q.particulas)
  const montagemDe = lembrar(montar)
  const pedacosDe = lembrar(soltar)
  const pecasDe = lembrar(forjar)
  const [bateu, trancou, rompeu] = [criarGatilho(0), criarGatilho(0), criarGatilho(0)]
  const noTranco = inicioDe('tranco')
  // Stays null until the lock begins to open, and then holds that moment.
  let tAbre: number | null = null
  let caindo: Record<'x' | 'y' | 'vx' | 'vy' | 'rot' | 'vr', number> | null = null
  let proxChacoalho = 0
  // The set of pieces that a still picture has already brought to rest, so that the long settling
  // runs once for each set.
  let assentados: Pedaco[] | null = null

  function golpes({ t, p, geo, reacoes }: QuadroFx<Correntes>, { lados, reta, iBorda, C, esc }: Montagem) {
    const [x, y] = C
    // The trigger is given 0 or 1 instead of `entra` itself, so the blow lands when the chains
    // have arrived and not while they slide in.
    if (bateu(Number(p.entra >= 1))) {
      tremer(4)
      for (const bloco of geo.blocos) reacoes.bater(bloco, 2.2, 0)
      for (const naBorda of lados.flatMap((lado) => reta(lado)[iBorda] ?? [])) faiscar(naBorda, 16, 1.1 * esc)
    }
    if (trancou(Number(p.cadeado >= 1))) {
      tremer(1.8)
      faiscar({ x, y: y + 6 * esc }, 10, 0.7 * esc)
    }
    // Keeps the first moment only. From there the shackle opens by the clock, whatever pace `abre`
    // has: 0.05 s later it is half open.
    if (p.abre > 0) tAbre ??= t
    if (rompeu(p.solta)) {
      tremer(1.4)
      // Starts at the crossing, where the locked one was drawn, with a small hop upward before
      // gravity takes it.
      caindo = { x, y, vx: rnd(-50, 50) * esc, vy: -rnd(120, 200) * esc, rot: 0, vr: rnd(-5, 5) }
    }
  }

  function agitar(f: QuadroFx<Correntes>, pendurados: Pedaco[], esc: number) {
    const { p, dt } = f
    if (noTranco(f)) {
      tremer(1.1)
      for (const pedaco of pendurados) {
        // This alters the points' previous places, which the simulation reads as velocity, so it
        // has to happen before this frame's step.
        sacudir(pedaco)
        if (pedaco.ancora) faiscar(pedaco.ancora, 6, 0.5 * esc)
      }
    }
    if (p.fala <= 0.3) return
    // The countdown runs only during speech, and waits with what is left of it through a silence.
    proxChacoalho -= dt
    if (proxChacoalho > 0) return
    proxChacoalho = rnd(0.12, 0.3)
    for (const pedaco of pendurados) chacoalhar(pedaco, 2.5 * esc * p.fala)
  }

  function desenharPresas(ctx: Ctx, f: QuadroFx<Correntes>, montagem: Montagem, fase: Fase) {
    const { t, p } = f
    const { lados, reta, n, L, C, esc } = montagem
    if (p.entra <= 0) return
    // At `entra` 0 each chain is pulled back by its whole length and a margin; at 0.5 by half of
    // that, and at 1 it lies in place.
    const recuo = (1 - p.entra) * (n * L + 120 * esc)
    desenharCorrentes(
      ctx,
      lados.map((lado) => reta(lado, recuo)),
      pecasDe(fase, L),
      esc,
    )
    descobrirRosto(ctx, f)
    const abre = tAbre === null ? 0 : clamp01((t - tAbre) / ABRINDO_S)
    opacidade(ctx, 3 * p.cadeado)
    // The padlock shrinks from 2.3 to 1.3 as it closes in, and 1.3 is also the size at which it
    // later falls, so there is no jump at the break.
    desenharCadeado(ctx, { x: C[0], y: C[1], rot: 0, escala: (2.3 - p.cadeado) * esc, abre }, fase)
  }

  function desenharSoltas(ctx: Ctx, f: QuadroFx, pedacos: Pedaco[], { L, esc }: Montagem, fase: Fase) {
    const { t, dt, geo } = f
    const pecas = pecasDe(fase, L)
    const { av } = geo
    desenharCorrentes(
      ctx,
      pedacos.map(({ pts }) => pts),
      pecas,
      esc,
    )
    // A jolt swings them behind the head.
    descobrirRosto(ctx, f)
    for (const { ancora } of pedacos) if (ancora) desenharArgola(ctx, ancora.x, ancora.y, pecas)
    // The status dot is the fourth.
    for (let i = 1.5; i < 4; i++) {
      desenharArgola(ctx, ...polar(av.x, av.y, av.r + 3.5, (i * TAU) / 4 + 0.04 * Math.sin(1.2 * t)), pecas, 0.72)
    }
    if (!caindo) return
    mover(caindo, dt, GRAVIDADE)
    caindo.rot += caindo.vr * dt
    desenharCadeado(ctx, { ...caindo, escala: 1.3 * esc, abre: 1 }, fase)
    // Null ends both the motion and the drawing once it is well below the card.
    if (caindo.y > geo.h + QUEDA_PX) caindo = null
  }

  return (ctx, f) => {
    const fase = faseDe(FASES, f)
    const montagem = montagemDe(f.geo, f.geo.w)
    const solto = f.p.solta > 0
    // The cut happens on the first frame with `solta` above 0. Later frames need the same array
    // back, since it carries the positions and loses the pieces that have fallen away.
    const pedacos = solto ? pedacosDe(montagem) : []
    const pendurados = pedacos.filter(({ ancora }) => ancora)
    golpes(f, montagem)
    agitar(f, pendurados, montagem.esc)
    // The points keep their velocity by the step, so they would move on while time stands.
    if (f.dt > 0) simular(pedacos, f, montagem)
    // In a still picture they would stay where they were swinging, or uncut on a card that has grown since.
    if (f.reduzido && solto && assentados !== pedacos) {
      assentados = pedacos
      // 300 steps of 1/30 s make 10 seconds of swinging within one frame. A longer `dt` would gain
      // nothing, as `simular` caps it there.
      for (let i = 0; i < PASSOS_ATE_PENDER; i++) simular(pedacos, { ...f, dt: 1 / 30 }, montagem)
    }

    if (solto) desenharSoltas(ctx, f, pedacos, montagem, fase)
    else desenharPresas(ctx, f, montagem, fase)
    aditivo(ctx)
    for (const pedaco of pendurados) lampejo(ctx, pedaco, f, fase, montagem.esc)
    desenharFaiscas(ctx, f.dt)
  }
}
