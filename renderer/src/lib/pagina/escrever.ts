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
    const { activeElement } = document
    if (!ehDigitacao(activeElement) || !(e.target instanceof Element)) return
    const botao = e.target.closest('button:not([role=tab])')
    // The wheel's press scrolls the page.
    if (e.button === 1 || !botao?.closest('[data-deixa-escrever]')) return
    if (e.button || !e.target.matches('img:not([draggable=false])')) return e.preventDefault()
    // A prevented press would drag no picture out of the chat. There the keyboard comes back when it ends.
    const fim = new AbortController()
    const voltar = () => {
      fim.abort()
      if (activeElement instanceof HTMLElement) activeElement.focus()
    }
    const opcoes = { capture: true, signal: fim.signal }
    window.addEventListener('click', voltar, opcoes)
    window.addEventListener('dragend', voltar, opcoes)
    // Neither comes from a picture that was taken away meanwhile.
    window.addEventListener('mousedown', () => fim.abort(), opcoes)
  })
}
