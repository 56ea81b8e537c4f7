import { type RefObject, useEffect, useEffectEvent } from 'react'
import { focaveis } from './foco.ts'

/**
 * Where the Tab key leads: as the page has it (`livre`), round inside by the page's own steps (`preso`), or round inside
 * with a stop at every control (`passo`), also at those that the page passes over, such as unchecked radios.
 */
export type Tab = 'livre' | 'preso' | 'passo'

interface Camada {
  onde: RefObject<HTMLElement | null>
  escapar: () => void
  tab: Tab
}

/** In the order of their opening. */
const abertas: Camada[] = []

/** A menu or a list of choices is open: Escape belongs to it, and the browser closes it. */
const LISTA_ABERTA = ':popover-open, select:open'

/** How high it is drawn: the outermost `z-index` around it. */
function altura({ onde }: Pick<Camada, 'onde'>): number {
  let z = 0
  for (let el = onde.current; el; el = el.parentElement) z = Number(getComputedStyle(el).zIndex) || z
  return z
}

/** Whether anything else lies open over it, to which the keys belong. */
export const estaCoberto = (onde: Camada['onde']): boolean =>
  document.querySelector(LISTA_ABERTA) !== null ||
  abertas.some((outra) => outra.onde !== onde && altura(outra) >= altura({ onde }))

function girar(e: KeyboardEvent, { onde, tab }: Camada): void {
  const dentro = onde.current
  const aqui = document.activeElement as HTMLElement
  if (tab === 'livre' || !dentro) return
  const todos = focaveis(dentro).filter(({ tabIndex }) => tab === 'passo' || tabIndex >= 0)
  const ponta = (e.shiftKey ? todos[0] : todos.at(-1)) ?? dentro
  // After a press on bare text nothing has the focus, but the page knows where it was.
  const noMeio = aqui === document.body || (dentro.contains(aqui) && !aqui.contains(ponta))
  if (tab === 'preso' && noMeio) return
  e.preventDefault()
  todos.at(Math.max(-1, todos.indexOf(aqui) + (e.shiftKey ? -1 : 1)) % todos.length)?.focus()
}

/** One listener for all: with one each, the layer under a closing one would hear the same key press. */
function ouvir(e: KeyboardEvent): void {
  if (e.defaultPrevented || !['Tab', 'Escape'].includes(e.key)) return
  // What opens late may lie low, such as a call's view whose video comes back under a dialog.
  const deCima = abertas.toSorted((a, b) => altura(a) - altura(b)).at(-1)
  if (!deCima) return
  if (e.key === 'Tab') girar(e, deCima)
  if (e.key !== 'Escape' || document.querySelector(LISTA_ABERTA)) return
  e.stopImmediatePropagation()
  if (!e.repeat) deCima.escapar()
}

/**
 * Something that lies open over the page. Of all that do, the highest alone hears Escape and decides about the Tab key.
 * A control inside that needs Escape for itself handles the key and stops it there.
 */
export function useCamada(
  onde: RefObject<HTMLElement | null>,
  escapar: () => void,
  { ativa = true, tab = 'livre' }: { ativa?: boolean; tab?: Tab | undefined } = {},
): void {
  const aoEscapar = useEffectEvent(escapar)
  useEffect(() => {
    if (!ativa) return
    const esta = { onde, tab, escapar: () => aoEscapar() }
    abertas.push(esta)
    document.addEventListener('keydown', ouvir)
    return () => {
      abertas.splice(abertas.indexOf(esta), 1)
      if (!abertas.length) document.removeEventListener('keydown', ouvir)
    }
  }, [onde, tab, ativa])
}
