import { PERIGOSO } from './foco.ts'

/**
 * The second half of a double click belongs to its first. It may hit what has just moved under the pointer, or a button
 * that asks for another click, so it does nothing to what is dangerous or carries `data-um-clique`, and leaves the focus
 * where the first half put it. Keys have no count.
 */
export function barrarCliqueDuplo(): void {
  const barrar = (e: MouseEvent) => {
    if (e.detail < 2 || !(e.target instanceof Element)) return
    if (!e.target.closest(`${PERIGOSO}, [data-um-clique]`)) return
    e.preventDefault()
    if (e.type === 'click') e.stopPropagation()
  }
  window.addEventListener('mousedown', barrar, { capture: true })
  window.addEventListener('click', barrar, { capture: true })
}
