// What the call's stage and the watch-together room share of their full views.
import { murelApp } from '../../ponte.ts'

/** Puts the whole window into the system's full screen, or takes it out. */
export const setFullscreen = (ligar: boolean): void => void murelApp.setFullscreen(ligar).catch(() => {})

/** The sidebar's button sends its key to the window itself, which is no element. */
export const ehDigitacao = (alvo: EventTarget | null): boolean =>
  alvo instanceof HTMLElement && (alvo.isContentEditable || alvo.matches('input:not([type="range"]), textarea, select'))

/** Under an open dialog it changes nothing: the user wouldn't see what it did. */
export const ehTeclaDeTelaCheia = (e: KeyboardEvent): boolean =>
  (e.key === 'f' || e.key === 'F') && !e.ctrlKey && !e.metaKey && !e.altKey && !document.querySelector('.modal')
