import { type RefObject, useEffect, useRef } from 'react'

const CONTROLES = 'button:enabled, input:enabled, select:enabled, textarea:enabled, summary, a[href], [tabindex="0"]'

/** What the Tab key may reach inside an element: enabled, laid out and visible. */
export const focaveis = (dentro: HTMLElement): HTMLElement[] =>
  [...dentro.querySelectorAll<HTMLElement>(CONTROLES)].filter((c) => c.checkVisibility({ visibilityProperty: true }))

/** A menu or a list of choices is open inside: Escape belongs to it, and the browser closes it. */
export const listaAberta = (dentro: HTMLElement): boolean => dentro.querySelector(':popover-open, select:open') !== null

/**
 * Takes the focus to an element, or to what `escolher` finds in it, when its screen opens, and gives it back to where
 * it was when the screen closes. If that was a row of a `nav` and is gone by then, the open row takes it, else the first.
 */
export function useFocoEmprestado(
  onde: RefObject<HTMLElement | null>,
  escolher = (dentro: HTMLElement): HTMLElement | undefined => dentro,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: chosen once, when the screen opens
  useEffect(() => {
    const antes = document.activeElement as HTMLElement | null
    const lista = antes?.closest('nav')
    if (onde.current) escolher(onde.current)?.focus()
    return () => {
      if (antes?.isConnected) antes.focus()
      else if (lista && document.activeElement === document.body) {
        const linhas = focaveis(lista)
        const aberta = linhas.find(({ ariaCurrent }) => ariaCurrent === 'true') ?? linhas[0]
        aberta?.focus()
      }
    }
  }, [onde])
}

/** While `ativo`, the Tab key goes round inside an element and never leaves it. */
export function useTabPreso(onde: RefObject<HTMLElement | null>, ativo = true): void {
  useEffect(() => {
    if (!ativo) return
    function prender(e: KeyboardEvent) {
      if (e.key !== 'Tab' || !onde.current) return
      const todos = focaveis(onde.current).filter(({ tabIndex }) => tabIndex >= 0)
      if (e.shiftKey) todos.reverse()
      if (todos.slice(0, -1).some((controle) => controle === document.activeElement)) return
      e.preventDefault()
      todos[0]?.focus()
    }
    document.addEventListener('keydown', prender)
    return () => document.removeEventListener('keydown', prender)
  }, [onde, ativo])
}

/**
 * Keeps the keyboard in a form that is disabled while it waits: each new step starts at its first field, and a step that
 * stays gets the focus back where it was.
 */
export function useFocoNoPasso(formulario: RefObject<HTMLElement | null>, passo: string, ocupado: boolean): void {
  const ultimo = useRef<EventTarget>(null)
  const comecado = useRef<string>(undefined)

  useEffect(() => {
    // Disabling a control takes the focus from it at once and without an event: afterwards it's too late to look.
    const lembrar = (e: FocusEvent) => {
      ultimo.current = e.target
    }
    document.addEventListener('focusin', lembrar)
    return () => document.removeEventListener('focusin', lembrar)
  }, [])

  useEffect(() => {
    if (ocupado || !formulario.current) return
    const antes = comecado.current === passo ? ultimo.current : null
    comecado.current = passo
    const primeiro = formulario.current.querySelector<HTMLElement>('input:not([hidden]), textarea')
    const onde = antes instanceof HTMLElement && antes.isConnected ? antes : primeiro
    onde?.focus()
  }, [formulario, passo, ocupado])
}

/** Takes the focus back into an element whose focused control went away or was disabled, once it has one to offer. */
export function useFocoRetomado(onde: RefObject<HTMLElement | null>): void {
  const ultimo = useRef<Element>(null)

  useEffect(() => {
    // A press on nothing also leaves the page without a focus, but that one is the user's wish.
    const lembrar = ({ type, target }: Event) => {
      const dentro = target instanceof Element && onde.current?.contains(target)
      if (type === 'focusin') ultimo.current = dentro ? target : null
      else if (!dentro || !ultimo.current?.contains(target)) ultimo.current = null
    }
    const eventos = ['focusin', 'pointerdown']
    for (const evento of eventos) document.addEventListener(evento, lembrar)
    return () => {
      for (const evento of eventos) document.removeEventListener(evento, lembrar)
    }
  }, [onde])

  useEffect(() => {
    if (!ultimo.current || !document.activeElement?.matches('body, :disabled')) return
    const controles = [...(onde.current?.querySelectorAll<HTMLElement>('button:enabled, input:enabled') ?? [])]
    const alvo = controles.find((controle) => controle === ultimo.current) ?? controles[0]
    alvo?.focus()
  })
}
