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
  /** The last key: where its first press fell, and when it was last heard of. */
  let antes: Pick<KeyboardEvent, 'key' | 'target' | 'timeStamp'> | undefined
  const soltar = (e: KeyboardEvent) => {
    const { key, target, timeStamp, repeat } = e
    const enter = key === 'Enter'
    const segurada = repeat && (enter || key.length === 1)
    const outraVez = enter && antes?.key === key && timeStamp - antes.timeStamp < DE_NOVO_MS
    const deFora = antes?.target !== target
    const barrada = target instanceof HTMLTextAreaElement ? deFora && (segurada || outraVez) : enter && repeat
    antes = { key, timeStamp, target: antes && (barrada || repeat) ? antes.target : target }
    if (!barrada) return
    e.preventDefault()
    // Some switches and lists hear the key themselves.
    e.stopPropagation()
  }
  window.addEventListener('keydown', soltar, { capture: true })
}
