import type { Servidor } from '#comum/tipos/servidores.ts'
import marca from '../../assets/marca.svg'
import { useImagemServidor } from '../../lib/servidores/useImagemServidor.ts'
import { colorFor, initials } from './pessoa/Avatar.tsx'
import './IconeServidor.css'

type Mostrado = Pick<Servidor, 'id' | 'nome'> & Partial<Servidor>

/** A server's square picture, `--icone` across. Its name stands beside it, or names its button. */
export function IconeServidor({ servidor, className = '' }: { servidor: Mostrado; className?: string }) {
  const { id, nome, oficial, iconeId } = servidor
  const url = useImagemServidor(id, 'icone', iconeId)
  const tipo = url ? 'foto' : oficial ? 'marca' : 'letras'
  return (
    <span
      className={`icone-servidor ${className}`}
      data-tipo={tipo}
      style={tipo === 'letras' ? { backgroundColor: colorFor(nome) } : undefined}
      data-letras={tipo === 'letras' ? initials(nome) : undefined}
      aria-hidden="true"
    >
      {tipo !== 'letras' && <img src={url ?? marca} alt="" draggable={false} />}
    </span>
  )
}

/** The strip that a server's card begins with; its place gives it a height. */
export function Capa({ servidor, className = '' }: { servidor: Mostrado; className?: string }) {
  const url = useImagemServidor(servidor.id, 'capa', servidor.capaId)
  return (
    <div
      className={`capa-servidor ${className}`}
      data-oficial={servidor.oficial || undefined}
      style={url ? { backgroundImage: `url("${url}")` } : { color: colorFor(servidor.nome) }}
      aria-hidden="true"
    />
  )
}
