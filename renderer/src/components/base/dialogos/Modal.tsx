import { type ReactNode, useRef } from 'react'
import { createPortal } from 'react-dom'
import { useCamada } from '../../../lib/pagina/camadas.ts'
import { focaveis, useFocoEmprestado, useFocoRetomado } from '../../../lib/pagina/foco.ts'
import './Modal.css'

interface Props {
  /** A question goes above the dialog that asks it. */
  papel: 'dialog' | 'alertdialog'
  /** The ids of the heading that names the box and of the text that explains it. */
  titulo: string
  texto?: string | undefined
  /** Something runs: nothing closes the box. */
  ocupado: boolean
  onFechar: () => void
  /** Told of each field that the user changes. */
  onDigitar?: (campo: EventTarget) => void
  largura: number
  children: ReactNode
}

/** Where typing would begin: the marked element, else the first field, else the first button. */
function primeiroFoco(caixa: HTMLElement): HTMLElement | undefined {
  const marcado = caixa.querySelector<HTMLElement>('[data-initial-focus]')
  const todos = focaveis(caixa)
  return marcado ?? todos.find((controle) => controle.matches('input, select, textarea')) ?? todos[0]
}

/** A box over the whole page that keeps the keyboard to itself: the frame of `CommunityDialog` and `Confirmar`. */
export function Modal({ papel, titulo, texto, ocupado, onFechar, onDigitar, largura, children }: Props) {
  const caixa = useRef<HTMLDivElement>(null)
  useFocoEmprestado(caixa, primeiroFoco)
  useFocoRetomado(caixa)
  useCamada(caixa, () => ocupado || onFechar(), { tab: 'passo' })

  return createPortal(
    // biome-ignore lint/a11y/noStaticElementInteractions: a press beside the box; the keyboard has Escape
    <div
      className="modal-fundo"
      data-papel={papel}
      onMouseDown={(e) => {
        // The other buttons may be somebody's push-to-talk.
        if (e.target !== e.currentTarget || e.button !== 0) return
        e.stopPropagation()
        // Or the press would take the focus from whoever gets it back.
        e.preventDefault()
        // The second press of a double click belongs to the button that opened the box.
        if (!ocupado && e.detail < 2) onFechar()
      }}
    >
      {/* biome-ignore-start lint/a11y: its role is one of two dialogs */}
      <div
        ref={caixa}
        role={papel}
        aria-modal="true"
        aria-labelledby={titulo}
        aria-describedby={texto}
        tabIndex={-1}
        className="modal"
        style={{ maxWidth: largura }}
        onChange={(e) => onDigitar?.(e.target)}
      >
        {children}
      </div>
      {/* biome-ignore-end lint/a11y: its role is one of two dialogs */}
    </div>,
    document.body,
  )
}
