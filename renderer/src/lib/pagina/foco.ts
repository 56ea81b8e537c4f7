import { type RefObject, useEffect } from 'react'

const CONTROLES = 'button:enabled, input:enabled, select:enabled, textarea:enabled, summary, a[href], [tabindex="0"]'

/** What the Tab key may reach inside an element: enabled, laid out and visible. */
export const focaveis = (dentro: HTMLElement): HTMLElement[] =>
  [...dentro.querySelectorAll<HTMLElement>(CONTROLES)].filter((c) => c.checkVisibility({ visibilityProperty: true }))

/** A menu or a list of choices is open inside: Escape belongs to it, and the browser closes it. */
export const listaAberta = (dentro: HTMLElement): boolean => dentro.querySelector(':popover-open, select:open') !== null

/**
 * Takes the focus to an element, or to what `escolher` finds in it, when its screen opens, and gives it back to where
 * it was when the screen closes.
 */
export function useFocoEmprestado(
  onde: RefObject<HTMLElement | null>,
  escolher = (dentro: HTMLElement): HTMLElement | undefined => dentro,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: chosen once, when the screen opens
  useEffect(() => {
    const antes = document.activeElement as HTMLElement | null
    if (onde.current) escolher(onde.current)?.focus()
    return () => {
      if (antes?.isConnected) antes.focus()
    }
  }, [onde])
}
