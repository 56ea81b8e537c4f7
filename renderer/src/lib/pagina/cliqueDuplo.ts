const DE_NOVO_MS = 500

/**
 * The second half of a double click belongs to its first. It may do the same thing again, undo it, or hit what has just
 * moved under the pointer, so it presses no button or link, and leaves the focus where the first half put it. Only where
 * each click is meant, as in a counter, does `data-cada-clique` let it through, if its first half fell there too. An
 * Enter that is held presses once as well, and one that is pressed twice sends nothing from the text box where the first
 * has taken the keyboard.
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
  let primeiro: KeyboardEvent | undefined
  const soltar = (e: KeyboardEvent) => {
    const enter = e.key === 'Enter'
    const deNovo = primeiro && primeiro.target !== e.target && e.timeStamp - primeiro.timeStamp < DE_NOVO_MS
    if (enter && (e.target instanceof HTMLTextAreaElement ? deNovo : e.repeat)) {
      e.preventDefault()
      // Some switches and lists hear the key themselves.
      e.stopPropagation()
    } else primeiro = enter ? e : undefined
  }
  window.addEventListener('keydown', soltar, { capture: true })
}
