import { type KeyboardEvent, type PointerEvent, type RefObject, useLayoutEffect, useRef } from 'react'
import { guardado } from '../../lib/pagina/guardado.ts'

const CHAVE_ALTURA = 'murel:chamadaAltura'
const MENOR_PX = 180
const MAIOR_PARTE_DA_JANELA = 0.8
const PASSOS_PX: Record<string, number> = { ArrowUp: -24, ArrowDown: 24 }

const chave = guardado(CHAVE_ALTURA)
const alturaGuardada = () => Number(chave.ler()) || 0
const vestir = (palco: HTMLElement | null, px: number) => palco?.style.setProperty('--altura', `${px}px`)

/** Gives a stage the height that it was last dragged to. */
export function useAlturaGuardada(palco: RefObject<HTMLElement | null>): void {
  useLayoutEffect(() => {
    const altura = alturaGuardada()
    if (altura) vestir(palco.current, altura)
  }, [palco])
}

/** The stage's bottom edge, dragged or moved with the arrows to share the centre with the chat. */
export function Alca({ palco }: { palco: RefObject<HTMLElement | null> }) {
  /** The stage's height less the pointer's y, as they were when the drag began. */
  const arrasto = useRef<{ folga: number; altura?: number }>(undefined)
  const alturaAtual = () => palco.current?.offsetHeight ?? 0

  function mudar(pedida: number): number {
    const altura = Math.round(Math.max(MENOR_PX, Math.min(MAIOR_PARTE_DA_JANELA * innerHeight, pedida)))
    vestir(palco.current, altura)
    return altura
  }

  function pegar(e: PointerEvent) {
    if (e.button !== 0) return
    e.preventDefault()
    e.currentTarget.setPointerCapture(e.pointerId)
    arrasto.current = { folga: alturaAtual() - e.clientY }
  }

  function arrastar(e: PointerEvent) {
    if (arrasto.current) arrasto.current.altura = mudar(arrasto.current.folga + e.clientY)
  }

  function soltar() {
    if (arrasto.current?.altura) chave.gravar(String(arrasto.current.altura))
    arrasto.current = undefined
  }

  function tecla(e: KeyboardEvent) {
    const passo = PASSOS_PX[e.key]
    if (passo) chave.gravar(String(mudar(alturaAtual() + passo)))
  }

  return (
    <hr
      className="chamada-alca"
      aria-label="Arraste para mudar o tamanho da chamada"
      title="Arraste para mudar o tamanho da chamada"
      tabIndex={0}
      onFocus={(e) => e.currentTarget.setAttribute('aria-valuenow', String(alturaAtual()))}
      onPointerDown={pegar}
      onPointerMove={arrastar}
      onLostPointerCapture={soltar}
      onKeyDown={tecla}
    />
  )
}
