import type { KeyboardEvent } from 'react'

/** A key handler for a column: the arrows, Home and End move the focus among what `seletor` finds in it. */
export const andarPor = (seletor: string) => (e: KeyboardEvent<HTMLElement>) => {
  const { target, currentTarget } = e
  if (!(target instanceof Element) || target.closest('input, select, textarea')) return
  const todos = [...currentTarget.querySelectorAll<HTMLElement>(seletor)]
  // The focus may be on a small button that follows its row.
  const atual = todos.findLastIndex(
    (item) => item === target || item.compareDocumentPosition(target) & Node.DOCUMENT_POSITION_FOLLOWING,
  )
  const destino = { ArrowDown: atual + 1, ArrowUp: Math.max(atual, 0) - 1, Home: 0, End: -1 }[e.key]
  if (destino === undefined) return
  e.preventDefault()
  e.stopPropagation()
  todos.at(destino % todos.length)?.focus()
}
