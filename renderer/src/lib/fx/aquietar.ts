import type { Escopo } from '../estado/escopo.ts'
import { juntos, naJanela } from '../estado/gatilhos.ts'
import { useOrcamento } from './orcamento.ts'

/** Longer than the pauses inside a sentence. */
const APOS_DIGITAR_MS = 1500
/** What tells of a ring or a wait is no ornament, and ends by itself. */
const AVISOS = '[role="alert"], [role="status"], [data-ligando], .giro'

function ehEnfeite(animacao: Animation): boolean {
  const { effect } = animacao
  if (!(animacao instanceof CSSAnimation && effect instanceof KeyframeEffect)) return false
  const { iterations, progress } = effect.getComputedTiming()
  // One that is stopped before it has begun would drop out of the page's list, and never be found again.
  return iterations === Number.POSITIVE_INFINITY && progress !== null && !effect.target?.closest(AVISOS)
}

/** Stops every ornament, and each that begins meanwhile. By its pace: a script's `pause` outranks the sheets for good. */
function congelarEnfeites(): () => void {
  function andar(ritmo: number) {
    for (const animacao of document.getAnimations().filter(ehEnfeite)) animacao.playbackRate = ritmo
  }
  andar(0)
  return juntos(
    naJanela(['animationstart'], () => andar(0)),
    () => andar(1),
  )
}

/**
 * Marks the page with `data-quieto`, under which ornaments that loop for ever hold still: while the machine is needed
 * elsewhere, and while the user types. As long as anything moves, a letter has to wait for that movement's next frame.
 * Behind a game or in the tray all of them stop: the window is never throttled, so one would keep it drawing all day.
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
    (ler) => ler(useOrcamento).naFrente,
    (naFrente) => naFrente || congelarEnfeites(),
  )
  aoFim(naJanela(['input'], digitou), () => {
    clearTimeout(digitando)
    raiz.removeAttribute('data-quieto')
  })
}
