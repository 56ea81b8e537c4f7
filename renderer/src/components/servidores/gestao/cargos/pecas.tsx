import type { ReactNode } from 'react'
import type { Cargo } from '#comum/tipos/servidores.ts'

export const Ponto = ({ color }: { color: string }) => (
  <span className="cargos-ponto" style={{ backgroundColor: color }} />
)

export const Etiqueta = ({ name, color }: Omit<Cargo, 'id'>) => (
  <span className="cargos-etiqueta" style={{ borderColor: color }}>
    <Ponto color={color} />
    <span>{name}</span>
  </span>
)

interface Props<T> {
  valor: T
  marcados: readonly T[]
  onMudar: (marcados: T[]) => void
  children: ReactNode
}

/** A checkbox that puts its value at the end of a list, or takes it out. */
export function Marca<T>({ valor, marcados, onMudar, children }: Props<T>) {
  return (
    <label className="cargos-marca">
      <input
        type="checkbox"
        checked={marcados.includes(valor)}
        onChange={(e) => onMudar(e.target.checked ? [...marcados, valor] : marcados.filter((outro) => outro !== valor))}
      />
      {children}
    </label>
  )
}

/** A list as it is now, with what was put in and taken out here since it was `antes`: others may change it meanwhile. */
export const juntar = <T,>(agora: readonly T[], antes: readonly T[], minha: readonly T[]): T[] => [
  ...agora.filter((item) => minha.includes(item) || !antes.includes(item)),
  ...minha.filter((item) => !antes.includes(item) && !agora.includes(item)),
]
