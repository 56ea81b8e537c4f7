import { type KeyboardEvent, type ReactNode, useId, useRef } from 'react'
import './Menu.css'

export interface ItemDeMenu {
  id: string
  rotulo: string
  icone?: ReactNode
  perigo?: boolean
  disabled?: boolean
  acao: () => void
}

interface Props {
  /** What the menu is for: the name of its button. */
  rotulo: string
  itens: readonly ItemDeMenu[]
  className?: string
  /** What the button shows. */
  children: ReactNode
}

/** A button that opens a list of actions. Arrows, Home, End and Escape work as in the system's own menus. */
export function Menu({ rotulo, itens, className = 'botao-icone', children }: Props) {
  const id = useId()
  const lista = useRef<HTMLDivElement>(null)
  const linhas = () => [...(lista.current?.querySelectorAll<HTMLElement>('button:enabled') ?? [])]

  function andar(e: KeyboardEvent) {
    const todas = linhas()
    const atual = todas.indexOf(document.activeElement as HTMLElement)
    const destino = { ArrowDown: atual + 1, ArrowUp: atual - 1, Home: 0, End: -1 }[e.key]
    if (destino === undefined) return
    e.preventDefault()
    todas.at(destino % todas.length)?.focus()
  }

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
        onToggle={(e) => e.newState === 'open' && linhas()[0]?.focus()}
      >
        {itens.map((item) => (
          <button
            key={item.id}
            type="button"
            role="menuitem"
            disabled={item.disabled}
            data-perigo={item.perigo || undefined}
            onClick={() => {
              lista.current?.hidePopover()
              item.acao()
            }}
          >
            {item.icone}
            {item.rotulo}
          </button>
        ))}
      </div>
    </>
  )
}
