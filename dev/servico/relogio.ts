let adiantadoMs = 0

/**
 * The service's time, which tests can move. Credentials stay on the machine's own: their dates are checked by others too,
 * and nobody should be signed out because a test let a day go by.
 */
export const relogio = {
  agora: (): number => Date.now() + adiantadoMs,
  adiantar(ms: number): void {
    adiantadoMs += ms
  },
}
