import { flushSync } from 'react-dom'

/** Draws something of another height in the log, and keeps the line in the middle of the view where it is. */
export function semMover(lugar: Element | null | undefined, mudar: () => void): void {
  const janela = lugar?.closest('[role="log"]')
  if (!lugar || !janela) {
    mudar()
    return
  }
  const [vista, antes] = [janela.getBoundingClientRect(), lugar.getBoundingClientRect()]
  flushSync(mudar)
  // The browser keeps the topmost row in place, which is often this one.
  const acimaDoMeio = antes.top + antes.bottom < vista.top + vista.bottom
  if (acimaDoMeio) janela.scrollTop += lugar.getBoundingClientRect().bottom - antes.bottom
}
