import { flushSync } from 'react-dom'
import { ehDigitacao } from './telaCheia.ts'

/** A server that is opened for the first time draws its message box once its channels are known. */
const ESPERA_MS = 5000

/** What had the focus when a room was picked, and until when its box may take it. */
let escolha: { foco: Element | null; ate: number } | undefined

/**
 * Takes the keyboard to the message box of the room that the user has just picked. Not under a dialog, nor out of a field
 * in which they have begun to write since.
 */
export function escreverNaSala(): void {
  // The room may only be drawn now.
  flushSync(() => {})
  escolha = { foco: document.activeElement, ate: performance.now() + ESPERA_MS }
  receberTeclado(document.querySelector<HTMLElement>('.composer-caixa textarea'))
}

/** For each message box as it is drawn: the room picked last may have waited for it. */
export function receberTeclado(caixa: HTMLElement | null): void {
  if (!caixa || !escolha) return
  const { foco, ate } = escolha
  escolha = undefined
  if (performance.now() > ate || document.activeElement !== foco || ehDigitacao(foco)) return
  if (!document.querySelector('[aria-modal=true]')) caixa.focus({ preventScroll: true })
}

/**
 * On or below `data-deixa-escrever` stands what people press while they write, such as the microphone. The mouse then
 * leaves them the keyboard, or the next space would press it again. Tabs take it, for their arrows.
 */
export function deixarEscrever(): void {
  window.addEventListener('mousedown', (e) => {
    if (!ehDigitacao(document.activeElement) || !(e.target instanceof Element)) return
    if (e.target.closest('button:not([role=tab])')?.closest('[data-deixa-escrever]')) e.preventDefault()
  })
}
