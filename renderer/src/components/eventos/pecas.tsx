// What the screens of events and of tournaments share.

import type { ReactNode } from 'react'
import type { Nomeado } from '#comum/tipos/eventos.ts'
import { quando } from '../../lib/eventos/tempo.ts'
import { useNoTempo } from '../../lib/pagina/useNoTempo.ts'
import { Foto } from '../base/pessoa/Foto.tsx'
import { tingido } from '../perfil/selos/tingido.ts'
import './pecas.css'

export const Rosto = ({ pessoa: { id, nome }, size = 22 }: { pessoa: Nomeado; size?: number }) => (
  <Foto conta={id} nome={nome} size={size} />
)

export function Rostos({ pessoas, max = 5 }: { pessoas: readonly Nomeado[]; max?: number }) {
  if (!pessoas.length) return null
  return (
    <span className="agenda-rostos" title={pessoas.map(({ nome }) => nome).join(', ')}>
      {pessoas.slice(0, max).map((pessoa) => (
        <Rosto key={pessoa.id} pessoa={pessoa} />
      ))}
      {pessoas.length > max && <small>+{pessoas.length - max}</small>}
    </span>
  )
}

/** "amanhã" becomes "hoje" by itself. */
export const Quando = ({ ms }: { ms: number }) => useNoTempo(() => quando(ms))

export const Etiqueta = ({ cor, children }: { cor: string; children: ReactNode }) => (
  <span className="agenda-etiqueta" {...tingido(cor)}>
    {children}
  </span>
)

/** What stands above a list: how much is in it, and the way to add to it. */
export const Resumo = ({ texto, children }: { texto: ReactNode; children: ReactNode }) => (
  <div className="agenda-resumo">
    <p>{texto}</p>
    <div>{children}</div>
  </div>
)
