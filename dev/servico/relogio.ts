const PASSO_MS = 1000

let adiantadoMs = 0
const passos = new Set<() => void>()

/**
 * The service's time, which tests can move. Credentials stay on the machine's own: their dates are checked by others too,
 * and nobody should be signed out because a test let a day go by.
 */
export const relogio = {
  agora: (): number => Date.now() + adiantadoMs,
  adiantar(ms: number): void {
    adiantadoMs += ms
    for (const passo of passos) passo()
  },
  /** Runs what falls due with time: now, every second, and whenever the clock is moved. Answers what stops it. */
  acompanhar(passo: () => void): () => void {
    passo()
    passos.add(passo)
    const ritmo = setInterval(passo, PASSO_MS).unref()
    return () => {
      clearInterval(ritmo)
      passos.delete(passo)
    }
  },
}
