/*
 * Runs loose feathers as physics bodies that fall, lie still, burn from the tip and vanish. Each
 * one carries its own clock, pousou, which the step before the physics advances and from which
 * queimaDe derives how far it has burnt; drawing and removal both follow that number. The fire is
 * shared by all the feathers, so embers can outlive the feather that shed them.
 */
import { fisica } from '../../../fisica.ts'
import { clamp01, emissor, polar, rnd, TAU } from '../../../kit/index.ts'
import type { Cena } from '../../../tipos.ts'
import type { P } from './params.ts'
import { criarFogo, desenharSolta, TINTA } from './pena.ts'

interface Pousando {
  len: number
  fase: number
  /** The seconds that it has lain still. */
  pousou: number
  /**
   * Set at the first contact with a block that has an element, so that a feather lights one panel
   * at most.
   */
  tocou: boolean
}

const PLUMA = { h: 2.6, peso: 0.3, amortece: 3, quica: 0.05, atrito: 0.9, densidade: 0.3, dura: 30, derrete: 0.35 }
/** Sinking slower than this, it counts as lying still. */
const PARADA_M_S = 0.12
const DESCANSO_S = 1.6
const QUEIMA_S = 2.4

/**
 * From 0 to 1: it stays 0 for the first 1.6 s of rest and reaches 1 after 4 s. At 2.8 s it is (2.8
 * - 1.6) / 2.4 = 0.5.
 */
const queimaDe = ({ pousou }: Pousando) => clamp01((pousou - DESCANSO_S) / QUEIMA_S)

/** Feathers drift down, settle on whatever they meet, and burn there; the pointer pushes them about. */
export function penasPousando(): Cena<P> {
  const fogo = criarFogo()
  const emitir = emissor()

  return fisica<P, Pousando>({
    max: 16,
    mouse: 20,
    limiarBater: Number.POSITIVE_INFINITY,
    nascer({ dt, p, q, geo }, soltar) {
      if (p.asas < 0.95) return
      emitir(dt * (0.45 + 0.6 * p.fala) * q.particulas, () => {
        const len = rnd(15, 22)
        const lugar = { x: rnd(20, geo.w - 20), y: rnd(-30, 0.4 * geo.capa), a: rnd(-0.6, 0.6) }
        const impulso = { vx: rnd(-20, 20), vy: rnd(0, 20), va: rnd(-2, 2) }
        soltar({ ...PLUMA, ...lugar, ...impulso, w: len, len, fase: rnd(0, TAU), pousou: 0, tocou: false })
      })
    },
    antesDoPasso(penas, { t, dt }) {
      for (const pena of penas) {
        const { corpo, fase } = pena
        // Rising counts as still too, since y grows downwards. The clock is not set back when a
        // feather moves again, so the rests add up.
        if (corpo.getLinearVelocity().y <= PARADA_M_S) pena.pousou += dt
        else corpo.applyForceToCenter({ x: 0.9 * Math.sin(2.3 * t + fase) * corpo.getMass(), y: 0 })
        // The clamp yields exactly 1, which makes the strict comparison sound.
        if (queimaDe(pena) === 1) pena.vida = 0
      }
    },
    aoBater({ corpo, bloco }, { reacoes }) {
      if (corpo.tocou || !bloco.el) return
      corpo.tocou = true
      reacoes.acender(bloco, 0.2, 500)
    },
    desenhar(ctx, penas, { dt }) {
      for (const pena of penas) {
        const queima = queimaDe(pena)
        // The root lies half the full length behind the body's centre. Using pena.len here, not
        // the shrunken length, holds the root in place while the tip burns back.
        const [x, y] = polar(pena.x, pena.y, -pena.len / 2, pena.a)
        const solta = { x, y, rot: pena.a, len: pena.len * (1 - 0.85 * queima) }
        const alfa = 0.88 * clamp01(3 * pena.idade) * (1 - 0.6 * queima)
        desenharSolta(ctx, solta, queima < 0.3 ? TINTA.inteira : TINTA.tostada, alfa)
        // Scaling the probability by dt gives about ten embers a second at any frame rate.
        if (queima > 0) fogo.queimar(ctx, solta, 7, 0.85, 10 * dt)
      }
      fogo.desenharBrasas(ctx, dt)
    },
  })
}
