/*
 * Runs the fireworks frame by frame: rockets are launched, climb, and become bursts, with the
 * lanterns drawn over them. Rockets and bursts wait in two arrays that belong to one scene. New
 * launches come first, then the rockets, then the bursts, so whatever arrives or opens in a frame
 * is drawn in that same frame.
 */
import {
  aditivo,
  brilho,
  chance,
  desenharBrilho,
  escalaDe,
  esmaecerNasBordas,
  falaDe,
  faseDe,
  inicioDe,
  type Ponto,
  pick,
  rnd,
  viver,
} from '../../../kit/index.ts'
import type { Cena, Ctx, QuadroFx } from '../../../tipos.ts'
import { arder, type Carga, congelado, type Estouro, estourar, POLVORA } from './estouros.ts'
import { FASES, type Tipo } from './fases.ts'
import { criarLanternas } from './lanternas.ts'
import type { Hanabi } from './params.ts'

type Quadro = QuadroFx<Hanabi>

interface Foguete extends Carga {
  /** Where it left the hills. */
  x: number
  vida: number
  dura: number
  rastro: Ponto[]
}

const PONTOS_DO_RASTRO = 10
const ESPERA_DO_PONTEIRO_S = 0.9

function novaCarga(f: Quadro, tipo: Tipo, ax: number, ay: number): Carga {
  const { fogos } = faseDe(FASES, f)
  return { ax, ay, tipo, cor: pick(fogos), cor2: pick(fogos) }
}

/** Climbs, slowing down, and draws its trail; answers whether it has arrived. */
function subir(ctx: Ctx, foguete: Foguete, { dt, geo }: Quadro, esc: number): boolean {
  foguete.vida += dt
  const { x, ax, ay, vida, dura, rastro } = foguete
  const chao = 0.86 * geo.capa
  // Quadratic slowing: halfway through its time the rocket has covered 1 - 0.5² = 0.75 of the
  // climb. Without the clamp, a frame past the end would make it sink back.
  const subiu = 1 - (1 - Math.min(1, vida / dura)) ** 2
  rastro.push([x + (ax - x) * subiu + 0.6 * Math.sin(30 * vida), chao + (ay - chao) * subiu])
  if (rastro.length > PONTOS_DO_RASTRO) rastro.shift()
  const brasa = brilho(POLVORA)
  for (const [i, [x, y]] of rastro.entries()) {
    // Index 0 is the oldest point and is fully transparent; with ten points the newest has radius
    // 2.62 and opacity 0.45 at scale 1.
    desenharBrilho(ctx, brasa, x + rnd(-0.6, 0.6), y, (1 + 0.18 * i) * esc, (0.5 * i) / rastro.length)
  }
  return vida >= dura
}

/** The show: two opening bursts, then rockets at random, the pointer's own, and the finale's volley. */
export const cenaFogos: Cena<Hanabi> = ({ fora }) => {
  const foguetes: Foguete[] = []
  const estouros: Estouro[] = []
  const noFinal = inicioDe('final')
  const desenharLanternas = criarLanternas()
  let disparos = 0
  let proximo = 0
  let recarga = 0
  let amostra: Ponto | null = null

  /** With no room above the card, the show comes down onto the cover. */
  const altura = ({ geo }: Quadro, y: number) => (fora ? y : 0.55 * geo.capa + 0.4 * y)

  function lancar(f: Quadro, esc: number, tipo = pick(faseDe(FASES, f).tipos)) {
    // With a cover 100 pixels high and no room above it, a drawn height of -62 becomes 55 - 24.8 =
    // 30.2, which is on the cover.
    const carga = novaCarga(f, tipo, rnd(0.12, 0.95) * f.geo.w, altura(f, rnd(-62, 0.28 * f.geo.capa)))
    foguetes.push({ ...carga, x: carga.ax + rnd(-24, 24) * esc, vida: 0, dura: rnd(0.55, 0.8), rastro: [] })
  }

  function seguirPrograma(f: Quadro, esc: number) {
    const { t } = f
    const { w, capa } = f.geo
    // Stands before the timer check, so the volley of four random rockets and a heart need not
    // wait for `proximo`.
    if (noFinal(f)) {
      for (let n = 4; n > 0; n--) lancar(f, esc)
      lancar(f, esc, 'coracao')
    }
    if (t < proximo) return
    disparos++
    if (disparos === 1) {
      estouros.push(estourar(f, novaCarga(f, 'kiku', 0.62 * w, altura(f, 0.12 * capa)), esc))
      proximo = t + 0.75
    } else if (disparos === 2) {
      estouros.push(estourar(f, novaCarga(f, 'coracao', 0.3 * w, altura(f, -28 * esc)), esc))
      proximo = t + 1.6
    } else {
      const fala = falaDe(f)
      lancar(f, esc)
      if (fala > 0.3 && chance(0.5)) lancar(f, esc)
      // Speech shortens the wait: 1.3 to 2.4 seconds in silence, about 0.54 to 1 second when
      // `fala` is 1.
      proximo = t + rnd(1.3, 2.4) / (1 + 1.4 * fala)
    }
  }

  /** A pointer that moves over the cover bursts one on the spot. */
  function seguirPonteiro(f: Quadro, esc: number) {
    const { x, y, dentro } = f.mouse
    recarga -= f.dt
    if (!dentro) amostra = null
    // While it recharges the old sample stays, so movement made meanwhile counts once the wait is
    // over.
    if (!dentro || y >= f.geo.capa || recarga > 0) return
    // The sample is renewed on each frame that gets this far, so a pointer creeping 3 pixels a
    // frame sets off nothing.
    if (amostra && Math.hypot(x - amostra[0], y - amostra[1]) > 4) {
      const tipo = pick<Tipo>(['botan', 'kiku', 'coracao'])
      estouros.push(estourar(f, novaCarga(f, tipo, x, y - 10 * esc), 0.7 * esc))
      recarga = ESPERA_DO_PONTEIRO_S
    }
    amostra = [x, y]
  }

  return (ctx, f) => {
    const { dt, p } = f
    const { w, capa } = f.geo
    const esc = escalaDe(w)
    p.clarao = Math.max(0, p.clarao - 2.2 * dt)
    aditivo(ctx)
    ctx.lineCap = 'round'

    // Under reduced motion neither the programme nor the pointer runs, so nothing new is launched.
    if (p.fogos > 0 && f.reduzido) {
      const { fogos, coracao } = faseDe(FASES, f)
      congelado(ctx, [0.64 * w, altura(f, 0.08 * capa)], 62 * esc, esc, fogos[0], 'kiku')
      congelado(ctx, [0.28 * w, altura(f, -26 * esc)], 46 * esc, esc, coracao, 'coracao')
    } else if (p.fogos > 0) {
      seguirPrograma(f, esc)
      seguirPonteiro(f, esc)
    }
    // Answering true keeps the rocket in the list, so one that has arrived is dropped as its burst
    // is added.
    viver(foguetes, (foguete) => {
      const chegou = subir(ctx, foguete, f, esc)
      if (chegou) estouros.push(estourar(f, foguete, esc))
      return !chegou
    })
    viver(estouros, (estouro) => arder(ctx, estouro, dt, esc))
    // The lanterns are drawn after this, so the fade at the edges does not touch them.
    if (fora && estouros.length) esmaecerNasBordas(ctx)
    desenharLanternas(ctx, f)
  }
}
