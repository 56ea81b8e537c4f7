import { nomeDaPresenca, presencaMostrada } from '../../../lib/presenca/presencas.ts'
import './Presenca.css'

const Cama = () => (
  <svg viewBox="0 0 16 16" aria-hidden="true">
    <circle cx="5.2" cy="6.2" r="1.7" />
    <path d="M7.8 5.2h3.7a2 2 0 0 1 2 2v4.6h-1.4v-1.3H3.9v1.3H2.5V8.6h5.3z" />
  </svg>
)

interface Props {
  presenca?: string | undefined
  className?: string
  /** Off where its name stands beside it. */
  titulo?: boolean
}

/** The dot of somebody's presence. Its place sets `--anel`, the colour behind it, and may set its size, `--ponto`. */
export function Presenca({ presenca, className = '', titulo = true }: Props) {
  const estado = presencaMostrada(presenca)
  const nome = nomeDaPresenca(estado)
  return (
    <span
      className={`presenca ${className}`}
      data-estado={estado}
      role="img"
      aria-label={nome}
      title={titulo ? nome : undefined}
    >
      {estado === 'dormindo' && <Cama />}
    </span>
  )
}
