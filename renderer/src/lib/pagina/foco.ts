import { type RefObject, useEffect } from 'react'

const CONTROLES = 'button:enabled, input:enabled, select:enabled, textarea:enabled, summary, a[href], [tabindex="0"]'

/** What the Tab key may reach inside an element: enabled, and laid out. */
export const focaveis = (dentro: HTMLElement): HTMLElement[] =>
  [...dentro.querySelectorAll<HTMLElement>(CONTROLES)].filter((controle) => controle.getClientRects().length)

/** Takes the focus to an element when its screen opens, and gives it back to where it was when the screen closes. */
export function useFocoEmprestado(inicial: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const antes = document.activeElement as HTMLElement | null
    inicial.current?.focus()
    return () => {
      if (antes?.isConnected) antes.focus()
    }
  }, [inicial])
}
