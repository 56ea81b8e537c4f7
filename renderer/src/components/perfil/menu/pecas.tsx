import type { ComponentProps, ReactNode } from 'react'
import { VOLUME_NORMAL } from '../../../lib/preferencias/pessoas.ts'

const MAIOR_VOLUME = 200
const PASSO_DO_VOLUME = 5

export const Grupo = ({ titulo, children }: { titulo?: string; children: ReactNode }) => (
  <div className="ucm-grupo">
    {titulo && <h3 className="rubrica">{titulo}</h3>}
    {children}
  </div>
)

interface PropsDoItem extends ComponentProps<'button'> {
  icone: ReactNode
  perigo?: boolean
  /** It was clicked once, and the next click acts. */
  armado?: boolean
}

export function Item({ icone, perigo, armado, children, ...resto }: PropsDoItem) {
  return (
    <button type="button" {...resto} className="ucm-item" data-perigo={perigo} data-armado={armado || undefined}>
      {icone}
      <span>{children}</span>
    </button>
  )
}

interface PropsDoToggle {
  label: string
  hint?: string
  on: boolean
  onChange: (on: boolean) => void
  disabled?: boolean
  /** Why it is disabled. */
  impedido?: string | undefined
  /** It can be switched on, and never off. */
  semVolta?: boolean
}

export function Toggle({
  label,
  hint,
  on,
  onChange,
  disabled = false,
  impedido = 'Só dá quando a pessoa está no canal',
  semVolta = false,
}: PropsDoToggle) {
  // Not `disabled`: that would take the keyboard out of the menu at the moment when the switch is used.
  const travado = semVolta && on
  const trocar = () => travado || onChange(!on)
  return (
    <label className="ucm-item" title={disabled ? impedido : (hint ?? label)}>
      <span>
        {label}
        {hint && <small>{hint}</small>}
      </span>
      <input
        type="checkbox"
        role="switch"
        checked={on}
        aria-checked={on}
        disabled={disabled}
        aria-disabled={travado}
        onChange={trocar}
        onKeyDown={(e) => e.key === 'Enter' && trocar()}
      />
    </label>
  )
}

interface PropsDoVolume {
  icone: ReactNode
  titulo: string
  /** The slider's name, where the title says too little. */
  rotulo?: string
  valor: number
  onMudar: (valor: number) => void
  /** Values that get a button of their own. */
  atalhos?: readonly number[]
}

export function Volume({ icone, titulo, rotulo = titulo, valor, onMudar, atalhos }: PropsDoVolume) {
  return (
    <div className="ucm-volume">
      <p>
        {icone}
        {titulo}
        <b data-boost={valor > VOLUME_NORMAL || undefined}>{valor}%</b>
      </p>
      <input
        type="range"
        aria-label={rotulo}
        aria-valuetext={`${valor}%`}
        max={MAIOR_VOLUME}
        step={PASSO_DO_VOLUME}
        value={valor}
        onChange={(e) => onMudar(e.target.valueAsNumber)}
      />
      {atalhos && (
        <div>
          {atalhos.map((atalho) => (
            <button key={atalho} type="button" aria-pressed={atalho === valor} onClick={() => onMudar(atalho)}>
              {atalho}
            </button>
          ))}
        </div>
      )}
    </div>
  )
}

export const ATALHOS_DE_VOLUME = [0, VOLUME_NORMAL, MAIOR_VOLUME]
