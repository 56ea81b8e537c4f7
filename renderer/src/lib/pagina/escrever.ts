import { flushSync } from 'react-dom'
import { ehDigitacao } from './telaCheia.ts'

/**
 * Takes the keyboard to the message box of the room that the user has just picked from a list. Not under a dialog, nor
 * out of a field in which they have begun to write since.
 */
export function escreverNaSala(): void {
  // The room may only be drawn now.
  flushSync(() => {})
  if (document.querySelector('[aria-modal=true]') || ehDigitacao(document.activeElement)) return
  document.querySelector<HTMLElement>('.composer-caixa textarea')?.focus({ preventScroll: true })
}
