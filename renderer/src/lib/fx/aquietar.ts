import { create } from 'zustand'
import type { Escopo } from '../estado/escopo.ts'
import { juntos, naJanela } from '../estado/gatilhos.ts'
import { useOrcamento } from './orcamento.ts'

/** Longer than the pauses inside a sentence. */
const APOS_DIGITAR_MS = 1500
/** After this long nobody looks at the ornaments. */
const SEM_TOQUE_MS = 60_000
/** What tells of a ring or a wait is no ornament, and ends by itself. */
const AVISOS = '[role="alert"], [role="status"], [data-ligando], .giro'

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
  const marcados = new Set<Element>()
  function recolher() {
    for (const { effect } of document.getAnimations().filter(ehEnfeite)) {
      if (!(effect instanceof KeyframeEffect && effect.target)) continue
      const { target, pseudoElement } = effect
      marcados.add(target)
      target.setAttribute('data-parado', `${target.getAttribute('data-parado') ?? ''} ${pseudoElement ?? 'inteiro'}`)
    }
  }
  recolher()
  return juntos(naJanela(['animationstart'], recolher), () => {
    for (const elemento of marcados) elemento.removeAttribute('data-parado')
  })
}

/** Whether somebody has touched the window lately. */
const useToque = create(() => ({ emUso: true }))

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
 * Marks the page with `data-quieto`, under which ornaments that loop for ever hold still: while the machine is needed
 * elsewhere, and while the user types. As long as anything moves, a letter has to wait for that movement's next frame.
 * Behind a game, in the tray and after a minute without a touch all of them rest: the window is never throttled, so one
 * would keep it drawing all day.
 */
export function aquietarEnfeites({ observar, aoFim }: Escopo): void {
  const raiz = document.documentElement
  let digitando: ReturnType<typeof setTimeout> | undefined
  const marcar = () => void raiz.toggleAttribute('data-quieto', Boolean(digitando) || useOrcamento.getState().parado)

  function digitou() {
    clearTimeout(digitando)
    digitando = setTimeout(() => {
      digitando = undefined
      marcar()
    }, APOS_DIGITAR_MS)
    marcar()
  }

  observar((ler) => ler(useOrcamento).parado, marcar)
  observar(
    (ler) => ler(useOrcamento).naFrente && ler(useToque).emUso,
    (olhados) => olhados || recolherEnfeites(),
  )
  aoFim(acompanharToques(), naJanela(['input'], digitou), () => {
    clearTimeout(digitando)
    raiz.removeAttribute('data-quieto')
  })
}
