import './VerifiedBadge.css'

/** The seal after the name of an account whose e-mail and phone are confirmed. */
export function VerifiedBadge({ verified }: { verified?: unknown }) {
  if (verified !== true) return null
  return (
    <svg
      className="verificado"
      viewBox="0 0 24 24"
      role="img"
      aria-label="Conta verificada: e-mail e celular confirmados"
    >
      <title>Conta verificada · e-mail e celular confirmados</title>
      <path d="M12 1.9A3.37 3.37 0 0 1 17.94 3.83 3.37 3.37 0 0 1 21.61 8.88 3.37 3.37 0 0 1 21.61 15.12 3.37 3.37 0 0 1 17.94 20.17 3.37 3.37 0 0 1 12 22.1 3.37 3.37 0 0 1 6.06 20.17 3.37 3.37 0 0 1 2.39 15.12 3.37 3.37 0 0 1 2.39 8.88 3.37 3.37 0 0 1 6.06 3.83 3.37 3.37 0 0 1 12 1.9Z" />
      <path className="verificado-visto" d="m7.6 12.3 3 3 5.9-6.3" />
    </svg>
  )
}
