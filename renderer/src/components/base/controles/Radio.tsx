import { type ComponentProps, createContext, type ReactNode, use, useId } from 'react'
import './Radio.css'

const NomeDoGrupo = createContext('')

/** Choices of which one holds. They are the browser's own radio buttons, so the arrows walk them. */
export function Radios({ rotulo, className, children }: { rotulo: string; className: string; children: ReactNode }) {
  return (
    <div role="radiogroup" aria-label={rotulo} className={className}>
      <NomeDoGrupo value={useId()}>{children}</NomeDoGrupo>
    </div>
  )
}

interface Props extends ComponentProps<'label'> {
  /** Its name, where that isn't all of its text. */
  rotulo?: string
  marcado: boolean
  /** At every click, also on the one that holds. */
  onEscolher: () => void
}

/** A choice that looks like whatever is inside it. */
export function Radio({ rotulo, marcado, onEscolher, className = '', children, ...resto }: Props) {
  return (
    <label className={`radio-livre ${className}`} {...resto}>
      <input type="radio" name={use(NomeDoGrupo)} aria-label={rotulo} checked={marcado} readOnly onClick={onEscolher} />
      {children}
    </label>
  )
}
