import type { ReactNode } from 'react'
import { secao } from '#comum/loja/catalogo.ts'
import { Secao } from './blocos.tsx'
import { Cartao } from './Cartao.tsx'

interface Props {
  id: string
  /** In place of the section's own. */
  nota?: string
  anual?: boolean
  lado?: ReactNode
}

/** A section of the catalogue, a card for each item. */
export function Prateleira({ id, nota, anual = false, lado }: Props) {
  const esta = secao(id)
  if (!esta) return null
  return (
    <Secao titulo={esta.titulo} nota={nota ?? esta.nota} lado={lado}>
      <div className="loja-cartoes">
        {esta.itens.map((item) => (
          <Cartao key={item.id} item={item} secao={id} anual={anual} />
        ))}
      </div>
    </Secao>
  )
}
