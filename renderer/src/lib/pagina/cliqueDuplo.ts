/**
 * The second half of a double click belongs to its first. It may do the same thing again, undo it, or hit what has just
 * moved under the pointer, so it presses no button or link, and leaves the focus where the first half put it. Only where
 * each click is meant, as in a counter, does `data-cada-clique` let it through. An Enter that is held presses once, too.
 */
export function barrarCliqueDuplo(): void {
  const barrar = (e: MouseEvent) => {
    if (e.detail < 2 || !(e.target instanceof Element)) return
    const controle = e.target.closest('button, a')
    if (!controle || controle.closest('[data-cada-clique]')) return
    e.preventDefault()
    // Or its press would close the card that the first half has opened.
    e.stopPropagation()
  }
  window.addEventListener('mousedown', barrar, { capture: true })
  window.addEventListener('click', barrar, { capture: true })
  const soltar = (e: KeyboardEvent) => {
    if (e.repeat && e.key === 'Enter' && !(e.target instanceof HTMLTextAreaElement)) e.preventDefault()
  }
  window.addEventListener('keydown', soltar, { capture: true })
}
