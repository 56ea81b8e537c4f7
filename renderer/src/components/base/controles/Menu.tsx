import { type KeyboardEvent, type ReactNode, type Ref, useId, useImperativeHandle, useRef, useState } from 'react'
import { createPortal, flushSync } from 'react-dom'
import { andarPor } from '../../../lib/pagina/setas.ts'
import './Menu.css'

const LINHAS = 'button:enabled'
const andar = andarPor(LINHAS)

function tecla(e: KeyboardEvent<HTMLElement>) {
  // Closing gives the focus back to the button, and the Tab key goes on from there.
  if (e.key === 'Tab') e.currentTarget.hidePopover()
  else andar(e)
}

export interface ItemDeMenu {
  id: string
  rotulo: string
  icone?: ReactNode
  perigo?: boolean
  disabled?: boolean
  /** Without one it is a line to read. */
  acao?: () => void
}

export interface ControleDoMenu {
  /** Opens it at the pointer of a right click. */
  abrirEm(clique: MouseEvent): void
}

interface Props {
  ref?: Ref<ControleDoMenu>
  /** What the menu is for: the name of its button. */
  rotulo: string
  /** The button's hint, where it is shorter than its name. */
  title?: string
  /** The list's name, where it isn't the button's. */
  rotuloDaLista?: string
  itens: readonly ItemDeMenu[]
  className?: string
  /** It closes when the pointer leaves it. */
  fugaz?: boolean
  /** What the button shows. */
  children: ReactNode
}

/** A button that opens a list of actions. Arrows, Home, End, Tab and Escape work as in the system's own menus. */
export function Menu({
  ref,
  rotulo,
  title = rotulo,
  rotuloDaLista = rotulo,
  itens,
  className = 'botao-icone',
  fugaz,
  children,
}: Props) {
  const id = useId()
  const lista = useRef<HTMLDivElement>(null)
  const [ponto, setPonto] = useState<{ left: number; top: number }>()

  useImperativeHandle(ref, () => ({
    abrirEm({ clientX, clientY, buttons }) {
      const abrir = () => {
        flushSync(() => setPonto({ left: clientX, top: clientY }))
        lista.current?.showPopover()
      }
      // Where the click comes with the press, its release would close the menu again.
      if (buttons) addEventListener('pointerup', abrir, { once: true })
      else abrir()
    },
  }))

  return (
    <>
      <button
        type="button"
        className={className}
        aria-label={rotulo}
        title={title}
        aria-haspopup="menu"
        popoverTarget={id}
        style={ponto ? undefined : { anchorName: `--${id}` }}
        onClick={() => setPonto(undefined)}
      >
        {children}
      </button>
      {ponto && createPortal(<span style={{ position: 'fixed', ...ponto, anchorName: `--${id}` }} />, document.body)}
      <div
        ref={lista}
        id={id}
        popover="auto"
        role="menu"
        tabIndex={-1}
        aria-label={rotuloDaLista}
        className="menu"
        data-no-ponto={ponto && ''}
        style={{ positionAnchor: `--${id}` }}
        onKeyDown={tecla}
        onMouseLeave={(e) => fugaz && e.currentTarget.hidePopover()}
        onToggle={(e) => e.newState === 'open' && e.currentTarget.querySelector<HTMLElement>(LINHAS)?.focus()}
      >
        {itens.map((item) =>
          !item.acao ? (
            <p key={item.id}>{item.rotulo}</p>
          ) : (
            <button
              key={item.id}
              type="button"
              role="menuitem"
              disabled={item.disabled}
              data-perigo={item.perigo || undefined}
              onClick={() => {
                lista.current?.hidePopover()
                item.acao?.()
              }}
            >
              {item.icone}
              {item.rotulo}
            </button>
          ),
        )}
      </div>
    </>
  )
}
