import { type ReactNode, useId, useRef } from 'react'
import { andarPor } from '../../../lib/pagina/setas.ts'
import './Menu.css'

const LINHAS = 'button:enabled'
const andar = andarPor(LINHAS)

export interface ItemDeMenu {
  id: string
  rotulo: string
  icone?: ReactNode
  perigo?: boolean
  disabled?: boolean
  /** Without one it is a line to read. */
  acao?: () => void
}

interface Props {
  /** What the menu is for: the name of its button. */
  rotulo: string
  itens: readonly ItemDeMenu[]
  className?: string
  /** It closes when the pointer leaves it. */
  fugaz?: boolean
  /** What the button shows. */
  children: ReactNode
}

/** A button that opens a list of actions. Arrows, Home, End and Escape work as in the system's own menus. */
export function Menu({ rotulo, itens, className = 'botao-icone', fugaz, children }: Props) {
  const id = useId()
  const lista = useRef<HTMLDivElement>(null)

  return (
    <>
      <button
        type="button"
        className={className}
        aria-label={rotulo}
        title={rotulo}
        aria-haspopup="menu"
        popoverTarget={id}
        style={{ anchorName: `--${id}` }}
      >
        {children}
      </button>
      <div
        ref={lista}
        id={id}
        popover="auto"
        role="menu"
        tabIndex={-1}
        aria-label={rotulo}
        className="menu"
        style={{ positionAnchor: `--${id}` }}
        onKeyDown={andar}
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
