import type { ScreenSource } from '#comum/tipos/captura.ts'
import { IconMonitor } from '../../icons/index.ts'

interface Props {
  items: readonly ScreenSource[]
  /** The id of the chosen source. */
  sel: string | null
  onSel: (id: string) => void
}

/** Sources by their pictures. A minimised window has none. */
export function Grid({ items, sel, onSel }: Props) {
  return (
    <div className="seletor-grade">
      {items.map(({ id, name, thumbnail }) => (
        <button
          key={id}
          type="button"
          className="seletor-fonte"
          title={name}
          aria-pressed={id === sel}
          onClick={() => onSel(id)}
        >
          <span className="seletor-foto">
            {thumbnail ? <img src={thumbnail} alt="" loading="lazy" draggable={false} /> : <IconMonitor size={28} />}
            {id === sel && <span className="seletor-marca">✓ Selecionada</span>}
          </span>
          <span className="seletor-nome">{name}</span>
        </button>
      ))}
    </div>
  )
}
