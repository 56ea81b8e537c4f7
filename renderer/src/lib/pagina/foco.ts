import { type RefObject, useEffect, useRef } from 'react'

const CONTROLES = 'button:enabled, input:enabled, select:enabled, textarea:enabled, summary, a[href], [tabindex="0"]'

/** What the Tab key may reach inside an element: enabled, laid out and visible. */
export const focaveis = (dentro: HTMLElement): HTMLElement[] =>
  [...dentro.querySelectorAll<HTMLElement>(CONTROLES)].filter((c) => c.checkVisibility({ visibilityProperty: true }))

/** The open row of a list. */
const ABERTA = '[aria-current=true]'

/** Disabled only while something runs. */
const ESPERANDO = ':disabled[aria-busy], fieldset:disabled *'

/** What an Enter pressed twice mustn't land on. */
const PERIGOSO = '[data-estilo=perigo], [data-perigo]'

const semFoco = () => document.activeElement?.matches('body, :disabled') ?? true

const utilizavel = (controle: HTMLElement) => controle.isConnected && !controle.matches(':disabled')

/** The next control from a place, else the one before it. A range keeps the place of what is taken out of the page. */
function vizinho(lugar: Range, dentro: HTMLElement): HTMLElement | undefined {
  const todos = focaveis(dentro).filter(({ tabIndex }) => tabIndex >= 0)
  const mansos = todos.filter((controle) => !controle.matches(PERIGOSO))
  return mansos.find((controle) => lugar.comparePoint(controle, 0) >= 0) ?? mansos.at(-1) ?? todos[0]
}

/**
 * Takes the focus to an element, or to what `escolher` finds in it, when its screen opens, and gives it back to where
 * it was when the screen closes. If that is gone or disabled by then, its neighbour takes it; in a `nav`, the open row.
 */
export function useFocoEmprestado(
  onde: RefObject<HTMLElement | null>,
  escolher = (dentro: HTMLElement): HTMLElement | undefined => dentro,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: chosen once, when the screen opens
  useEffect(() => {
    const antes = document.activeElement as HTMLElement | null
    const lista = antes?.closest('nav')
    const tela = antes?.closest<HTMLElement>('[aria-modal], main')
    const lugar = new Range()
    if (antes) lugar.selectNode(antes)
    if (onde.current) escolher(onde.current)?.focus()
    return () => {
      if (antes && utilizavel(antes)) antes.focus()
      else if (lista && semFoco()) {
        const linhas = focaveis(lista)
        const aberta = linhas.find((linha) => linha.matches(ABERTA)) ?? linhas[0]
        aberta?.focus()
      } else if (tela?.isConnected && semFoco()) vizinho(lugar, tela)?.focus({ preventScroll: true })
    }
  }, [onde])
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

/**
 * Takes the focus back into an element whose focused control went away or was disabled: to that control if it only
 * waited, else to its neighbour, as soon as there is one. From an open row it goes to the row that opens in its place.
 * An element that holds screens with a watch of their own names the `controles` that it answers for, and the `herdeiro`
 * that takes it rather than a neighbour.
 */
export function useFocoRetomado(onde: RefObject<HTMLElement | null>, controles = '*', herdeiro = ''): void {
  useEffect(() => {
    let ultimo: HTMLElement | undefined
    const lugar = new Range()
    const vigia = new MutationObserver(() => {
      if (!ultimo || !onde.current || !semFoco()) return
      if (ultimo.isConnected && ultimo.matches(ESPERANDO)) return
      const escolhido = ultimo.matches(ABERTA) ? ABERTA : herdeiro
      const outro = escolhido && onde.current.querySelector<HTMLElement>(escolhido)
      const alvo = utilizavel(ultimo) ? ultimo : outro || vizinho(lugar, onde.current)
      alvo?.focus({ preventScroll: true })
    })

    function lembrar({ type, target }: Event) {
      if (type === 'pointerdown' && target instanceof Node && ultimo?.contains(target)) return
      vigia.disconnect()
      // A press on nothing also leaves the page without a focus, but that one is the user's wish.
      ultimo = type === 'focusin' && target instanceof HTMLElement ? target : undefined
      if (!ultimo?.matches(controles) || !onde.current?.contains(ultimo)) return
      lugar.selectNode(ultimo)
      vigia.observe(onde.current, { subtree: true, childList: true, attributeFilter: ['disabled', 'aria-busy'] })
    }

    const eventos = ['focusin', 'pointerdown']
    for (const evento of eventos) document.addEventListener(evento, lembrar)
    return () => {
      vigia.disconnect()
      for (const evento of eventos) document.removeEventListener(evento, lembrar)
    }
  }, [onde, controles, herdeiro])
}
