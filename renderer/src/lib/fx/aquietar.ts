import { create } from 'zustand'
import type { Escopo, Ler } from '../estado/escopo.ts'
import { juntos, naJanela } from '../estado/gatilhos.ts'
import { useOrcamento } from './orcamento.ts'

/** Longer than the pauses inside a sentence. */
const APOS_DIGITAR_MS = 1500
/** After this long nobody looks at the ornaments. */
const SEM_TOQUE_MS = 60_000
/** What tells of a ring, a wait or a sound that plays is no ornament, and ends by itself. */
const AVISOS = '[role="alert"], [role="status"], [data-ligando], .giro, .esqueleto, .efeitos-ondas, .checkout-esperando'

function ehEnfeite(animacao: Animation): boolean {
  const { effect } = animacao
  return (
    animacao instanceof CSSAnimation &&
    effect instanceof KeyframeEffect &&
    effect.getComputedTiming().iterations === Number.POSITIVE_INFINITY &&
    !effect.target?.closest(AVISOS)
  )
}

/**
 * Takes every ornament's movement away, and that of each that begins meanwhile; answers what gives it back. A movement
 * that is only paused would still have the page styled for each frame.
 */
function recolherEnfeites(): () => void {
  function recolher() {
    for (const { effect } of document.getAnimations().filter(ehEnfeite)) {
      if (!(effect instanceof KeyframeEffect && effect.target)) continue
      const { target, pseudoElement } = effect
      target.setAttribute('data-repouso', `${target.getAttribute('data-repouso') ?? ''} ${pseudoElement ?? 'inteiro'}`)
    }
  }
  recolher()
  return juntos(naJanela(['animationstart'], recolher), () => {
    // Looked up, not remembered: an evening behind a game would hold all that came and went meanwhile.
    for (const elemento of document.querySelectorAll('[data-repouso]')) elemento.removeAttribute('data-repouso')
  })
}

/** What the user's hands are doing. */
const useToque = create(() => ({ digitando: false, emUso: true }))

function acompanharDigitacao(): () => void {
  let relogio: ReturnType<typeof setTimeout>
  const parou = () => useToque.setState({ digitando: false })
  function digitou() {
    clearTimeout(relogio)
    relogio = setTimeout(parou, APOS_DIGITAR_MS)
    useToque.setState({ digitando: true })
  }
  return juntos(naJanela(['input'], digitou), () => clearTimeout(relogio), parou)
}

function acompanharToques(): () => void {
  let ultimo = 0
  let relogio: ReturnType<typeof setTimeout>

  // Not set anew for each touch, since a moving pointer sends hundreds a second.
  function esperar() {
    const falta = ultimo + SEM_TOQUE_MS - performance.now()
    if (falta > 0) relogio = setTimeout(esperar, falta)
    else useToque.setState({ emUso: false })
  }
  function tocou() {
    ultimo = performance.now()
    if (useToque.getState().emUso) return
    useToque.setState({ emUso: true })
    esperar()
  }
  useToque.setState({ emUso: false })
  tocou()
  return juntos(naJanela(['pointermove', 'pointerdown', 'wheel', 'keydown', 'focus'], tocou), () =>
    clearTimeout(relogio),
  )
}

/**
 * Ornaments that loop for ever rest while the machine is needed elsewhere, while the user types, and after a minute
 * without a touch. As long as anything moves, a letter has to wait for that movement's next frame; and the window is never
 * throttled, so behind a game or in the tray one ornament would keep it drawing all day. In the first two cases the page
 * is also marked with `data-quieto`, for all else that can wait.
 */
export function aquietarEnfeites({ observar, aoFim }: Escopo): void {
  const raiz = document.documentElement
  const quieto = (ler: Ler) => ler(useToque).digitando || ler(useOrcamento).parado

  observar(quieto, (sim) => void raiz.toggleAttribute('data-quieto', sim))
  observar(
    (ler) => quieto(ler) || !ler(useToque).emUso,
    (descansam) => descansam && recolherEnfeites(),
  )
  aoFim(acompanharToques(), acompanharDigitacao(), () => raiz.removeAttribute('data-quieto'))
}
