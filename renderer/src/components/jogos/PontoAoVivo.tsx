/*
 * A dot for a match in progress, named for screen readers.
 */
import './PontoAoVivo.css'

export const EM_ANDAMENTO = 'partida em andamento'

export const PontoAoVivo = () => (
  <span className="ponto-ao-vivo" role="img" aria-label={EM_ANDAMENTO} title={EM_ANDAMENTO} />
)
