import { limitar } from '../kit/numeros.ts'
import type { Bloco } from './blocos.ts'

/** What layers may do to the card's real elements. An element that has just reacted ignores the next. */
export interface Reacoes {
  /** Off in reduced motion and in miniatures. */
  ligado: boolean
  /** A knock from above, of 0.3 to 3 px, and `dx` times that sideways. */
  bater(bloco: Bloco, forca?: number, dx?: number): void
  /** A flash; a negative force dims. */
  acender(bloco: Bloco, forca?: number, duraMs?: number): void
  /** A sideways glitch. */
  deslocar(bloco: Bloco, dx?: number, duraMs?: number): void
  calar(sim: boolean): void
  parar(): void
}

const ESPERA_MS = 140

const em = (x: number, y: number, offset: number | null = null): Keyframe => ({
  translate: `${x.toFixed(2)}px ${y.toFixed(2)}px`,
  offset,
})

export function criarReacoes({ ligado }: { ligado: boolean }): Reacoes {
  const ultimas = new WeakMap<Element, number>()
  const correndo = new Set<Animation>()
  let calado = false

  function reagir({ el }: Bloco, quadros: Keyframe[], opcoes: KeyframeAnimationOptions) {
    const agora = performance.now()
    if (!ligado || calado || !el.isConnected || agora - (ultimas.get(el) ?? -ESPERA_MS) < ESPERA_MS) return
    ultimas.set(el, agora)
    const animacao = el.animate(quadros, { easing: 'ease-out', ...opcoes })
    correndo.add(animacao)
    animacao.onfinish = animacao.oncancel = () => correndo.delete(animacao)
  }

  return {
    ligado,
    bater(bloco, forca = 1, dx = 0) {
      const f = limitar(forca, 0.3, 3)
      const quadros = [em(0, 0), em(dx * f, f, 0.25), em(-0.3 * dx * f, -0.3 * f, 0.6), em(0, 0)]
      reagir(bloco, quadros, { duration: 220, composite: 'add' })
    },
    acender(bloco, forca = 0.5, duration = 420) {
      const apagado = { filter: 'brightness(1)' }
      const aceso = { filter: `brightness(${Math.max(0, 1 + Math.min(1, forca) * 0.35).toFixed(3)})`, offset: 0.2 }
      reagir(bloco, [apagado, aceso, apagado], { duration })
    },
    deslocar(bloco, dx = 4, duration = 120) {
      reagir(bloco, [em(dx, 0), em(-0.4 * dx, 0), em(0, 0)], { duration, easing: 'steps(3, end)', composite: 'add' })
    },
    calar(sim) {
      calado = sim
    },
    parar() {
      for (const animacao of correndo) animacao.cancel()
    },
  }
}
