const DE_NOVO_MS = 500

/**
 * The second half of a double click belongs to its first. It may do the same thing again, undo it, or hit what has just
 * moved under the pointer, so it presses no button or link, and leaves the focus where the first half put it. Only where
 * each click is meant, as in a counter, does `data-cada-clique` let it through, if its first half fell there too. An
 * Enter that is held presses once as well. Where a press has taken the keyboard to a text box, the same Enter pressed
 * again sends nothing from there, and a letter that somebody talks by and still holds writes nothing.
 */
export function barrarCliqueDuplo(): void {
  let comeco: { botao?: Element | null; marcado?: Element | null } = {}
  const barrar = (e: MouseEvent) => {
    if (!(e.target instanceof Element)) return
    const botao = e.target.closest('button, a')
    const marcado = e.target.closest('[data-cada-clique]')
    if (e.detail < 2) {
      comeco = { botao, marcado }
      return
    }
    // A button that is gone leaves the second half to what lies under it, which would take the focus.
    if (!(botao || comeco.botao) || (marcado && marcado === comeco.marcado)) return
    e.preventDefault()
    // Or its press would close the card that the first half has opened.
    e.stopPropagation()
  }
  window.addEventListener('mousedown', barrar, { capture: true })
  window.addEventListener('click', barrar, { capture: true })
  /** The last press of a key that was let through. */
  let antes: KeyboardEvent | undefined
  const soltar = (e: KeyboardEvent) => {
    const enter = e.key === 'Enter'
    const segurada = e.repeat && (enter || e.key.length === 1)
    const duasVezes = enter && antes?.key === e.key && e.timeStamp - antes.timeStamp < DE_NOVO_MS
    const deFora = antes?.target !== e.target
    if (e.target instanceof HTMLTextAreaElement ? deFora && (segurada || duasVezes) : enter && segurada) {
      e.preventDefault()
      // Some switches and lists hear the key themselves.
      e.stopPropagation()
    } else if (!e.repeat) antes = e
  }
  window.addEventListener('keydown', soltar, { capture: true })
}
